/*
 * Tests the HTTP and Socket.IO code against programs written in Python, so that a misreading of a
 * protocol shared by this client and the local test server does not go unnoticed. The suite
 * creates a certificate and starts one server that offers a plain and a secure address. The last
 * test reverses the roles and lets a Python client talk to LocalServer.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "localserver/local_server.h"
#include "runtime/loop/main_loop.h"
#include "runtime/net/http.h"
#include "runtime/net/network.h"
#include "runtime/net/socket_io.h"
#include "runtime/net/test_peer.h"

namespace rt {
namespace {

namespace fs = std::filesystem;

// Retry delays run at ten times real speed; pings use real time.
template <class F> bool WaitForPeer(F condition) {
    // Each round advances the clock by 10 ms but sleeps only 1 ms, hence the tenfold speed. 60,000
    // rounds give up after at least a minute of real time.
    for (int i = 0; i < 60'000 && !condition(); ++i) {
        StepFrame(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
}

// Unlike an unlimited wait, this returns status -1 if the peer never answers, and destroying the
// exchange aborts the transfer.
HttpResponse FetchFromPeer(HttpRequest request) {
    HttpExchange exchange(std::move(request));
    WaitForPeer([&] { return exchange.Done(); });
    return exchange.Response();
}

class Peers : public testing::Test {
protected:
    // The certificate has to exist before the server starts, as its path is passed on the command
    // line. The server then prints its process id, plain address and secure address, which must be
    // read in this order.
    static void SetUpTestSuite() {
        fs::create_directories(folder);
        auto key = folder / "key.pem";
        Peer("openssl req -x509 -newkey rsa:2048 -nodes -keyout " + key.string() + " -out " + certificate +
             " -days 2 -subj /CN=localhost -addext subjectAltName=DNS:localhost 2>&1")
            .Rest();
        server = new Peer(python + "server.py " + certificate + " " + key.string());
        process = server->Word();
        plain = server->Word();
        secure = server->Word();
    }
    static void TearDownTestSuite() {
        // The id is empty if the server did not start, and stoi would throw on that.
        if (!process.empty()) kill(std::stoi(process), SIGTERM);
        delete server;
        fs::remove_all(folder);
    }
    // A failed assertion here skips the test body, so a missing server is reported as such and not
    // as a series of timeouts.
    void SetUp() override { ASSERT_NE(secure, "") << "the server of other make has not started"; }

    // The process id keeps test runs at the same time out of each other's folder.
    static inline const fs::path folder = fs::temp_directory_path() / ("peers_test" + std::to_string(getpid()));
    static inline const std::string certificate = (folder / "certificate.pem").string();
    static inline Peer* server;
    static inline std::string process, plain, secure;
};

TEST_F(Peers, HttpServer) {
    auto form = FetchFromPeer({.url = plain + "/form", .method = "POST", .form = {{"params", "a+b/c=="}, {"name", "둘 &"}}});
    EXPECT_EQ(form.body, R"({"params": "a+b/c==", "name": "\ub458 &"})");
    EXPECT_EQ(FetchFromPeer({.url = plain + "/packed"}).body.size(), 30000u);
}

TEST_F(Peers, HttpChecksCertificates) {
    // These two must run before TrustCertificates, after which the same requests are expected to
    // succeed.
    EXPECT_EQ(FetchFromPeer({.url = secure + "/packed"}).status, -1);
    EXPECT_EQ(FetchFromPeer({.url = plain + "/moved"}).status, -1);
    TrustCertificates(certificate);
    EXPECT_EQ(FetchFromPeer({.url = secure + "/packed"}).status, 200);
    EXPECT_EQ(FetchFromPeer({.url = plain + "/moved"}).body.size(), 30000u);
    // The certificate is trusted by now but issued for localhost only, so reaching the same server
    // by its IP address must still fail.
    EXPECT_EQ(FetchFromPeer({.url = "https://127.0.0.1" + secure.substr(secure.rfind(':')) + "/packed"}).status,
              -1);  // host name mismatch
}

TEST_F(Peers, SocketIoServer) {
    struct : Entity {
    } owner;
    TrustCertificates(certificate);
    for (auto& address : {plain, secure}) {
        SocketIo chat(address + "/socket.io/");
        int connections = 0;
        std::string greeting, echo, answer;
        auto keep = [&](std::string& to) { return SocketIo::Handler(&owner, [&to](std::string_view json) { to = json; }); };
        chat.On("connect", {&owner, [&] { ++connections; }});
        chat.On("getMsg", keep(greeting));
        chat.On("echo", keep(echo));
        chat.SetQuery("token", "first");
        chat.Open();
        ASSERT_TRUE(WaitForPeer([&] { return !greeting.empty(); }));
        // Arguments are JSON texts, which is why the string carries its own quotes.
        chat.Emit("setChannel", {R"("한국")", "7"}, keep(answer));
        ASSERT_TRUE(WaitForPeer([&] { return !answer.empty(); }));
        EXPECT_EQ(answer, R"({"channel":"\ud55c\uad6d","number":7})");
        // At 1 MiB this exceeds the 65,535 bytes that a two-byte frame length can express.
        std::string large = "\"" + std::string(1 << 20, 'm') + "\"";
        chat.Emit("say", {large});
        ASSERT_TRUE(WaitForPeer([&] { return !echo.empty(); }));
        EXPECT_EQ(echo, large);

        // The waits test for a non-empty string, so an old answer would end the next one
        // immediately.
        answer.clear();
        chat.Emit("ping answered", {}, keep(answer));
        ASSERT_TRUE(WaitForPeer([&] { return !answer.empty(); }));
        EXPECT_EQ(connections, 1);
        // The connection is already open, so the new token can reach the server only with the
        // reconnect that "cut" provokes. The final query checks that it did.
        chat.SetQuery("token", "second");
        chat.Emit("cut", {});
        ASSERT_TRUE(WaitForPeer([&] { return connections == 2; }));
        answer.clear();
        chat.Emit("query", {}, keep(answer));
        ASSERT_TRUE(WaitForPeer([&] { return !answer.empty(); }));
        EXPECT_NE(answer.find("token=second"), answer.npos);
    }
}

TEST_F(Peers, SocketIoClient) {
    using localserver::Emit;
    localserver::LocalServer local;
    auto echo = [](const Emit& emit, const std::string& event, const std::string& arguments) {
        if (event == "say") emit("echo", arguments);
        return arguments;
    };
    // Admits only clients with the first token, greets each one and returns the arguments as the
    // answer, with an additional echo event for "say".
    local.ServeChat({.admit = [](const std::string& query) { return query.find("token=first") != query.npos; },
                     .connected = [](const Emit& emit) { emit("getMsg", R"({"text":"어서 오세요"})"); },
                     .received = echo,
                     .pingInterval = 0.3});
    auto address = local.Address();
    // Drops the trailing slash of the address.
    address.pop_back();
    // Error output is merged in, so a failing client shows its message in the comparison.
    EXPECT_EQ(Peer(python + "chat_client.py " + address + " 2>&1").Rest(), "fine\n");
}

}  // namespace
}  // namespace rt
