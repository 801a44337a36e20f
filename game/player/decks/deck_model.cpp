/*
 * Derives the deck type, fixed level and unit count from a quest at construction, then serves the
 * saved decks of that type. GetDeckData must come first: it copies a saved deck into tempDeckData,
 * and swapping, saving and auto-filling all work on that copy and do nothing while there is none.
 * Edits reach the saved decks only through a save on the server, so a caller asks GetDeckData
 * again afterwards to see the result.
 */
#include "game/player/decks/deck_model.h"

#include "game/battle/records/battle_field_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/server/command.h"
#include "game/server/responses/deck_responses.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "game/ui/heroes/formation/deck_utils.h"

namespace game {
namespace {

// Several quest types share one deck, and those without a case use the normal one. The defense and
// friend decks are not reachable from a quest, so they must be passed to the constructor.
EDeckType DeckTypeOf(EQuestType quest) {
    switch (quest) {
        case EQuestType::Temple: return EDeckType::Temple;
        case EQuestType::PVP: return EDeckType::PVP_OFFENSE;
        case EQuestType::Money: return EDeckType::ChallengeMoney;
        case EQuestType::EXP: return EDeckType::ChallengeEXP;
        case EQuestType::Material: return EDeckType::ChallengeMaterial;
        case EQuestType::WorldWar:
        case EQuestType::Relic:
        case EQuestType::WorldWarPVP: return EDeckType::WorldWar_Attack;
        case EQuestType::WorldBossA: return EDeckType::WorldBoss_A;
        case EQuestType::WorldBossB: return EDeckType::WorldBoss_B;
        case EQuestType::WorldBossC: return EDeckType::WorldBoss_C;
        case EQuestType::Tower: return EDeckType::Tower;
        case EQuestType::ClanBoss: return EDeckType::ClanBoss;
        case EQuestType::Collab: return EDeckType::Collab;
        default: return EDeckType::Normal;
    }
}

std::unique_ptr<const IAutoDeck> AutoDeckFor(const QuestData& quest, EDeckType given) {
    // This tests the type as passed in, not the derived one. A PVP quest opened with an explicit
    // deck type, even PVP_OFFENSE, gets the general auto deck.
    if (given == EDeckType() && quest.QuestType == EQuestType::PVP) return std::make_unique<PVPAutoDeck>();
    return std::make_unique<GeneralAutoDeck>();
}

int LevelOf(EDeckType deck, const QuestData& quest) {
    switch (deck) {
        case EDeckType::WorldWar_Defense:
        case EDeckType::PVP_DEFENSE:
        case EDeckType::PVP_Friend: return GameTable::ParameterDataInt("PVP_PLAYER_DEFENSE_LEVEL");
        case EDeckType::PVP_OFFENSE:
        case EDeckType::WorldWar_Attack: return GameTable::ParameterDataInt("PVP_PLAYER_OFFENSE_LEVEL");
        default: {
            int level = Game::PlayerData()->stats->level;
            // With the restriction on, a level 10 player in a level 5 quest counts as 5; a level 3
            // player stays at 3.
            return Game::IsUseLevelRestrict() ? std::min(level, quest.Level) : level;
        }
    }
}

// Server responses replace the saved decks, so look them up on each use.
Shared<PlayerDeckData> SavedDeck(std::string_view id) {
    auto* deck = Game::PlayerData()->cards->deckMap.Find(id);
    return deck ? *deck : nullptr;
}

}  // namespace

// Members are initialized in the order of their declaration, so questData is ready for deckType,
// and deckType for fixedLevel. The initializers read the members because the parameters have been
// moved from. Both quest and field must be non-null.
DeckModel::DeckModel(Shared<const QuestData> quest, Shared<const BattleFieldData> field, EDeckType type)
    : questData(std::move(quest)),
      battleFieldData(std::move(field)),
      deckType(type == EDeckType() ? DeckTypeOf(questData->QuestType) : type),
      autoDeck(AutoDeckFor(*questData, type)),
      bannedType(questData->QuestType == EQuestType::Temple ? GetBannedWeapon(*questData) : EWeapon()),
      activeUnits(int(battleFieldData->GeneratePlayerTileIndices(questData->BattleMode != EBattleMode::Defense).size())),
      fixedLevel(LevelOf(deckType, *questData)) {}

std::vector<std::string> DeckModel::GetDeckKeys() const {
    std::vector<std::string> keys;
    for (auto& [id, deck] : Game::PlayerData()->cards->deckMap)
        if (deck->type() == deckType) keys.push_back(id);
    // Sorted as text, which equals numeric order while the ids have the same number of digits.
    // Callers select decks by their index in this list.
    std::ranges::sort(keys);
    return keys;
}

std::pair<Shared<PlayerDeckData>, int> DeckModel::GetDeckData(std::string_view deckKey) {
    auto saved = SavedDeck(deckKey);
    if (!saved) {
        // Dropping the old copy keeps later edits and saves from hitting the deck that was
        // selected before.
        tempDeckData = nullptr;
        auto empty = MakeShared<PlayerDeckData>();
        empty->id = std::to_string(int(deckType) * 100);
        empty->AfterRead();
        return {empty, 0};
    }
    // Edits go to this copy, so a swap that the server refuses disappears when the deck is fetched
    // again.
    tempDeckData = MakeShared<PlayerDeckData>(*saved);
    return {tempDeckData,
            tempDeckData->GetDeckPower(activeUnits, fixedLevel, Game::IsSoldierAvailableBattle(questData->QuestType))};
}

bool DeckModel::TrySwitchDeckCard(const std::string& draggingUid, const std::string& targetUid) {
    // False without a working copy, which also keeps the caller from saving.
    return tempDeckData && tempDeckData->SwitchCard(draggingUid, targetUid);
}

void DeckModel::SaveCardFormations(Action<bool> onFinish) {
    if (!tempDeckData) return;
    // A missing response counts as saved; only a response that failed reports false.
    auto onResponse = [onFinish](DChgDeckCard* response) { onFinish(!response || response->Succeeded()); };
    DeckUtils::Save(tempDeckData->id, *tempDeckData, {this, onResponse});
}

void DeckModel::AutoDeck(Action<> onFinish) {
    if (tempDeckData)
        StartRoutine(this, "auto deck", IfRunning::Refuse, StopWhen::Destroyed, Fill(tempDeckData, std::move(onFinish)));
}

// The parameters are taken by value because the routine outlives the call that starts it. Its own
// deck pointer also lets it notice that the working copy was replaced meanwhile.
Routine DeckModel::Fill(Shared<PlayerDeckData> deck, Action<> onFinish) {
    auto cards = autoDeck->GetAutoDeck(*questData, *deck);
    for (auto& uid : cards.At(PlayerDeckData::HERO_KEY)) {
        // Each hero is looked up after the previous response has arrived. Heroes that are gone or
        // have nothing to put on are skipped.
        auto hero = Game::PlayerData()->cards->Find(uid);
        auto command = hero ? AutoEquipment(*hero) : std::nullopt;
        if (command && !co_await ServerAPI::RequestChgEquipment.SendAsync(*command)) co_return;  // the game will restart
    }
    // Any GetDeckData call during the waits replaces the working copy, even for the same deck. The
    // chosen cards are then discarded, while equipment already changed stays changed.
    if (tempDeckData == deck) {
        deck->SetTableAll(cards, deck->lockMap);
        // The result is ignored: onFinish runs after a refused save too, so the caller can show
        // the saved deck again.
        SaveCardFormations({this, [onFinish](bool) { onFinish(); }});
    } else {
        onFinish();  // the player switched to another deck
    }
}

}  // namespace game
