/*
 * Tests HttpExchange against a local server in the same process. Replies are scripted per path:
 * Route sets a lasting one, while Next sets one that is used once and comes first. Fetch then
 * steps frames until the exchange is done, and TakeRequests shows what the server has received.
 * The cases cover request encoding, failures, retries, downloads, concurrent requests and
 * coroutines.
 */
#include "runtime/net/http.h"

#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>

#include "localserver/local_server.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace rt {
namespace {

using localserver::LocalServer;
using localserver::Reply;
using localserver::Request;

// Returns a copy, because the response belongs to the exchange, which in Fetch is a temporary.
HttpResponse Finish(const HttpExchange& exchange) {
    while (!exchange.Done()) StepFrame();
    return exchange.Response();
}
HttpResponse Fetch(HttpRequest request) { return Finish(HttpExchange(std::move(request))); }

class Http : public testing::Test {
protected:
    std::string Url(const std::string& path = "") { return server->Address() + path; }

    // Each test gets its own server, so scripted replies do not leak into the next one. Some tests
    // reset it to simulate an outage.
    std::unique_ptr<LocalServer> server = std::make_unique<LocalServer>();
};

TEST_F(Http, SendsFormAndHeadersInOrder) {
    server->Route("/game", {.body = "ok"});
    HttpRequest request{.url = Url("game"), .method = "POST"};
    // ServerId checks that an empty value is still sent. The line break in Token must vanish,
    // leaving the single header "Token: aEvil: b".
    request.headers = {{"Accept", "*/*"}, {"Authorization", "bearer abc"}, {"ServerId", ""}, {"Token", "a\r\nEvil: b"}};
    request.form = {{"params", "a+b/c=="}, {"name", "둘 &"}};
    // Fetch takes a copy, so appending the form to the body does not alter the request that is
    // reused below.
    EXPECT_EQ(Fetch(request).body, "ok");
    auto seen = server->TakeRequests().at(0);
    EXPECT_EQ(seen.body, "params=a%2Bb%2Fc%3D%3D&name=%EB%91%98%20%26");
    EXPECT_EQ(seen.Form("name"), "둘 &");
    std::string names;
    for (auto& [name, value] : seen.headers) names += name + " ";
    // An injected header would show up in this list as Evil.
    EXPECT_EQ(names, "Host Accept-Encoding Accept Authorization ServerId Token Content-Length Content-Type ");

    request.form.clear();
    EXPECT_EQ(Fetch(request).status, 200);
    seen = server->TakeRequests().at(0);
    EXPECT_EQ(seen.Header("Content-Type"), "");
    // An empty POST has to announce a length of zero rather than read a body from somewhere else.
    EXPECT_EQ(seen.Header("Content-Length"), "0");

    request.headers = {{"Content-Type", "application/json"}};
    request.body = "{}";
    EXPECT_EQ(Fetch(request).status, 200);
    seen = server->TakeRequests().at(0);
    EXPECT_EQ(seen.Header("Content-Type"), "application/json");
    EXPECT_EQ(seen.body, "{}");
}

TEST_F(Http, SupportsEveryMethod) {
    server->Route("/", {.body = "body"});
    // MERGE stands for methods without special treatment; HEAD takes a separate path in SetMethod.
    for (std::string method : {"GET", "HEAD", "POST", "PUT", "DELETE", "PATCH", "MERGE"}) {
        EXPECT_EQ(Fetch({.url = Url(), .method = method}).status, 200) << method;
        EXPECT_EQ(server->TakeRequests().at(0).method, method);
    }
}

// A status from the server, even 500, is a response and leaves error empty. Without a complete
// response, status is -1 and error is set. The requests are POSTs, so the redirect is reported as
// 302 instead of being followed.
TEST_F(Http, ReportsFailures) {
    struct {
        std::string name;
        Reply reply;
        int status;
    } cases[] = {
        {"missing", {.body = "x", .status = 404}, 404},
        {"broken", {.status = 500}, 500},
        {"late", {.delay = 60}, -1},
        {"cut", {.body = "half of this", .fault = Reply::CutBody}, -1},
        {"garbage", {.fault = Reply::Garbage}, -1},
        {"hangup", {.fault = Reply::HangUp}, -1},
        {"elsewhere", {.status = 302, .headers = {{"Location", Url("plain")}}}, 302},
    };
    for (auto& c : cases) {
        server->Next("/" + c.name, c.reply);
        // Only the delayed reply gets a short timeout; the others must fail on their own and not
        // by running out of time.
        auto reply = Fetch({.url = Url(c.name), .method = "POST", .timeout = c.reply.delay ? 0.3 : 60});
        EXPECT_EQ(reply.status, c.status) << c.name;
        EXPECT_EQ(reply.error.empty(), c.status > 0) << c.name;
    }
    // Fetched with GET this time, the redirect is followed, but its target is plain http and only
    // https is accepted there.
    server->Next("/elsewhere", cases[6].reply);
    auto elsewhere = Url("elsewhere");
    for (std::string url :
         {"http://127.0.0.1:1/", "http://example.com/", "http://127.0.0.1.example.com/", "http://127.0.0.1@example.com/",
          "ftp://127.0.0.1/", "file:///etc/hostname", "no address", "", elsewhere.c_str()}) {
        auto reply = Fetch({.url = url});
        EXPECT_EQ(reply.status, -1) << url;
        EXPECT_NE(reply.error, "") << url;
    }
}

// The server reads a command on a keep-alive connection, executes it and closes before responding.
TEST_F(Http, NeverSendsACommandTwice) {
    // The first command succeeds and leaves a connection open for reuse; each one after it is cut
    // off.
    server->Next("/game", {.body = "done"});
    server->Route("/game", {.fault = Reply::HangUp});
    HttpRequest command{.url = Url("game"), .method = "POST", .form = {{"params", "buy"}}, .retries = 3};
    EXPECT_EQ(Fetch(command).status, 200);
    EXPECT_EQ(Fetch(command).status, -1);
    // One request per Fetch: neither libcurl's resend nor the three permitted retries have
    // repeated the second command.
    EXPECT_EQ(server->TakeRequests().size(), 2u);
}

TEST_F(Http, RetriesUpToTheLimit) {
    // With one retry there are two attempts, which use up both hang-ups. The second Fetch meets a
    // single one and succeeds on its retry.
    for (int i = 0; i < 2; ++i) server->Next("/list", {.fault = Reply::HangUp});
    server->Route("/list", {.body = "ok"});
    EXPECT_EQ(Fetch({.url = Url("list"), .retries = 1}).status, -1);
    server->Next("/list", {.fault = Reply::HangUp});
    EXPECT_EQ(Fetch({.url = Url("list"), .retries = 1}).body, "ok");
    // A command is retried too, as long as it was never sent.
    auto address = Url("game");
    // With no server listening, connecting fails before BeforeSending is called, so the POST still
    // counts as unsent and may be retried.
    server.reset();
    HttpExchange command({.url = address, .method = "POST", .retries = 100});
    for (int i = 0; i < 100; ++i) StepFrame();
    server = std::make_unique<LocalServer>(std::stoi(address.substr(17)));
    server->Route("/game", {.body = "done"});
    EXPECT_EQ(Finish(command).body, "done");
    EXPECT_EQ(server->TakeRequests().size(), 1u);
}

// Restarting the server on the same port leaves a dead connection in the client's pool. The next
// POST has no retries, so it must notice this before sending.
TEST_F(Http, DetectsAClosedKeepAliveConnection) {
    auto address = Url();
    for (int i = 0; i < 3; ++i) {
        server->Route("/", {.body = "ok"});
        EXPECT_EQ(Fetch({.url = address, .method = "POST"}).body, "ok");
        server.reset();
        server = std::make_unique<LocalServer>(std::stoi(address.substr(17)));
    }
}

TEST_F(Http, DownloadsToAFile) {
    const std::filesystem::path folder = DataFolder() + "/table/7";
    const auto target = (folder / "patch.zip").string();
    std::string content(3 << 20, 'z');
    server->Route("/good", {.body = content});
    server->Route("/slow", {.body = content, .spread = 10});
    server->Route("/cut", {.body = content, .fault = Reply::CutBody});
    server->Route("/missing", {.body = "an error page", .status = 404});
    server->Route("/still", {.body = content, .delay = 60});
    server->Route("/empty", Reply{});

    struct {
        std::string name;
        int status;
    } failures[] = {{"cut", -1}, {"missing", 404}, {"still", -1}};
    for (auto& c : failures) {
        EXPECT_EQ(Fetch({.url = Url(c.name), .file = target, .timeout = c.name == "still" ? 1. : 60}).status, c.status) << c.name;
        // Neither the target nor the ".part" file may be left behind.
        EXPECT_FALSE(std::filesystem::exists(target));
        EXPECT_TRUE(!std::filesystem::exists(folder) || std::filesystem::is_empty(folder)) << c.name;
    }
    {
        HttpExchange stopped({.url = Url("slow"), .file = target});
        float last = 0;
        // Waits until progress has grown twice, which proves that data has arrived and the part
        // file is open and locked.
        for (int steps = 0; steps < 2 && !stopped.Done(); last = stopped.Progress()) {
            StepFrame();
            EXPECT_GE(stopped.Progress(), last);
            steps += stopped.Progress() > last;
        }
        EXPECT_LT(last, 1);
        EXPECT_EQ(Fetch({.url = Url("good"), .file = target}).status, -1);  // another transfer holds the file
    }
    // Leaving the block destroyed the unfinished exchange, which removes its part file.
    EXPECT_TRUE(std::filesystem::is_empty(folder));

    // One byte below the content's size, so the write that receives the last byte fails.
    EXPECT_EQ(Fetch({.url = Url("good"), .file = target, .largestFile = std::int64_t(content.size()) - 1}).status, -1);
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    EXPECT_EQ(Fetch({.url = Url("good"), .file = target}).status, 200);
    EXPECT_EQ(ReadFile(target), content);

    // An empty body causes no Write call, so Keep has to create the file itself. It also replaces
    // the content of the previous download.
    EXPECT_EQ(Fetch({.url = Url("empty"), .file = target}).status, 200);
    EXPECT_EQ(ReadFile(target), "");
    // The folder cannot be created, and with an empty body this comes to light only in Keep.
    EXPECT_EQ(Fetch({.url = Url("empty"), .file = "/proc/no/such/place"}).status, -1);
}

// The requests run concurrently and may complete in any order.
TEST_F(Http, SendsManyInOneFrame) {
    // Echoes the number, so a response delivered to the wrong exchange would be noticed.
    server->Route("/", [](const Request& r) { return Reply{.body = r.Form("n")}; });
    std::vector<std::unique_ptr<HttpExchange>> all;
    for (int i = 0; i < 20; ++i)
        all.push_back(
            std::make_unique<HttpExchange>(HttpRequest{.url = Url(), .method = "POST", .form = {{"n", std::to_string(i)}}}));
    for (std::size_t i = 0; i < all.size(); ++i) EXPECT_EQ(Finish(*all[i]).body, std::to_string(i));
}

// Awaits a temporary and then a named exchange; the latter can still be read afterwards. The url
// is taken by value because the coroutine outlives the caller's temporary, while result must stay
// valid until it ends.
Routine Ask(std::string url, std::string* result) {
    auto reply = co_await HttpExchange({.url = url});
    *result += reply.body;
    HttpExchange second({.url = url});
    co_await second;
    *result += second.Response().body;
}

TEST_F(Http, CoroutinesAwaitTheResponse) {
    server->Route("/", {.body = "ok "});
    std::string result;
    auto handle = StartRoutine(nullptr, "ask", IfRunning::Parallel, Ask(Url(), &result));
    EXPECT_TRUE(handle.Alive());
    while (handle.Alive()) StepFrame();
    EXPECT_EQ(result, "ok ok ");
}

}  // namespace
}  // namespace rt
