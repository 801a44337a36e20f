// The version information received from the servers.
#pragma once
#include "game/server/records/version_info.h"

namespace game {

struct GameServerSettings {
    // Null until received. The first is about the application, the second about the selected game server.
    static inline Shared<const DVersionInfo> ServerVersion, ClientVersion;
};

}  // namespace game
