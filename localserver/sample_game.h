// What the servers of the sample game answer, for playing without a network.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// The password is that of the archive of tables. What players do is kept in the folder, if one is named.
void ServeSampleGame(GameServer& server, const std::string& tablePassword, const std::string& folder = "");

}  // namespace localserver
