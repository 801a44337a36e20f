#include "game/player/records/progress/player_record_cache.h"

#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "game/tables/rewards/story_reward_table.h"
#include "runtime/base/log.h"

namespace game {

PlayerRecordCache::PlayerRecordCache(const PlayerRecords& records)
    : starRewardCount{{EStarReward::Story, GetReceivedHighestMilestone(records.starRewardList)},
                      {EStarReward::Tower, GetReceivedHighestMilestone(records.towerRewardList)}},
      questMap(records.questMap) {}

void PlayerRecordCache::AddMainStory(const std::string& key, StoryChange change) {
    LogInfo(Format(R"(Add mainstory cache: {{"{0}", {1}}})", key, change.ToString()));
    mainStoryMap[key] = std::move(change);
}

void PlayerRecordCache::RemoveMainStory(std::string_view key) {
    auto* change = mainStoryMap.Find(key);
    if (!change) return;
    LogInfo(Format(R"(Remove mainstory cache: {{"{0}", {1}}})", key, change->ToString()));
    mainStoryMap.Erase(key);
}

void PlayerRecordCache::UpdateQuest(int questIndex) {
    auto* stars = Game::PlayerData()->records->questMap.Find(questIndex);
    questMap[questIndex] = stars ? *stars : QuestStars{false, false, false};
}

int PlayerRecordCache::GetQuestStar(int questIndex) const {
    auto* stars = questMap.Find(questIndex);
    return stars ? stars->Count() : 0;
}

int PlayerRecordCache::GetReceivedHighestMilestone(const std::vector<int>& rewards) {
    int highest = 0;
    for (int id : rewards)
        if (auto reward = GameTable::StoryReward->Find(id)) highest = std::max(highest, reward->Milestone);
    return highest;
}

}  // namespace game
