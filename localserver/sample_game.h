// Sets up the servers of the sample game for offline play.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// The password encrypts the table archive. Saves are stored in `folder` unless it is empty.
void ServeSampleGame(GameServer& server, const std::string& tablePassword, const std::string& folder = "");

}  // namespace localserver
