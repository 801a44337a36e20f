#include "app/server_steps.h"

#include "app/driver.h"
#include "game/server/command.h"
#include "localserver/game_server.h"
#include "localserver/json.h"
#include "localserver/server_clock.h"

namespace app {
namespace {

using namespace rt;
using localserver::CommandResponse;
using localserver::GameServer;

GameServer* scripted = nullptr;

// A command's number, or its name in MessageMode.
int TakeCommand(std::string_view& line) {
    auto rest = line;
    auto* named = EnumerationOf<game::MessageMode>().Find(TakeWord(rest));
    if (!named) return TakeNumber<int>(line);
    line = rest;
    return int(named->value);
}

void Refuse(Driver&, std::string_view line) {
    int command = TakeCommand(line), code = TakeNumber<int>(line);
    ScriptedServer().OnNextCommand(command, [=](auto&) { return CommandResponse{.returnCode = code}; });
}

void Respond(Driver&, std::string_view line) {
    int command = TakeCommand(line);
    auto params = localserver::Json::Read(line).Text();
    ScriptedServer().OnNextCommand(command, [=](auto&) { return CommandResponse{.params = params}; });
}

void Delay(Driver&, std::string_view line) {
    int command = TakeCommand(line);
    auto delay = std::int64_t(TakeNumber<float>(line) * 1000);
    ScriptedServer().OnNextCommand(command, [=](auto& respond) {
        CommandResponse response = respond();
        response.when = [end = localserver::ServerMilliseconds() + delay] { return localserver::ServerMilliseconds() >= end; };
        return response;
    });
}

void Silence(Driver&, std::string_view line) {
    ScriptedServer().OnNextCommand(TakeCommand(line), [](auto&) { return CommandResponse{.when = [] { return false; }}; });
}

void Network(Driver&, std::string_view state) {
    if (state != "on" && state != "off") throw DriverError("on or off was expected");
    ScriptedServer().web.LoseNetworkAfter(state == "on" ? -1 : 0);
}

[[maybe_unused]] const bool serverStepsAdded = Driver::AddStep("refuse", Refuse) && Driver::AddStep("respond", Respond) &&
                                               Driver::AddStep("delay", Delay) && Driver::AddStep("silence", Silence) &&
                                               Driver::AddStep("network", Network);

}  // namespace

void SetScriptedServer(GameServer* server) { scripted = server; }

GameServer& ScriptedServer() {
    if (!scripted) throw DriverError("this step needs the embedded server");
    return *scripted;
}

}  // namespace app
