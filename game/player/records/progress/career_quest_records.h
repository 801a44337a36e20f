// Progress and claimed rewards of the career quest lines.
// Quests and rewards are identified by row id.
#pragma once
#include <set>
#include "game/common.h"
#include "game/tables/enums/missions.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

using CareerProgress = OrderedMap<int, int>;  // a count for each quest

struct NoviceQuestData {
    CareerProgress recordMap;
    std::vector<int> rewardList;       // claimed rewards
    std::vector<int> guideRewardList;  // quests whose guide reward is claimed
    std::vector<int> ptList;           // quests whose points are claimed
    FIELDS(recordMap, rewardList, guideRewardList, ptList)

    int GetPt() const;                  // claimed points
    int GetCompleteQuestCount() const;  // quests whose target is reached
};

struct EventPassData {
    int groupId = 0;
    CareerProgress recordMap;
    std::vector<int> ptList;                // quests whose points are claimed
    std::vector<int> rewardList, passList;  // claimed rewards: free, paid
    int buyPt = 0;                          // points that were bought
    bool buyPass = false;
    std::int64_t startTime = 0, endTime = 0;
    FIELDS(groupId, recordMap, ptList, rewardList, passList, buyPt, buyPass, startTime, endTime)

    int GetTotalPoint() const;  // claimed plus bought
    int GetCompleteQuestCount() const;
};

struct LevelQuestData {
    std::vector<int> rewardList, passList;  // claimed rewards: free, paid
    FIELDS(rewardList, passList)

    int GetCompleteQuestCount() const;  // the steps that the logged-in player's level has reached
};

struct DailyRewardMapData {
    int group = 0;
    std::int64_t deadline = 0;    // when the next reward can be claimed
    std::vector<int> rewardList;  // one entry per day, 0 until claimed
    FIELDS(group, deadline, rewardList)
};

struct BadgeData {
    CareerProgress recordMap;
    std::set<int> rewardList;  // achievements whose reward is claimed
    OrderedMap<int, int> score;
    FIELDS(recordMap, rewardList, score)
};

// Progress in a response. A map that is present replaces the stored one, even if it is empty.
struct CareerRecordData {
    Maybe<CareerProgress> novice, hard, peak;
    Maybe<OrderedMap<int, CareerProgress>> pass;  // by the pass's group
    Maybe<CareerProgress> daily, weekly;
    Maybe<OrderedMap<EBadgeType, CareerProgress>> badge;
    Maybe<CareerProgress> dailyCamp, weeklyCamp, dailyClan, weeklyClan, collect;
    FIELDS(novice, hard, peak, pass, daily, weekly, badge, dailyCamp, weeklyCamp, dailyClan, weeklyClan, collect)
};

}  // namespace game
