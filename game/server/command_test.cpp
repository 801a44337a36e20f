#include "game/server/command.h"

#include "game/server/requests/hero_requests.h"
#include "game/server/responses/hero_responses.h"
#include "game/server/server_api.h"
#include "game/test_game.h"

namespace game {
namespace {

using localserver::CommandResponse;

class CommandTest : public GameTest {
protected:
    // Returns the code that the caller received, or "-" if it was not called back.
    std::string Ask(CommandResponse reply) {
        server.OnCommand(int(MessageMode::U_LINK_ENABLE), [=](const std::string&) { return reply; });
        std::string result;
        StartRoutine(this, "ask", IfRunning::Parallel, StopWhen::Destroyed, Listen(&result));
        Until([&] { return !result.empty(); });
        return result;
    }
    static Routine Listen(std::string* result) {
        ULinkEnable command;
        command.CardUid("a1");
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
    EXPECT_EQ(Ask({.returnCode = 1205}), "-");
    EXPECT_EQ(Ask({.returnCode = 401}), "-");
    server.web.Next("/game/", {.status = 500});
    EXPECT_EQ(Ask({}), "-");
}

}  // namespace
}  // namespace game
