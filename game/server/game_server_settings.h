// What the servers have said of the game's versions.
#pragma once
#include "game/server/records/version_info.h"

namespace game {

struct GameServerSettings {
    static inline std::shared_ptr<const DVersionInfo> ClientVersion;  // none before the servers have answered
};

}  // namespace game
