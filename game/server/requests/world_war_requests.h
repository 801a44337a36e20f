// The world war: camps, tiles and guilds.
#pragma once
#include "game/server/requests/u_base.h"

namespace game {

// Has no parameters of its own, so Params() stays empty unless SetAll is called and the mode
// number says everything.
struct UGetWarDetail : UBase {
    UGetWarDetail() : UBase(MessageMode::U_GET_WAR_DETAIL) {}
};

struct UGetCamp : UBase {
    UGetCamp() : UBase(MessageMode::U_GET_CAMP) {}
    PARAM(0, TimeNum, int)  // the war's period
    PARAM(1, CampId, int)
};

struct UGetTile : UBase {
    UGetTile() : UBase(MessageMode::U_GET_TILE) {}
    // TimeNum(3) is stored as JSON under key "0" and TileId(12) under "1". Both are ints, so
    // exchanged positions would still parse and would simply ask for the wrong tile.
    PARAM(0, TimeNum, int)
    PARAM(1, TileId, int)
};

struct UPickData : UBase {
    UPickData() : UBase(MessageMode::U_PICK_DATA) {}
    PARAM(0, CampId, int)
};

struct UTileTag : UBase {
    UTileTag() : UBase(MessageMode::U_TILE_TAG) {}
    PARAM(0, Type, std::string)
    PARAM(1, Tags, std::vector<int>)
};

struct UTileStar : UBase {
    UTileStar() : UBase(MessageMode::U_TILE_STAR) {}
    PARAM(0, TileId, int)
    PARAM(1, Amount, int)
};

struct UTileTrack : UBase {
    UTileTrack() : UBase(MessageMode::U_TILE_TRACK) {}
    PARAM(0, TileId, int)
    PARAM(1, Track, bool)
};

struct UChangeGuild : UBase {
    UChangeGuild() : UBase(MessageMode::U_CHANGE_GUILD) {}
    // After "cancel" no Guild has been set, and reading Guild() would throw, so look at Type()
    // first.
    PARAM(0, Type, std::string)  // "apply" or "cancel"
    PARAM(1, Guild, int)         // with "apply" only
};

struct UGetTreasure : UBase {
    UGetTreasure() : UBase(MessageMode::U_GET_TREASURE) {}
    PARAM(0, Type, bool)
    PARAM(1, TreasureId, std::string)
};

}  // namespace game
