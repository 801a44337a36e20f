// How far the player has come in lines of career quests, and which of their rewards are taken.
// Quests and rewards are named by their rows' ids.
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
    std::vector<int> rewardList;       // rewards that were taken
    std::vector<int> guideRewardList;  // quests whose guide has paid
    std::vector<int> ptList;           // quests whose points were taken
    FIELDS(recordMap, rewardList, guideRewardList, ptList)

    int GetPt() const;                  // points that were taken
    int GetCompleteQuestCount() const;  // quests whose aim is reached
};

struct EventPassData {
    int groupId = 0;
    CareerProgress recordMap;
    std::vector<int> ptList;                // quests whose points were taken
    std::vector<int> rewardList, passList;  // rewards that were taken: the free ones, the bought ones
    int buyPt = 0;                          // points that were bought
    bool buyPass = false;
    std::int64_t startTime = 0, endTime = 0;
    FIELDS(groupId, recordMap, ptList, rewardList, passList, buyPt, buyPass, startTime, endTime)

    int GetTotalPoint() const;  // taken and bought
    int GetCompleteQuestCount() const;
};

struct LevelQuestData {
    std::vector<int> rewardList, passList;  // rewards that were taken: the free ones, the bought ones
    FIELDS(rewardList, passList)

    int GetCompleteQuestCount() const;  // the steps that the logged-in player's level has reached
};

struct DailyRewardMapData {
    int group = 0;
    std::int64_t deadline = 0;    // when the next reward can be taken
    std::vector<int> rewardList;  // a day each, 0 until it is taken
    FIELDS(group, deadline, rewardList)
};

struct BadgeData {
    CareerProgress recordMap;
    std::set<int> rewardList;  // achievements whose reward was taken
    OrderedMap<int, int> score;
    FIELDS(recordMap, rewardList, score)
};

// What a reply says of progress: a map that it gives replaces the old one, be it empty.
struct CareerRecordData {
    Maybe<CareerProgress> novice, hard, peak;
    Maybe<OrderedMap<int, CareerProgress>> pass;  // by the pass's group
    Maybe<CareerProgress> daily, weekly;
    Maybe<OrderedMap<EBadgeType, CareerProgress>> badge;
    Maybe<CareerProgress> dailyCamp, weeklyCamp, dailyClan, weeklyClan, collect;
    FIELDS(novice, hard, peak, pass, daily, weekly, badge, dailyCamp, weeklyCamp, dailyClan, weeklyClan, collect)
};

}  // namespace game
