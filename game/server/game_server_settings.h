// What the servers have said of the game's versions.
#pragma once
#include "game/common.h"

namespace game {

struct DVersionInfo {
    std::string table_version;  // names the folder of the tables
    FIELDS(table_version)
};

struct GameServerSettings {
    static inline std::shared_ptr<const DVersionInfo> ClientVersion;  // none before the servers have answered
};

}  // namespace game
