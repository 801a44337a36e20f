// Previous record values and pending rewards, kept until a screen has shown the change.
#pragma once
#include "game/player/records/progress/player_records.h"

namespace game {

template <class T> struct RecordCacheData {
    Maybe<T> OldData;
    T NewData;

    std::string ToString() const { return "[" + (OldData ? OldData->ToString() : "null") + ", " + NewData.ToString() + "]"; }
};

struct PlayerRecordCache {
    using StoryChange = RecordCacheData<PlayerMainStoryData>;
    using DefenseMap = OrderedMap<int, Shared<struct PVPDefenseData>>;

    PlayerRecordCache() = default;
    explicit PlayerRecordCache(const PlayerRecords& records);

    OrderedMap<std::string, StoryChange> mainStoryMap;             // "area_clear", "vip_boss", "pvp_report"
    OrderedMap<int, int> areaClearRewardDic;                       // amounts by item
    Shared<struct GachaRewardUIData> areaClearCard, areaClearArm;  // a hero, soldiers
    OrderedMap<EStarReward, int> starRewardCount;                  // last shown position of the star bar
    OrderedMap<int, QuestStars> questMap;
    // Friends' defense decks by user id.
    OrderedMap<std::string, DefenseMap> friendBattleMapDic;

    void AddMainStory(const std::string& key, StoryChange change);
    const StoryChange* GetMainStory(std::string_view key) const { return mainStoryMap.Find(key); }  // may be null
    void RemoveMainStory(std::string_view key);
    void UpdateQuestMap(const OrderedMap<int, QuestStars>& source) { questMap = source; }
    void UpdateQuest(int questIndex);  // copies the player's current result
    int GetQuestStar(int questIndex) const;
    void UpdateStarCount(EStarReward kind, int count) { starRewardCount[kind] = count; }
    void SetFriendBattleMapCache(const std::string& userId, DefenseMap map) { friendBattleMapDic[userId] = std::move(map); }
    const DefenseMap* GetFriendBattleMapCache(std::string_view userId) const { return friendBattleMapDic.Find(userId); }
    // The highest star requirement among the given rewards.
    static int GetReceivedHighestMilestone(const std::vector<int>& rewards);
};

}  // namespace game
