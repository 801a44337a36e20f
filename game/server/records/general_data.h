// Current live events: passes, collaborations, wars, and loading screen images.
#pragma once
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

struct PassInfoData {
    int groupId = 0;
    // Unix seconds.
    std::int64_t startTime = 0, endTime = 0;
    int mallId = 0;
    std::string chargeId;
    FIELDS(groupId, startTime, endTime, mallId, chargeId)
};

// Sent as a number: 3 is WorldBoss. The default value 0 matches none of these names.
ENUM(ECollabType, AreaMap = 1, QuestList, WorldBoss)

struct CollabInfoData {
    int collabId = 0;
    std::string name;
    ECollabType type{};
    std::string backgroundImg, intro, iconImg;
    int quest = 0;
    // Unix seconds, where 0 leaves a side open. The event is already closed at endTime itself.
    std::int64_t startTime = 0, endTime = 0;
    std::vector<int> reward;
    int gachaId = 0;  // 0 if absent
    int buildingGroupId = 0;
    int shopId = 0;  // 0 if absent
    // Can lie after endTime, which keeps the shop open once the event is over. With 0 it does not
    // close.
    std::int64_t shopEndTime = 0;
    FIELDS(collabId, name, type, backgroundImg, intro, iconImg, quest, startTime, endTime, reward, gachaId, buildingGroupId,
           shopId, shopEndTime)

    bool isCollabOpened() const;
    bool IsShopOpened() const;
    bool IsGachaOpened() const;  // uses the pool's own time range
};

struct WorldWarTime {
    // Text such as "12:00", unlike the Unix seconds used for the other times here.
    std::string startAt, endAt;
    FIELDS(startAt, endAt)
};

struct WorldWarInfo {
    int id = 0, season = 0, type = 0;
    std::int64_t start_time = 0, end_time = 0;
    std::vector<WorldWarTime> fever;
    // Keyed by number, which JSON carries as text: "6" is read as 6.
    OrderedMap<int, WorldWarTime> weekdayDic;
    std::int64_t shop_end_time = 0;
    FIELDS(id, season, type, start_time, end_time, fever, weekdayDic, shop_end_time)
};

// Unused interface (docs/architecture.md)
struct WorldBossInfo {
    int id = 0, questGroup = 0;
    std::int64_t startTime = 0, endTime = 0, closeTime = 0;
    FIELDS(id, questGroup, startTime, endTime, closeTime)
};

struct LoadingData {
    OrderedMap<std::string, std::vector<std::string>> imgUrl;  // URLs by language
    int onByDate = 0;                                          // weekday (0 is Sunday), or -1 for any
    std::int64_t onTime = 0, offTime = 0;
    FIELDS(imgUrl, onByDate, onTime, offTime)
};

struct DGeneralData : DBase {
    DGeneralData() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    // A list that the reply leaves out stays unset, which is different from a list that was sent
    // empty. Check that it is set before using it.
    Maybe<std::vector<Shared<PassInfoData>>> passInfoList;
    Maybe<std::vector<Shared<CollabInfoData>>> collabInfoList;
    Maybe<std::vector<Shared<WorldWarInfo>>> warList;
    Maybe<std::vector<Shared<LoadingData>>> loading;
    // The first two lists travel under the shorter keys "pass" and "collab".
    FIELDS(BASE(DBase), (passInfoList, "pass"), (collabInfoList, "collab"), warList, loading)
};

}  // namespace game
