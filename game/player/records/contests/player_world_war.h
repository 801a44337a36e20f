// The war of the four camps over the tiles of the world.
#pragma once
#include "game/common.h"
#include "game/player/records/progress/career_quest_records.h"
#include "game/server/records/rank_data.h"

namespace game {

// The player's results on one tile.
struct PlayerTileData {
    std::int64_t starValue = 0;
    int attackCount = 0;
    std::int64_t diffTime = 0;
    OrderedMap<int, std::int64_t> detail;
    bool top = false;
    FIELDS(starValue, attackCount, diffTime, detail, top)
};

struct BaseCampData {
    int tileNormal = 0, tileResource = 0;  // how many tiles of each kind the camp holds
    FIELDS(tileNormal, tileResource)
};

struct BaseTileData {
    std::string ownId, userName;
    int campId = 0;
    OrderedMap<int, std::int64_t> campMapStar;  // by camp
    OrderedMap<int, int> campMapAttack;
    FIELDS(ownId, userName, campId, campMapStar, campMapAttack)
};

struct CampGuildData {
    int guildId = 0;
    CampRankData rank;
    int members = 0;
    OrderedMap<int, int> areaTile;  // how many tiles it holds in each area
    FIELDS(guildId, rank, members, areaTile)
};

// A treasure on a tile.
// Unused interface (docs/architecture.md)
struct TreasureData {
    std::string uid;
    int groupId = 0, campId = 0, tileId = 0;
    int status = 0;
    std::int64_t attackDeadline = 0, protectDeadline = 0;
    FIELDS(uid, groupId, campId, tileId, status, attackDeadline, protectDeadline)
};

struct PlayerWorldWar {
    int campId = 0;  // 0 until a camp is chosen
    CampRankData rank;
    NoviceQuestData dailyGiftMap, weeklyGiftMap;
    FIELDS(campId, rank, dailyGiftMap, weeklyGiftMap)

    void UpdateIds(int campId) { this->campId = campId; }
    bool IsCardCooldown(std::string_view /*uid*/) const { return false; }  // the world war has no cooldowns
};

// Client-side cache of the war map.
struct WorldWarOverviewData {
    int timeNum = 0;
    OrderedMap<int, BaseCampData> campMap;
    OrderedMap<int, BaseTileData> tileMap;
    OrderedMap<int, Shared<DGetTile>> tmpTileMap;  // of the current period only

    void UpdateWarDetail(int timeNum);

    // Unused interface (docs/architecture.md)
    void UpdateTileData(int tileId, Shared<DGetTile> tile) { tmpTileMap[tileId] = std::move(tile); }
};

}  // namespace game
