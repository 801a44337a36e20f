// What the servers have said of the game's versions.
#pragma once
#include "game/server/records/version_info.h"

namespace game {

struct GameServerSettings {
    // None before the servers have answered. The first concerns the program, the second the chosen game server.
    static inline Shared<const DVersionInfo> ServerVersion, ClientVersion;
};

}  // namespace game
