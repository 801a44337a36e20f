// Account requests to the login server and the game server.
#pragma once
#include "game/server/requests/u_base.h"

namespace game {

// Unused interface (docs/architecture.md)
struct UCheat : UBase {
    UCheat() : UBase(MessageMode::U_CHEAT) {}
    PARAM(0, CheatCommand, std::string)
};

struct UUpdateAccount : UBase {
    UUpdateAccount() : UBase(MessageMode::U_UPDATE_ACCOUNT) {}
    PARAM(0, commandLine, std::string)  // "bind", "seen_rule", "delete"
    PARAM(1, fb_id, std::string)
    PARAM(2, google_id, std::string)
    PARAM(3, apple_id, std::string)
    PARAM(4, twitter_id, std::string)
    PARAM(5, thirdparty_id, std::string)
};

struct UGetAccountInfo : UBase {
    UGetAccountInfo() : UBase(MessageMode::U_GET_ACCOUNT_INFO) {}
};

}  // namespace game
