// The player's progress: quests, story areas, collections and claimed rewards.
#pragma once
#include "game/common.h"
#include "game/player/records/progress/career_quest_records.h"
#include "game/player/records/progress/quest_stars.h"
#include "game/tables/enums/quests.h"

namespace game {

struct PlayerMainStoryData {
    float security = 0;  // 0 to 100
    float bustling = 0;
    std::vector<int> buildings;
    FIELDS(security, bustling, buildings)

    float securityPercentage() const;  // 0 to 1
    float bustlingPercentage() const;
    int securityLevel() const;  // 0 or 1
    int bustlingLevel() const;  // 0 to 4
    std::string ToString() const;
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

    // Unused interface (docs/architecture.md)
    std::string timeSpan() const;  // time of day, e.g. "18:30"
};

// Attempts at a quest.
struct QuestQuota {
    int left = 0;   // today; may be negative
    int total = 0;  // daily limit
    friend bool operator==(QuestQuota, QuestQuota) = default;
};

struct PlayerRecords {
    OrderedMap<int, QuestStars> questMap, reviewQuestMap;                              // best result per quest, and per replay
    OrderedMap<int, PlayerMainStoryData> mainstoryMap;                                 // by story area
    OrderedMap<int, std::int64_t> addItemMap, minusItemMap, addCardMap, minusCardMap;  // lifetime gains and losses
    LevelQuestData levelQuestMap;
    NoviceQuestData noviceQuestMap, hardQuestMap, peakQuestMap;
    OrderedMap<int, EventPassData> eventPassMap;  // by the pass's group
    NoviceQuestData dailyGiftMap, weeklyGiftMap;
    std::vector<QuestCountData> dailyQuestCountList;
    DailyRewardMapData loginRewardMap;
    OrderedMap<EBadgeType, BadgeData> badgeMap;
    NoviceQuestData collectMap;
    std::vector<int> starRewardList, towerRewardList;                    // claimed star rewards
    std::vector<int> initList;                                           // completed tutorials
    OrderedMap<EQuestType, OrderedMap<std::string, int>> questScoreMap;  // "score" and "rank"
    OrderedMap<int, VipBossData> vipbossMap;                             // by story area
    std::int64_t corpsScore = 0;
    std::vector<int> skinList;
    OrderedMap<EStarReward, int> starCount;  // star totals per reward track
    FIELDS(questMap, reviewQuestMap, mainstoryMap, addItemMap, minusItemMap, addCardMap, minusCardMap, levelQuestMap,
           noviceQuestMap, hardQuestMap, peakQuestMap, eventPassMap, dailyGiftMap, weeklyGiftMap, dailyQuestCountList,
           (loginRewardMap, "dailyRewardMap"), badgeMap, collectMap, starRewardList, towerRewardList, initList, questScoreMap,
           vipbossMap, corpsScore, skinList, (starCount, Local))

    // Response merging. Maps, lists and records replace the stored value unless noted.
    void UpdateQuestData(const OrderedMap<int, QuestStars>& source);  // keeps the better result
    void AddQuestRecord(int questIndex, const QuestStars& stars);     // also replaces a better one
    void UpdateReviewQuestData(const OrderedMap<int, QuestStars>& source);
    void UpdateMainStoryData(const OrderedMap<int, PlayerMainStoryData>& source);  // merges by area
    void UpdateQuestCount(const QuestCountData& newItem);
    void UpdateQuestScoreData(const OrderedMap<int, int>& source);  // by EQuestType
    void UpdateCareerRecord(const CareerRecordData& source);
    void UpdateBadgeRecordMap(EBadgeType type, const CareerProgress& map);
    void UpdateBadgeRewardList(EBadgeType type, const std::set<int>& list);
    void UpdateAchievementScore(EBadgeType type, const Maybe<OrderedMap<int, int>>& score);
    void UpdateHeroBadgeData(const Maybe<BadgeData>& data);
    void UpdateLoginReward(const DailyRewardMapData& data) { loginRewardMap = data; }
    void UpdateAddItemCollection(const OrderedMap<int, int>& source);  // new counts
    void UpdateAddCardCollection(const OrderedMap<int, int>& source);
    void UpdateStarRewardList(const std::vector<int>& taken);  // appends
    void UpdateTowerRewardList(const std::vector<int>& taken);
    void UpdateInitList(const Maybe<std::vector<int>>& done);
    void UpdateCorpsScore(int source);  // keeps the maximum
    void UpdateSkinList(const std::vector<int>& owned);
    // Computes the derived fields. Call after parsing.
    void OnParsed();

    bool IsTutorialDone(int tutorialId) const;
    int GetQuestStar(int questIndex) const;
    bool CanGetStarReward(EStarReward kind) const;
    const VipBossData* GetVipBoss(int mainstoryId) const;  // may be null
    NoviceQuestData& GetNoviceQuest(ECareerQuestType kind);
    int mainstoryProgress() const;  // the chapter that the player is in

    // Remaining attempts for today.
    QuestQuota GetDailyQuestCount(int questIndex) const;
    QuestQuota GetAreaQuestCount(const QuestData& quest) const;
    QuestQuota GetCollabQuestCount(const QuestData& quest) const;
    QuestQuota GetChallengeQuestCount(EQuestType type) const;
    QuestQuota GetTowerQuestCount(const QuestData& quest) const;
    QuestQuota GetQuestGroupCount(const QuestData& quest) const;
    QuestQuota GetNormalQuestCount(const QuestData& quest) const;
    QuestQuota GetPvpCount() const;
    QuestQuota GetPvpFightbackCount() const;
    int GetPlayCount(EQuestType type) const;      // of all quests of that type
    int GetQuestPaidCount(int questIndex) const;  // attempts that can still be bought today
    int GetAreaMapStagePaidCount() const;
    int GetChallengeQuestPaidCount(EQuestType type) const;
    int GetCollabQuestPaidCount() const;
    bool IsQuestHasQuota(int questIndex) const;  // including attempts that can be bought

    // Unused interface (docs/architecture.md)
    std::set<int> GetWeaponRecord() const;  // weapons ever owned
    std::set<int> GetHeroRecord() const;
};

}  // namespace game
