// What the records held before the last replies, and rewards still to be shown: kept until a screen has shown the change.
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

    OrderedMap<std::string, StoryChange> mainStoryMap;                      // "area_clear", "vip_boss", "pvp_report"
    OrderedMap<int, int> areaClearRewardDic;                                // amounts by item
    Shared<struct GachaRewardUIData> areaClearCard, areaClearArm;  // a hero, soldiers
    OrderedMap<EStarReward, int> starRewardCount;                           // where the bar of stars stood
    OrderedMap<int, QuestStars> questMap;
    // How friends defend themselves, by their user id.
    OrderedMap<std::string, DefenseMap> friendBattleMapDic;

    void AddMainStory(const std::string& key, StoryChange change);
    const StoryChange* GetMainStory(std::string_view key) const { return mainStoryMap.Find(key); }  // or none
    void RemoveMainStory(std::string_view key);
    void UpdateQuestMap(const OrderedMap<int, QuestStars>& source) { questMap = source; }
    int GetQuestStar(int questIndex) const;
    void UpdateStarCount(EStarReward kind, int count) { starRewardCount[kind] = count; }
    void SetFriendBattleMapCache(const std::string& userId, DefenseMap map) { friendBattleMapDic[userId] = std::move(map); }
    const DefenseMap* GetFriendBattleMapCache(std::string_view userId) const { return friendBattleMapDic.Find(userId); }
    // The most stars that any of these rewards wants.
    static int GetReceivedHighestMilestone(const std::vector<int>& rewards);
};

}  // namespace game
