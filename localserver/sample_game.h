// What the servers of the sample game answer, for playing without a network.
#pragma once
#include "localserver/game_server.h"

namespace localserver {

void ServeSampleGame(GameServer& server);

}  // namespace localserver
