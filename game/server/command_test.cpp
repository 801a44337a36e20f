/*
 * Sends commands to a scripted local server and checks what their callers get back. Ask scripts
 * one reply, starts Listen as a coroutine and waits until Listen has written either the return
 * code or a dash. The second test sends a background request while Ask makes one of its own, then
 * checks that failed background requests still call back but show no box.
 */
#include "game/server/command.h"

#include "framework/net/background_requests.h"
#include "game/server/requests/hero_requests.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/responses/player_responses.h"
#include "game/server/server_api.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "runtime/object/object.h"

namespace game {
namespace {

using localserver::CommandResponse;

class CommandTest : public GameTest {
protected:
    // Returns the code that the caller received, or "-" if it was not called back.
    std::string Ask(CommandResponse reply) {
        server.OnCommand(int(MessageMode::U_LINK_ENABLE), [=](const std::string&) { return reply; });
        std::string result;
        // Listen writes through a pointer to this local, so Ask has to stay here until the result
        // is set.
        StartRoutine(this, "ask", IfRunning::Parallel, StopWhen::Destroyed, Listen(&result));
        Until([&] { return !result.empty(); });
        return result;
    }
    static Routine Listen(std::string* result) {
        ULinkEnable command;
        command.CardUid("a1");
        // A missing response becomes a dash, since Ask takes an empty string to mean that Listen
        // is still waiting.
        auto response = co_await ServerAPI::RequestLinkEnable.SendAsync(command);
        *result = response ? response->ReturnCode().Text() : "-";
    }
};

TEST_F(CommandTest, AskAlwaysResumesTheCaller) {
    log.ExpectError("Key for decrypt");
    log.ExpectError("StatusCode:500");
    Player(R"({"cards": {}, "record": {}, "items": {}})");
    EXPECT_EQ(Ask({}), "-") << "without a login the response cannot be decrypted";
    Login();
    EXPECT_EQ(Ask({}), "RETURN_SUCCESS");
    EXPECT_EQ(Ask({.returnCode = 401}), "-");
    server.web.Next("/game/", {.status = 500});
    EXPECT_EQ(Ask({}), "-");
}

TEST_F(CommandTest, ABackgroundRequestNeitherDisturbsThePlayerNorOverwritesTheirActions) {
    Player(R"({"cards": {}, "record": {}, "items": {}})");
    Login();
    int sent = 0, received = 0;
    // The handler captures this by reference, so changing the return code later changes what it
    // sends.
    CommandResponse reply;
    server.OnCommand(int(MessageMode::U_UPDATE_MAIL), [&](const std::string&) { return ++sent, reply; });
    auto refresh = [&] { InBackground([&] { ServerAPI::RequestUpdateMail({}, {this, [&](DUpdateMail&) { ++received; }}); }); };
    refresh();
    EXPECT_FALSE(UIRoot::Instance()->Connecting().GetObject().ActiveSelf());
    EXPECT_EQ(Ask({}), "RETURN_SUCCESS");
    // The caller hears back once although the request goes out at least twice, so the outdated
    // response is dropped without a callback.
    Until([&] { return received == 1; });
    EXPECT_GE(sent, 2) << "a response that may predate the player's action is requested again";

    reply.returnCode = 1999;
    refresh();
    Until([&] { return received == 2; });
    server.web.Next("/game/", {.status = 500});
    refresh();
    Until([&] { return received == 3; });
    server.web.Next("/game/", {.body = "<html>"});
    refresh();
    Until([&] { return received == 4; });
    EXPECT_EQ(TopBox(), "");
}

}  // namespace
}  // namespace game
