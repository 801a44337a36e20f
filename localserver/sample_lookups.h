// What the servers of the sample game say by path: versions, servers, and what is the same for all players.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// From content/served/lookups, read again for each request: a file that has changed is newer than what clients hold.
void ServeLookups(GameServer& server, const std::string& tableVersion);

}  // namespace localserver
