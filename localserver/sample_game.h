// What the servers of the sample game answer, for playing without a network.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// The password is that of the archive of tables.
void ServeSampleGame(GameServer& server, const std::string& tablePassword);

}  // namespace localserver
