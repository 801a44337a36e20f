// The complete player, sent after login and for the demo battle before character creation.
#pragma once
#include "game/player/records/player_data.h"
#include "game/server/responses/d_base.h"

namespace game {

struct DGetUserData : DBase, PlayerData {
    DGetUserData() : DBase(MessageMode::D_GET_USER_DATA) {}
    FIELDS(BASE(DBase), BASE(PlayerData))
};

struct DBattleDemo : DBase {
    DBattleDemo() : DBase(MessageMode::D_GET_USER_DATA) {}
    Shared<DGetUserData> user;
    FIELDS(BASE(DBase), user)
};

}  // namespace game
