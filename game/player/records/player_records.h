// What the player has achieved: quests, story areas, collections, rewards that were taken.
#pragma once
#include "game/player/records/career_quest_records.h"
#include "game/tables/enums/quests.h"

namespace game {

using QuestStars = std::array<bool, 3>;  // which conditions were met

struct PlayerMainStoryData {
    float security = 0;  // 0 to 100
    float bustling = 0;
    std::vector<int> buildings;
    FIELDS(security, bustling, buildings)
};

// Today's attempts.
struct QuestCountData {
    EQuestType type{};
    int group = 0;
    OrderedMap<int, int> value;  // by quest
    FIELDS(type, group, value)
};

struct VipBossData {
    int questId = 0;
    int unlock = 0;         // the quest that must be won with all stars first
    std::int64_t time = 0;  // when the boss can be fought
    FIELDS(questId, unlock, time)
};

struct PlayerRecords {
    OrderedMap<int, QuestStars> questMap, reviewQuestMap;  // the best of each quest, and of its replays
    OrderedMap<int, PlayerMainStoryData> mainstoryMap;     // by story area
    OrderedMap<int, std::int64_t> addItemMap, minusItemMap, addCardMap, minusCardMap;  // all that was ever got, or given away
    LevelQuestData levelQuestMap;
    NoviceQuestData noviceQuestMap, hardQuestMap, peakQuestMap;
    OrderedMap<int, EventPassData> eventPassMap;  // by the pass's group
    NoviceQuestData dailyGiftMap, weeklyGiftMap;
    std::vector<QuestCountData> dailyQuestCountList;
    DailyRewardMapData loginRewardMap;
    OrderedMap<EBadgeType, BadgeData> badgeMap;
    NoviceQuestData collectMap;
    std::vector<int> starRewardList, towerRewardList;                    // star rewards that were taken
    std::vector<int> initList;                                           // tutorials that are done
    OrderedMap<EQuestType, OrderedMap<std::string, int>> questScoreMap;  // "score" and "rank"
    OrderedMap<int, VipBossData> vipbossMap;                             // by story area
    std::int64_t corpsScore = 0;
    std::vector<int> skinList;
    OrderedMap<EStarReward, int> starCount;  // stars of all quests that count for such rewards
    FIELDS(questMap, reviewQuestMap, mainstoryMap, addItemMap, minusItemMap, addCardMap, minusCardMap, levelQuestMap,
           noviceQuestMap, hardQuestMap, peakQuestMap, eventPassMap, dailyGiftMap, weeklyGiftMap, dailyQuestCountList,
           (loginRewardMap, "dailyRewardMap"), badgeMap, collectMap, starRewardList, towerRewardList, initList, questScoreMap,
           vipbossMap, corpsScore, skinList, (starCount, Local))

    void UpdateCareerRecord(const CareerRecordData& source);
    void UpdateAddItemCollection(const OrderedMap<int, int>& source);
    void UpdateAddCardCollection(const OrderedMap<int, int>& source);
    void UpdateCorpsScore(int source);  // the highest one: it only rises
};

}  // namespace game
