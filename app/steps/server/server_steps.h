// Script steps that make the embedded server misbehave. docs/scripts.md lists them.
#pragma once
#include "localserver/forward.h"

namespace app {

// The server that the steps control. Without one they fail.
void SetScriptedServer(localserver::GameServer* server);
localserver::GameServer& ScriptedServer();

}  // namespace app
