// Creates the red-dot nodes of a newly loaded player from the player's records, the server data and the tables.
#include "framework/core/prompt/prompt_manager.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/mall_data.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/story/collection_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/ui/progression/achievements/badge_records.h"
#include "runtime/base/number.h"

namespace game {
namespace {

void AddHeroes(const PlayerCardInventory& cards) {
    // Summon nodes of owned heroes are children of their card nodes and are removed with them.
    Game::Prompt::ClearHeroNode();
    // Default heroes get a summon node whether they are owned or not, keyed by group. Card nodes
    // follow only for cards whose unit is a hero.
    for (auto& hero : GameTable::GetDefaultHeroBattleUnitData())
        Game::Prompt::AddOrUpdateNode(Game::Prompt::PromptType::heroCardSummon, hero->GroupIndex);
    for (auto& card : cards.cardList)
        if (card->UnitData()->IsHero()) Game::Prompt::AddOrUpdateHeroNode(card);
}

// The fixed quest kinds have a single node under group 0, while event passes have one for each
// group in the player's records. Clearing first drops groups that the new player doesn't have.
void AddMissions(const PlayerRecords& records) {
    Game::ClearNoviceQuestNode();
    for (auto kind :
         {ECareerQuestType::NoviceQuest, ECareerQuestType::HardQuest, ECareerQuestType::PeakQuest, ECareerQuestType::LevelPass})
        Game::AddOrUpdateNoviceQuestNode(kind, 0);
    for (auto& [group, pass] : records.eventPassMap) Game::AddOrUpdateNoviceQuestNode(ECareerQuestType::EventPass, group);
}

void AddSummons(const ServerGeneralData& server) {
    for (auto& pool : server.gachaData) {
        Game::AddFreeGachaNode(pool->id);
        // An exchange node needs both an item to choose with and at least one reward to choose;
        // the free summon node above is added for each pool regardless.
        if (pool->chooseItemId > 0 && !pool->chooseReward.empty()) Game::PromptGachaExchange.AddOrUpdateNode(pool->id);
    }
}

void AddFreeProducts(const ServerGeneralData& server) {
    // The parameter is rounded before the comparison, with halves going to the even number: 0.5
    // becomes 0 and 1.5 becomes 2, so neither turns the lock on.
    bool onlyDiamonds = RoundHalfEven(Game::GetParameterTableValue("CASHITEM_LOCK")) == 1;
    for (auto position : {EMallPosition::Cash, EMallPosition::Diamond, EMallPosition::DiamondFree, EMallPosition::Topaz}) {
        // The group node is created before the lock is checked. With the lock on, all four
        // positions therefore still have their group, but only DiamondFree gets product nodes
        // below it.
        auto group = Game::PromptMallFreeProductGroup.AddOrUpdateNode(int(position));
        if (onlyDiamonds && position != EMallPosition::DiamondFree) continue;
        for (auto& product : server.mallData)
            if (product->position == position && product->priceType == 0)
                Game::PromptMallFreeProduct.AddOrUpdateNode(std::to_string(product->id), group);
    }
}

}  // namespace

// Needs a loaded player, since PlayerData is dereferenced at once. Its parts and the server data
// may be missing, in which case their nodes are skipped. Called again for another player, it
// clears the lists that depend on the player before filling them.
void GamePrompts::AddPlayerNodes() {
    auto& player = *Game::PlayerData();
    PromptManager().InitStaticNodeCheckMethod();
    if (player.cards) AddHeroes(*player.cards);
    if (player.records) AddMissions(*player.records);
    if (auto& server = Game::ServerGeneralData()) {
        for (auto& contract : server->contractList) AddOrUpdateMartSubsNode(contract->id);
        AddSummons(*server);
    }
    // Cleared outside the condition, so that a player without patrols doesn't keep the nodes of
    // the previous one. The mail nodes below follow the same pattern.
    PromptPatrolLayout.ClearNode();
    if (player.patrols)
        for (auto& patrol : player.patrols->patrolList) AddPatrolNode(patrol->index);
    ClearAllLordNode();
    for (auto type : {EBadgeType::hero, EBadgeType::weapon, EBadgeType::mainstory, EBadgeType::quest}) UpdateLordBadgeNodes(type);
    ClearMailNode();
    if (player.mailbox)
        for (auto& id : player.mailbox->GetShowIdList()) AddOrUpdateMailNode(id);
    // Story nodes are created from the Level1 list, whichever difficulty is selected.
    for (auto& story : GameRules::GetOpenedMainStoryData(EMainStoryDifficulty::Level1)) AddOrUpdateMainstoryNode(story->Index);
    for (auto game : {EMiniGame::ChickenRacing, EMiniGame::Monster, EMiniGame::Tower, EMiniGame::Soldier, EMiniGame::ArcheryField,
                      EMiniGame::ChickenBurn})
        PromptMiniGame.AddOrUpdateNode(int(game));
    if (auto& server = Game::ServerGeneralData()) AddFreeProducts(*server);
    if (player.social) {
        ReAddAllFriendListNode();
        ReAddAllFriendRequestNode();
    }
    // Album nodes cover the whole collection table, not just what the player owns.
    for (auto& [id, card] : GameTable::Collection->DataMap) AddOrUpdateAlbumNode(id);
}

}  // namespace game
