/*
 * Computes points and completion counts from the stored progress and the CareerQuest table. Novice
 * lines and event passes share two helpers, one that adds up the points of claimed quests and one
 * that counts quests whose target is reached. The level line keeps no counts and compares its
 * steps with the logged-in player's level instead.
 */
#include "game/player/records/progress/career_quest_records.h"

#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(NoviceQuestData)
REGISTER(EventPassData)
REGISTER(LevelQuestData)
REGISTER(DailyRewardMapData)
REGISTER(BadgeData)
REGISTER(CareerRecordData)

namespace {

// Quests without a row are skipped; the table logs them.
int PointsOf(const std::vector<int>& quests) {
    int points = 0;
    for (int id : quests)
        if (auto& quest = GameTable::CareerQuestData(id)) points += quest->RewardPoint;
    return points;
}

int CompleteIn(const CareerProgress& progress) {
    return int(std::ranges::count_if(progress, [](auto& entry) {
        auto& quest = GameTable::CareerQuestData(entry.first);
        // A count equal to the target is enough; a quest without a row never counts as complete.
        return quest && entry.second >= quest->TargetCount;
    }));
}

}  // namespace

int NoviceQuestData::GetPt() const { return PointsOf(ptList); }
int NoviceQuestData::GetCompleteQuestCount() const { return CompleteIn(recordMap); }
int EventPassData::GetTotalPoint() const { return buyPt + PointsOf(ptList); }
int EventPassData::GetCompleteQuestCount() const { return CompleteIn(recordMap); }

int LevelQuestData::GetCompleteQuestCount() const {
    auto steps = GameTable::CareerQuest->Where([](auto& quest) { return quest.QuestType == ECareerQuestType::LevelPass; });
    SortBy(steps, &CareerQuestData::Id);
    int level = Game::PlayerData()->stats->level;
    // Counts the steps in id order up to the first that asks for a higher level, so the player and
    // its stats must be loaded.
    return int(std::ranges::find_if(steps, [=](auto& step) { return step->Param1 > level; }) - steps.begin());
}

}  // namespace game
