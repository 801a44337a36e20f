// Script steps that control the embedded server: refuse, respond, delay, silence and network (docs/scripts.md).
#pragma once

namespace localserver {
class GameServer;
}

namespace app {

// The server that the steps control. Without one they fail.
void SetScriptedServer(localserver::GameServer* server);
localserver::GameServer& ScriptedServer();

}  // namespace app
