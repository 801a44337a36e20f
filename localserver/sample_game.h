// Sets up the servers of the sample game for offline play.
#pragma once
#include "localserver/player_server.h"

namespace localserver {

// The password encrypts the table archive.
void ServeSampleGame(GameServer& server, const std::string& tablePassword, const ServerOptions& options = {});

}  // namespace localserver
