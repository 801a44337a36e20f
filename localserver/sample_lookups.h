// The sample game's REST lookups: versions, server list, and data shared by all players.
#pragma once
#include "localserver/game_server.h"
#include "localserver/json.h"

namespace localserver {

// Reads content/served/lookups on each request, so a changed file invalidates the clients' caches. With `currentPlayer`, the
// leaderboards have that player's own entries, and always count as changed.
void ServeLookups(GameServer& server, const std::string& tableVersion, std::function<Json()> currentPlayer = {});

}  // namespace localserver
