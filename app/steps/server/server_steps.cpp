/*
 * Turns script lines into misbehaviour of the embedded server. Most steps read a command from the
 * line and leave a handler with OnNextCommand, which runs when that command arrives, after the
 * step itself has returned. A handler either makes up a response or calls respond for the regular
 * one and then changes its timing or adds a fault. The network and download steps act on the
 * server's web side instead. They all reach the server through ScriptedServer, so
 * SetScriptedServer has to be called before a script uses them.
 */
#include "app/steps/server/server_steps.h"

#include "app/driver.h"
#include "game/server/command.h"
#include "localserver/game_server.h"
#include "localserver/json.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/files/files.h"

namespace app {
namespace {

using namespace rt;
using localserver::CommandResponse;
using localserver::GameServer;

// Held as a plain pointer and not deleted here, so whoever sets it must keep the server alive
// while steps can run.
GameServer* scripted = nullptr;

// A command's number, or its name in MessageMode.
int TakeCommand(std::string_view& line) {
    // The name is tried on a copy. If the word is no name, the line is still untouched and can be
    // read as a number.
    auto rest = line;
    auto* named = EnumerationOf<game::MessageMode>().Find(TakeWord(rest));
    if (!named) return TakeNumber<int>(line);
    line = rest;
    return int(named->value);
}

void Refuse(Driver&, std::string_view line) {
    // The declarators are evaluated from left to right, so the command is taken from the line
    // before the code.
    int command = TakeCommand(line), code = TakeNumber<int>(line);
    ScriptedServer().OnNextCommand(command, [=](auto&) { return CommandResponse{.returnCode = code}; });
}

void Respond(Driver&, std::string_view line) {
    int command = TakeCommand(line);
    auto params = localserver::Json::Read(line).Text();
    ScriptedServer().OnNextCommand(command, [=](auto&) { return CommandResponse{.params = params}; });
}

// Converts to whole milliseconds and cuts off the rest: 1.5 becomes 1500.
std::function<bool()> After(float seconds) { return localserver::AfterDelay(std::int64_t(seconds * 1000)); }

void Delay(Driver&, std::string_view line) {
    int command = TakeCommand(line);
    auto seconds = TakeNumber<float>(line);
    // The handler captures the seconds by value because it outlives this function. After is called
    // inside it, so the condition is created when the command is handled and not when the script
    // line runs.
    ScriptedServer().OnNextCommand(command, [=](auto& respond) {
        CommandResponse response = respond();
        response.when = After(seconds);
        return response;
    });
}

void Silence(Driver&, std::string_view line) {
    // The condition for sending never becomes true, and respond is not called, so the regular
    // response isn't produced either.
    ScriptedServer().OnNextCommand(TakeCommand(line), [](auto&) { return CommandResponse{.when = [] { return false; }}; });
}

// The fault is a template argument, which gives each instance the plain signature that AddStep
// takes.
template <auto fault> void Spoil(Driver&, std::string_view line) {
    ScriptedServer().OnNextCommand(TakeCommand(line), [](auto& respond) {
        CommandResponse response = respond();
        response.fault = fault;
        return response;
    });
}

void Network(Driver&, std::string_view state) {
    if (state != "on" && state != "off") throw DriverError("on or off was expected");
    // Off loses the network after 0, on passes -1.
    ScriptedServer().web.LoseNetworkAfter(state == "on" ? -1 : 0);
}

void Download(Driver&, std::string_view line) {
    using localserver::Reply;
    std::string path(TakeWord(line));
    auto fault = TakeWord(line);
    auto& web = ScriptedServer().web;
    if (fault == "missing") {
        web.Route("/files/" + path, Reply{.status = 404});
    } else if (fault == "broken") {
        web.Route("/files/" + path, Reply{.body = "neither an image nor a video"});
    } else if (fault == "slow") {
        // A file that can't be read is served slowly as an empty body; the step does not fail.
        auto file = ReadFile(localserver::ContentPath("served/" + path)).value_or("");
        web.Route("/files/" + path,
                  [file, seconds = TakeNumber<float>(line)](auto&) { return Reply{.body = file, .when = After(seconds)}; });
    } else {
        throw DriverError("missing, broken or slow was expected");
    }
}

[[maybe_unused]] const bool serverStepsAdded = Driver::AddStep("refuse", Refuse) && Driver::AddStep("respond", Respond) &&
                                               Driver::AddStep("delay", Delay) && Driver::AddStep("silence", Silence) &&
                                               Driver::AddStep("cut", Spoil<localserver::Reply::CutBody>) &&
                                               Driver::AddStep("drop", Spoil<localserver::Reply::HangUp>) &&
                                               Driver::AddStep("network", Network) && Driver::AddStep("download", Download);

}  // namespace

void SetScriptedServer(GameServer* server) { scripted = server; }

GameServer& ScriptedServer() {
    // Steps get a reference and need no null check, because a missing server ends the step here.
    if (!scripted) throw DriverError("this step needs the embedded server");
    return *scripted;
}

}  // namespace app
