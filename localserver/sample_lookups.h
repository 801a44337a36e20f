// The sample game's REST lookups: versions, server list, and data shared by all players.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

// Reads content/served/lookups on each request, so a changed file invalidates the clients' caches.
void ServeLookups(GameServer& server, const std::string& tableVersion);

}  // namespace localserver
