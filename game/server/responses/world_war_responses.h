// Responses to world war commands.
#pragma once
#include "game/common.h"
#include "game/competitive/world_war_boss_rank_data.h"
#include "game/server/records/rank_data.h"

namespace game {

// A camp's score against a boss.
struct CampData {
    std::int64_t score = 0;
    std::vector<RankData> users;
    FIELDS(score, users)
};

struct BossRankData {
    int OwnCampId = 0;  // the owning camp, or 0
    OrderedMap<int, CampData> CampMap;
    FIELDS(OwnCampId, CampMap)

    CampData& GetCampData(int campId) { return CampMap[campId]; }  // created on first access
};

struct DGetWarDetail : DBase {
    DGetWarDetail() : DBase(MessageMode::D_GET_WAR_DETAIL) {}
    Maybe<OrderedMap<int, BossRankData>> bossMap;  // by the boss's quest
    int timeNum = 0;                               // the current period of the war
    FIELDS(BASE(DBase), bossMap, timeNum)

    BossRankData& GetBossRankData(int questId);  // created on first access

    // View data for screens, built on first use. An unknown boss has no unit and no scores.
    const WorldWarBossRankData& GetWorldWarBossRankData(int questId);
    const OrderedMap<int, WorldWarBossRankData>& WorldWarBossRankDatas();
    void Init() { bossViews.clear(); }  // call it after a change of bossMap

private:
    OrderedMap<int, WorldWarBossRankData> bossViews;
};

struct CampMemberData {
    std::string userId, userName;
    int guildId = 0;
    std::int64_t userStar = 0;
    FIELDS(userId, userName, guildId, userStar)
};

struct DGetCamp : DBase {
    DGetCamp() : DBase(MessageMode::D_GET_CAMP) {}
    std::int64_t campStar = 0;
    std::vector<CampMemberData> memberList;
    int tileNormal = 0, tileResource = 0;  // how many tiles of each kind the camp holds
    FIELDS(BASE(DBase), campStar, memberList, tileNormal, tileResource)
};

struct TileMemberData {
    std::string userId, userName;
    int campId = 0;
    std::int64_t userStar = 0;
    FIELDS(userId, userName, campId, userStar)
};

struct DGetTile : DBase {
    DGetTile() : DBase(MessageMode::D_GET_TILE) {}
    void GenerateFakeResponse() override;
    OrderedMap<int, std::int64_t> campStar;  // by camp
    int campId = 0;                          // the owning camp, or 0
    Shared<PVPMatchData> matchData;          // the defender
    std::vector<TileMemberData> memberList;
    FIELDS(BASE(DBase), campStar, campId, matchData, memberList)
};

struct DPickData : DBase {
    DPickData() : DBase(MessageMode::D_PICK_DATA) {}
    int campId = 0;  // 0 without a camp
    FIELDS(BASE(DBase), campId)
};

struct DTileTag : DBase {
    DTileTag() : DBase(MessageMode::D_TILE_TAG) {}
    FIELDS(BASE(DBase))
};

struct DTileStar : DBase {
    DTileStar() : DBase(MessageMode::D_TILE_STAR) {}
    ChangedItems DiffItemData;
    std::int64_t TodayStar = 0, CampStar = 0;
    OrderedMap<int, Shared<PlayerTileData>> DiffTileData;
    OrderedMap<int, int> StarMap;
    FIELDS(BASE(DBase), DiffItemData, TodayStar, CampStar, DiffTileData, StarMap)
};

struct DTileTrack : DBase {
    DTileTrack() : DBase(MessageMode::D_TILE_TRACK) {}
    OrderedMap<int, Shared<PlayerTileData>> DiffTileData;
    FIELDS(BASE(DBase), DiffTileData)
};

struct DChangeGuild : DBase {
    DChangeGuild() : DBase(MessageMode::D_CHANGE_GUILD) {}
    int apply = 0;
    FIELDS(BASE(DBase), apply)
};

struct DGetTreasure : DBase {
    DGetTreasure() : DBase(MessageMode::D_GET_TREASURE) {}
    ChangedItems Items;
    Amounts diffItems;
    std::vector<std::string> rewardList;
    FIELDS(BASE(DBase), (Items, "items"), diffItems, rewardList)
};

}  // namespace game
