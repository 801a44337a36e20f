// The red dot checks of the chapters, and the rule for when a mini-game can be played.
#include "game/maps/world/ui_world.h"

namespace game {

PROMPT_CHECKS(UIWorld, CheckHasQuest, CheckVipBoss, CheckStarCrumb, CheckMiniGame, CheckCollabDailyQuest, CheckNewMainStoryHard,
              CheckNewMainStoryExpert)

namespace {

int SubNumberOf(const PromptNode& node) { return std::atoi(PromptNodeExtension::GetSubID(node).c_str()); }

// Whether the first entry of a record's list exists and passes the test.
template <class Record, class List, class Test> bool FirstEntry(const Shared<Record>& record, List Record::* list, Test test) {
    return record && !((*record).*list).empty() && test(*((*record).*list).front());
}

bool HasTowerAttempts() {
    for (auto& [id, quest] : GameTable::Quest->DataMap)
        if (quest->QuestType == EQuestType::Tower)
            return PlayerUnlock::CheckAvailablesDays(*quest) &&
                   quest->DailyAmount > Game::PlayerData()->records->GetPlayCount(EQuestType::Tower);
    return false;
}

bool HasWorldBossAttempts(int group) {
    auto& player = *Game::PlayerData();
    auto* quests = GameTable::Quest->DataGroupMap.Find(group);
    return player.worldboss && quests &&
           std::ranges::any_of(player.worldboss->WorldBossList, [=](auto& boss) { return boss->groupId == group; }) &&
           player.records->GetDailyQuestCount(quests->front()->Index).left > 0;
}

}  // namespace

bool UIWorld::IsMiniGamePlayable(EMiniGame mode) {
    constexpr int chickenBurnQuest = 640;
    auto& player = *Game::PlayerData();
    auto withoutBet = [](auto& game) { return game.bet == 0; };
    auto withoutResult = [](auto& arena) { return int(arena.result) == 0; };
    switch (mode) {
        case EMiniGame::ChickenRacing: return player.chickenRacing && player.chickenRacing->CheckChickenRacingEntry();
        case EMiniGame::Explore: return true;
        case EMiniGame::ArcheryField: return FirstEntry(player.bow, &PlayerBow::BowList, withoutBet);
        case EMiniGame::Tower: return HasTowerAttempts();
        case EMiniGame::Soldier: return FirstEntry(player.soldierWar, &PlayerSoldierWar::ArenaList, withoutResult);
        case EMiniGame::WorldBoss201: return HasWorldBossAttempts(201);
        case EMiniGame::Monster: return FirstEntry(player.monsterArena, &PlayerMonsterArena::ArenaList, withoutResult);
        case EMiniGame::WorldBoss203: return HasWorldBossAttempts(203);
        case EMiniGame::ChickenBurn: {
            auto quest = GameTable::Quest->Find(chickenBurnQuest);
            return quest && PlayerUnlock::CheckAvailablesDays(*quest) &&
                   FirstEntry(player.chickenBurn, &PlayerChickenBurn::ChickenBurnList, withoutBet);
        }
    }
    return false;
}

bool UIWorld::IsMiniGameComplete(int chapter) {
    auto mode = EMiniGame(chapter);
    return Game::PlayerUnlock() && !NameOf(mode).empty() && Game::CheckMiniGameRequest(mode) && !IsMiniGamePlayable(mode);
}

bool UIWorld::CheckHasQuest(PromptNode& node) {
    auto chapter = GameTable::MainStory->Find(SubNumberOf(node));
    return chapter && (chapter->RequiredQuest < 1 || Game::HasQuestClear(chapter->RequiredQuest)) &&
           !Game::HasQuestClear(chapter->EndQuest);
}

bool UIWorld::CheckVipBoss(PromptNode& node) {
    return Game::CanAccessVipBossQuest(Game::PlayerData()->records->vipbossMap.Find(SubNumberOf(node)));
}

bool UIWorld::CheckStarCrumb(PromptNode& node) {
    auto& record = Game::PlayerData()->starCrumb;
    auto* crumbs = record ? record->CurrentData() : nullptr;
    auto station = PromptNodeExtension::GetSubID(node);
    return crumbs &&
           std::ranges::any_of(*crumbs, [&](auto& crumb) { return crumb.second == 0 && crumb.first.starts_with(station); });
}

bool UIWorld::CheckMiniGame(PromptNode& node) {
    auto mode = EMiniGame(SubNumberOf(node));
    return Game::PlayerUnlock() && !NameOf(mode).empty() && Game::CheckMiniGameRequest(mode) && IsMiniGamePlayable(mode);
}

bool UIWorld::CheckCollabDailyQuest(PromptNode&) {
    auto collab = Game::PlayerData() && Game::ServerGeneralData() ? Game::GetCollabData() : nullptr;
    if (!collab || collab->type != ECollabType::AreaMap) return false;
    auto* quests = GameTable::Quest->DataGroupMap.Find(collab->quest);
    auto chapter = GameTable::MainStory->Find(collab->quest);
    auto hasAttempts = [](auto& quest) {
        return quest->DailyAmount > 0 && Game::PlayerData()->records->GetDailyQuestCount(quest->Index).left > 0;
    };
    return quests && chapter && Game::HasQuestClear(chapter->EndQuest) && std::ranges::any_of(*quests, hasAttempts);
}

bool UIWorld::CheckNewMainStoryHard(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewMainStoryHard; }
bool UIWorld::CheckNewMainStoryExpert(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->NewMainStoryExpert; }

}  // namespace game
