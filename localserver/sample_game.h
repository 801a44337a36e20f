// What the servers of the sample game answer, for playing without a network.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// The password is that of the archive of tables. What the player does is kept in the file, if one is named.
void ServeSampleGame(GameServer& server, const std::string& tablePassword, const std::string& playerFile = "");

}  // namespace localserver
