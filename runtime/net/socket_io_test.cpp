/*
 * Tests the client against a local server in the same process, driving both the frame loop and
 * real time through Until. Listener records what the client raises as "event json" strings, and
 * the fixture's callbacks decide which tokens are admitted and what is echoed. The cases cover
 * queued events, acknowledgements, reconnecting with a changed token, repeated refusals and
 * destruction from within a handler.
 */
#include "runtime/net/socket_io.h"

#include <gtest/gtest.h>

#include <chrono>
#include <mutex>
#include <thread>

#include "localserver/local_server.h"
#include "runtime/loop/main_loop.h"

namespace rt {
namespace {

using localserver::Emit;
using localserver::LocalServer;

// Steps 50 ms frames every millisecond to shorten the retry delays.
template <class F> bool Until(F condition, double seconds = 60) {
    // The limit is real time, because the server does not follow the frame clock.
    auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!condition() && std::chrono::steady_clock::now() < end) {
        StepFrame(0.05);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Evaluated again, since the condition may have become true in the last step.
    return condition();
}

struct Listener : Entity {
    explicit Listener(SocketIo& chat) {
        // The name is captured by value because the loop variable is gone when the handler runs.
        for (std::string event : {"connect", "connect_error", "getMsg", "echo"})
            chat.On(event, {this, [this, event](std::string_view json) { heard.push_back(event + " " + std::string(json)); }});
    }
    // Matches prefixes, so "connect" alone would also count "connect_error"; the tests ask for
    // "connect null".
    int Count(std::string_view start) {
        return int(std::ranges::count_if(heard, [&](auto& h) { return h.starts_with(start); }));
    }
    std::vector<std::string> heard;
};

class SocketIoTest : public testing::Test {
protected:
    void SetUp() override {
        auto admit = [this](const std::string& query) {
            std::lock_guard lock(mutex);
            queries.push_back(query);
            // The query arrives still escaped, so a plus sign in the token must appear as %2B.
            return query.ends_with("token=first") || query.ends_with("token=second%2B");
        };
        auto echo = [](const Emit& emit, const std::string& event, const std::string& arguments) {
            // Only "say" is echoed. The returned text answers events that asked for an
            // acknowledgement.
            if (event == "say") emit("echo", arguments);
            return arguments;
        };
        server.ServeChat({.admit = admit,
                          .connected = [](const Emit& emit) { emit("getMsg", R"({"text":"어서 오세요"})"); },
                          .received = echo,
                          .pingInterval = 0.02});
    }

    std::mutex mutex;
    std::vector<std::string> queries;
    // Declared last so that it is destroyed first, while the mutex and list used by its callback
    // still exist.
    LocalServer server;
};

TEST_F(SocketIoTest, ExchangesEventsAndReconnectsWithTheNewToken) {
    SocketIo chat(server.Address() + "socket.io/");
    Listener ear(chat);
    chat.SetQuery("token", "first");
    chat.Open();
    // Not connected yet, so this goes through the client's waiting list.
    chat.Emit("say", {R"("before the connection")"});
    // One each of connect, getMsg and echo; only the position of the first is checked.
    ASSERT_TRUE(Until([&] { return ear.heard.size() == 3; }));
    EXPECT_EQ(ear.heard[0], "connect null");
    EXPECT_EQ(ear.Count(R"(getMsg {"text":"어서 오세요"})"), 1);
    // The server passes the whole argument list on as a single argument, hence the brackets.
    EXPECT_EQ(ear.Count(R"(echo ["before the connection"])"), 1);

    std::string answer;
    chat.Emit("setChannel", {R"("한국")", "7"}, {&ear, [&](std::string_view json) { answer = json; }});
    ASSERT_TRUE(Until([&] { return !answer.empty(); }));
    EXPECT_EQ(answer, R"(["한국",7])");

    // One MiB exceeds the socket's 64 KiB read block, so the message has to be assembled from
    // several reads.
    std::string large = "\"" + std::string(1 << 20, 'm') + "\"";
    chat.Emit("say", {large});
    ASSERT_TRUE(Until([&] { return ear.Count("echo") == 2; }));
    // The 7 extra characters are "echo " (5) and the two brackets.
    EXPECT_EQ(ear.heard.back().size(), large.size() + 7);

    // Has no effect on the current connection; only the reconnect after DropChats uses it.
    chat.SetQuery("token", "second+");
    server.DropChats();
    ASSERT_TRUE(Until([&] { return ear.Count("connect null") == 2; }));
    std::lock_guard lock(mutex);
    // Exactly two entries also show that the reconnect succeeded at its first attempt.
    EXPECT_EQ(queries,
              (std::vector<std::string>{"EIO=4&transport=websocket&token=first", "EIO=4&transport=websocket&token=second%2B"}));
}

TEST_F(SocketIoTest, KeepsRetrying) {
    SocketIo refused(server.Address() + "socket.io/");
    Listener ear(refused);
    refused.SetQuery("token", "wrong");
    std::string answer;
    // Emitted before Open, so both the event and its acknowledgement handler must survive the
    // refusals.
    refused.Emit("setChannel", {"7"}, {&ear, [&](std::string_view json) { answer = json; }});
    refused.Open();
    EXPECT_TRUE(Until([&] { return ear.Count("connect_error") == 2; }));
    EXPECT_FALSE(refused.Connected());
    refused.SetQuery("token", "first");
    EXPECT_TRUE(Until([&] { return refused.Connected(); }));
    EXPECT_TRUE(Until([&] { return !answer.empty(); }));

    SocketIo nobody("http://127.0.0.1:1/socket.io/");
    Listener other(nobody);
    nobody.Open();
    EXPECT_TRUE(Until([&] { return other.Count("connect_error") == 3; }));
    nobody.Close();
    // 0.2 seconds allow up to 200 steps, or 10 seconds of frame time, while the longest retry
    // delay with jitter is 6.25 seconds.
    EXPECT_FALSE(Until([&] { return other.Count("connect_error") > 3; }, 0.2));
}

TEST_F(SocketIoTest, MayBeDestroyedByItsOwnHandler) {
    auto chat = std::make_unique<SocketIo>(server.Address() + "socket.io/");
    Listener ear(*chat);
    // Added after Listener's own getMsg handler, which has therefore already recorded the event
    // when the client is destroyed.
    chat->On("getMsg", {&ear, [&](std::string_view) { chat.reset(); }});
    chat->SetQuery("token", "first");
    chat->Open();
    EXPECT_TRUE(Until([&] { return !chat; }));
    // Further frames must cope with the destroyed client, and nothing more may be heard than
    // connect and getMsg.
    StepFrames(0.1);
    EXPECT_EQ(ear.heard.size(), 2u);
}

}  // namespace
}  // namespace rt
