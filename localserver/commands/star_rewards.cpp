// The star milestones of the story and the tower.
#include "localserver/quests.h"

namespace localserver::star_rewards {
namespace {

constexpr std::int64_t storyTrack = 1, towerTrack = 3;

std::int64_t TotalStars(const Json& questMap, QuestType type) {
    std::int64_t total = 0;
    for (auto& [id, quest] : Rows("Quest"))
        if (QuestType(quest["type"].Int()) == type) total += CountStars(questMap[id]);
    return total;
}

void ClaimStarRewards(Transaction& t) {
    auto track = t.Param(0).Int();
    Require(track == storyTrack || track == towerTrack, Code::ParameterError);
    auto stars = TotalStars(t.player["record"]["questMap"], track == towerTrack ? QuestType::Tower : QuestType::Story);
    auto* claimedKey = track == towerTrack ? "towerRewardList" : "starRewardList";
    Json claimed = Json::List();
    for (auto& [id, row] : Rows("StoryReward")) {
        bool isDue = row["difficulty"].Int() == track && row["integral"].Int() <= stars;
        if (!isDue || t.player["record"][claimedKey].Contains(row["id"])) continue;
        t.Grant(row["reward_id"], row["reward_count"]);
        t.player["record"][claimedKey].Add(row["id"]);
        claimed.Add(row["id"]);
    }
    Require(!claimed.All().empty(), Code::RepeatOperation);
    t.response["items"] = t.ChangedItems();
    t.response["DiffItems"] = t.TakeGranted();
    t.response["diffRewardId"] = claimed;
}

const Rule rules[] = {{Cmd::CalStarReward, &ClaimStarRewards}};

}  // namespace
}  // namespace localserver::star_rewards
