/*
 * Runs the download coroutines against a local server with scripted replies and checks three
 * things: what the callback receives, what lands in the downloads directory and how many requests
 * reached the server. The fixture drives each coroutine by stepping frames, so a test reads as a
 * series of plain calls. Request counts tell a cache hit from a fresh download that returns the
 * same content.
 */
#include "framework/net/web_request_utils.h"

#include <gtest/gtest.h>

#include "framework/net/io_utils.h"
#include "localserver/local_server.h"
#include "runtime/base/log.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace Norvane {
namespace {

using namespace rt;
using localserver::Reply;

// Deriving from Entity lets the fixture own the callbacks it passes, through Self().
class WebRequests : public testing::Test, public Entity {
protected:
    // Gives bundled files a folder of their own, apart from the downloads, so a test can place
    // either kind.
    void SetUp() override { SetStreamingFolder(DataFolder() + "/came along"); }

    // Returns only when the routine has ended, so results captured by reference can be read right
    // after the call.
    void Run(Routine routine) {
        auto handle = StartRoutine(nullptr, "fetch", IfRunning::Parallel, std::move(routine));
        while (handle.Alive()) StepFrame();
    }
    // On failure the path is appended to "none", so a result of exactly "none" shows that the path
    // was empty too.
    std::string GetFile(const std::string& url) {
        std::string result;
        auto onDownloaded = [&](bool there, const std::string& path) { result = there ? ReadFile(path).value() : "none" + path; };
        Run(WebRequestUtils::GetFile(url, {}, {Self(), onDownloaded}));
        return result;
    }
    Entity* Self() { return this; }
    std::string Url(std::string path) { return server.Address() + path; }

    LogWatch log;
    localserver::LocalServer server;
};

// The server error and the cut body must leave nothing in the cache, so the third call still
// downloads. The fourth is served from disk, which makes three requests for four calls.
TEST_F(WebRequests, FetchesAFileOnce) {
    server.Next("/videos/7/intro.mp4", {.status = 500});
    server.Next("/videos/7/intro.mp4", {.body = "half of this", .fault = Reply::CutBody});
    server.Next("/videos/7/intro.mp4", {.body = "film"});
    auto url = Url("videos/7/intro.mp4?time=3");
    EXPECT_EQ(GetFile(url), "none");
    EXPECT_EQ(GetFile(url), "none");
    EXPECT_EQ(GetFile(url), "film");
    EXPECT_EQ(GetFile(url), "film");
    EXPECT_EQ(server.TakeRequests().size(), 3u);
    // The cache name is the last two segments, 7/intro.mp4, without the query.
    EXPECT_EQ(IOUtils::LoadFile("downloads/7/intro.mp4"), "film");
    // A bundled file wins even though a download of the same name is already cached.
    IOUtils::SaveFile("came along", "7/intro.mp4", true);
    EXPECT_EQ(GetFile(url), "came along");

    server.Next("/table/7/patch.zip", {.body = "zip"});
    std::string result;
    float progress = 0;
    WebRequestUtils::FileHandler finish(Self(), [&](bool, const std::string& path) { result = path; });
    Run(WebRequestUtils::GetTable(Url("table/7/patch.zip"), {Self(), [&](float p) { progress = p; }}, finish));
    // Three segments are kept here, so table/7/patch.zip does not collide with another file cached
    // as 7/patch.zip.
    EXPECT_EQ(result, DataFolder() + "/downloads/table/7/patch.zip");
}

TEST_F(WebRequests, ConcurrentRequestsShareOneDownload) {
    // The delay keeps the first download in flight while the second request for the same URL
    // starts.
    server.Next("/videos/7/intro.mp4", {.body = "film", .delay = 0.05});
    int there = 0;
    WebRequestUtils::FileHandler finish(Self(), [&](bool found, const std::string&) { there += found; });
    auto first =
        StartRoutine(nullptr, "first", IfRunning::Parallel, WebRequestUtils::GetFile(Url("videos/7/intro.mp4"), {}, finish));
    Run(WebRequestUtils::GetFile(Url("videos/7/intro.mp4"), {}, finish));
    while (first.Alive()) StepFrame();
    EXPECT_EQ(there, 2);
    EXPECT_EQ(server.TakeRequests().size(), 1u);
}

TEST_F(WebRequests, RejectsUnsafeUrls) {
    server.Route("/", {.body = "evil"});
    for (auto& url : {Url("a/..%2f..%2fevil"), Url("%2e%2e/x"), Url("a/"), Url(""), std::string("file:///etc/hostname"),
                      std::string("no address"), std::string("ftp://127.0.0.1/a/b")})
        EXPECT_EQ(GetFile(url), "none") << url;
    // Refusal has to come before any traffic: the route could answer, yet no request arrives.
    EXPECT_TRUE(server.TakeRequests().empty());
}

TEST_F(WebRequests, CannotReachSaveFiles) {
    IOUtils::SaveFile("saved", "preferences.json");
    // A valid image is served, so the download is not turned down merely for its content.
    server.Route("/", {.body = WritePng(Texture(1, 1))});
    Run(WebRequestUtils::GetTexture(Url("preferences.json"), {}, {}));
    EXPECT_NE(GetFile(Url("preferences.json")), "saved");
    EXPECT_EQ(IOUtils::LoadFile("preferences.json"), "saved");
}

TEST_F(WebRequests, CachesOnlyValidImages) {
    // The error page arrives as a successful reply, so only decoding it can reveal that it is no
    // image.
    server.Next("/banner/1.png", {.body = "an error page"});
    server.Next("/banner/1.png", {.body = WritePng(Texture(4, 2))});
    SpritePtr sprite;
    int calls = 0;
    Action<SpritePtr> finish(Self(), [&](SpritePtr s) {
        sprite = std::move(s);
        ++calls;
    });
    Run(WebRequestUtils::GetSprite(Url("banner/1.png"), {}, finish));
    EXPECT_FALSE(sprite);
    EXPECT_FALSE(IOUtils::FileExist("downloads/banner/1.png"));
    for (int i = 0; i < 2; ++i) {
        Run(WebRequestUtils::GetSprite(Url("banner/1.png"), {}, finish));
        ASSERT_TRUE(sprite);
        EXPECT_EQ(sprite->size, Vector2(4, 2));
    }
    EXPECT_EQ(calls, 3);
    // Three calls but two requests: the failed image was fetched again, and the last sprite came
    // from the cache.
    EXPECT_EQ(server.TakeRequests().size(), 2u);
}

TEST_F(WebRequests, ReadsBundledText) {
    // The three leading bytes are the UTF-8 byte-order mark, which must not show up in the text.
    // The second file does not exist and yields an empty optional.
    IOUtils::SaveFile("\xEF\xBB\xBFhello", "subtitles/1.srt", true);
    std::vector<std::string> result;
    WebRequestUtils::DataHandler finish(Self(),
                                        [&](const std::optional<std::string>& text) { result.push_back(text.value_or("none")); });
    Run(WebRequestUtils::GetStreamingAssetText("subtitles/1.srt", finish));
    Run(WebRequestUtils::GetStreamingAssetText("subtitles/2.srt", finish));
    EXPECT_EQ(result, (std::vector<std::string>{"hello", "none"}));
}

}  // namespace
}  // namespace Norvane
