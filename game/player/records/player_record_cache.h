// What the records held before the last replies, and rewards still to be shown: kept until a screen has shown the change.
#pragma once
#include "game/player/records/player_records.h"

namespace game {

template <class T> struct RecordCacheData {
    Maybe<T> OldData;
    T NewData;
};

struct PlayerRecordCache {
    OrderedMap<std::string, RecordCacheData<PlayerMainStoryData>> mainStoryMap;  // "area_clear", "vip_boss", "pvp_report"
    OrderedMap<int, int> areaClearRewardDic;                                     // amounts by item
    std::shared_ptr<struct GachaRewardUIData> areaClearCard, areaClearArm;       // a hero, soldiers
    OrderedMap<EStarReward, int> starRewardCount;                                // where the bar of stars stood
    OrderedMap<int, QuestStars> questMap;
    // How friends defend themselves, by their user id.
    OrderedMap<std::string, OrderedMap<int, std::shared_ptr<struct PVPDefenseData>>> friendBattleMapDic;
};

}  // namespace game
