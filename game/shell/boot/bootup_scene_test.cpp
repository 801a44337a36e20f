/*
 * Runs start-up against a local server with a sample game and checks where it ends: at the login
 * screen or at a message box. Start loads the scene afresh, and Outcome runs frames until one of
 * the two is reached. Several tests script a bad reply between two starts, then confirm the box
 * and expect the login. The log, the recorded requests and the data folder carry over from one
 * start to the next: Start clears the first two, and tests delete stored files themselves.
 */
#include "game/shell/boot/bootup_scene.h"

#include "framework/core/default_res_string.h"
#include "framework/ui/controls/norvane_toggle.h"
#include "framework/ui/controls/norvane_toggle_group.h"
#include "game/player/records/server_general_data.h"
#include "game/server/game_server_settings.h"
#include "game/server/server_api.h"
#include "game/shell/boot/bootup_choose_voice.h"
#include "game/shell/boot/ui_maintenance.h"
#include "game/shell/bootup_scene_argument.h"
#include "game/shell/entry/ui_third_party_login.h"
#include "game/tables/table_settings.h"
#include "game/test_game.h"
#include "localserver/sample_game.h"
#include "localserver/sample_lookups.h"
#include "runtime/content/bundles.h"
#include "runtime/content/test_content.h"
#include "runtime/object/scene.h"

namespace game {
namespace {

using localserver::Reply;

constexpr const char *store = "/auth/api/store/", *servers = "/auth/api/servers/", *version = "/auth/api/version/";

class BootupTest : public GameTest {
protected:
    BootupTest() { localserver::ServeSampleGame(server, TableSettings::Load().archivePassword); }

    void Start() {
        // Without this, HasArrived would find the line of an earlier start.
        log.lines.clear();
        server.web.TakeRequests();
        Game::LoadScene(MakeShared<BootupSceneArgument>(false));
        Until([] { return !Game::IsLoadingScene(); });
    }
    // StartWaitLoginUI logs its name before it asks for the login screen, so the screen itself may
    // not be there yet.
    bool HasArrived() { return log.Has("StartWaitLoginUI"); }
    // Runs until the login screen or a message box appears; returns "login" or the box's text.
    std::string Outcome() {
        std::string said;
        Until([&] { return HasArrived() || !(said = TopBox()).empty(); });
        return HasArrived() ? "login" : said;
    }
    // Takes the requests away, so a call returns only those sent since the last call or Start.
    std::vector<std::string> RequestedPaths() {
        std::vector<std::string> paths;
        for (auto& request : server.web.TakeRequests()) paths.push_back(request.path);
        return paths;
    }
};

// Doubled braces are literal ones: 500 becomes {"returnCode":500}, with no data or message.
std::string Refusal(int code) { return Format(R"({{"returnCode":{0}}})", code); }

std::string Text(const std::string& id, const std::vector<FormatArg>& arguments = {}) {
    return DefaultResString::Get(id, SystemLanguage::Korean, arguments);
}

// Breaks one request per case and checks that the box names the cause and that one retry is
// enough. A code is judged by the step that gets it: 1010, VERSION_CORRECT, passes the store check
// but is a refusal for the server list, which accepts only RETURN_SUCCESS.
TEST_F(BootupTest, EveryFailureShowsABoxAndCanBeRetried) {
    log.ExpectError("Server Response Null");
    log.ExpectError("Http Finished StatusCode:50");
    log.ExpectError("RestSendApi");
    struct {
        const char *what, *path;
        Reply reply;
        std::string box;
    } cases[] = {
        {"no response", store, {.fault = Reply::Garbage}, Text("253", {-1})},
        {"an error", servers, {.status = 502}, Text("253", {502})},
        {"an error", version, {.status = 500}, Text("253", {500})},
        {"no JSON", version, {.body = "<html>"}, Text("252")},
        {"a refusal", store, {.body = Refusal(500)}, "(INTERNAL_SERVER_ERROR)"},
        {"a refusal", servers, {.body = Refusal(1010)}, "(VERSION_CORRECT)"},
        {"no servers", servers, {.body = R"({"returnCode":200,"returnData":{"list":[]}})"}, "(DATA_NOT_FOUND)"},
        {"maintenance", version, {.body = Refusal(503)}, "(SERVER_MAINTAIN)"},
        {"an old version", store, {.body = Refusal(1009)}, "(VERSION_INCONSISTENT)"},
        {"a lost network", "/cdn/api/checkTime", {.status = 504}, Text("253", {504})},
        {"a lost network", "/cdn/api/banner/", {.status = 504}, Text("253", {504})},
        {"a lost network", "/cdn/api/wordban", {.status = 504}, Text("253", {504})},
        {"a lost network", "/cdn/api/mall/", {.status = 504}, Text("253", {504})},
    };
    Start();
    ASSERT_EQ(Outcome(), "login");
    // A case gives only the start of a path and Next needs the whole one, so a good run collects
    // them. That run must have requested every path listed, as the search below relies on a match.
    auto all = RequestedPaths();
    for (auto& c : cases) {
        SCOPED_TRACE(std::string(c.what) + " " + c.path);
        // While cached records have not expired, banner, word ban and mall send no request, and
        // the scripted reply would not be used.
        DeleteTree(DataFolder() + "/" + ServerGeneralData::CACHE_FILE);
        server.web.Next(*std::ranges::find_if(all, [&](auto& path) { return path.starts_with(c.path); }), c.reply);
        Start();
        auto outcome = Outcome();
        EXPECT_NE(outcome.find(c.box), outcome.npos) << outcome;
        Confirm();
        EXPECT_EQ(Outcome(), "login");
    }
}

// The second failure arrives while the first box is still fading out.
TEST_F(BootupTest, AFailedRetryShowsAnotherBox) {
    log.ExpectError("Http Finished StatusCode:50");
    log.ExpectError("RestSendApi");
    Start();
    ASSERT_EQ(Outcome(), "login");
    auto path = RequestedPaths().front();
    // Queued for one path and used up in order, so the first request and two retries fail in
    // different ways; the third retry succeeds.
    for (auto& reply : {Reply{.status = 502}, Reply{.body = "<html>"}, Reply{.status = 503}}) server.web.Next(path, reply);
    Start();
    for (auto& box : {Text("253", {502}), Text("252"), Text("253", {503})}) {
        StepFrames(1);
        EXPECT_NE(TopBox().find(box), std::string::npos) << TopBox();
        Confirm();
    }
    StepFrames(1);
    EXPECT_EQ(Outcome(), "login");
}

// The notice is shown and no further request is sent.
TEST_F(BootupTest, MaintenanceStopsStartUp) {
    // The number counts the requests up to and including the refusal: the store check comes first,
    // so a refusal by the server list makes 2. It is compared after Confirm, which shows that
    // nothing was retried.
    for (auto [path, requests] : {std::pair(store, 1), std::pair(servers, 2)}) {
        // The + 1 drops the leading slash, as lookups are named without it.
        server.OnLookup(
            std::string(path + 1),
            {.params = "{}", .returnCode = 503, .message = R"({"url":"","data":{"body":[{"content":"until noon"}]}})"});
        Start();
        EXPECT_EQ(Outcome(), "until noon");
        Confirm();
        StepFrames(1);
        EXPECT_TRUE(World::Main().root.GetInChildren<UIMaintenance>()->GetObject().IsActive());
        EXPECT_EQ(RequestedPaths().size(), requests);
        localserver::ServeLookups(server, "t1");
    }
}

TEST_F(BootupTest, AnExpiredLoginStopsStartUp) {
    server.OnLookup("cdn/api/checkTime", {.params = "{}", .returnCode = 401});
    Start();
    EXPECT_EQ(Outcome(), Game::GetMessage("3668"));
    StepFrames(0.5);
    EXPECT_FALSE(HasArrived());
    // The time check is the first of the /cdn/api/ requests, so a count of 1 shows that banner,
    // word ban and mall were not asked for.
    EXPECT_EQ(std::ranges::count_if(RequestedPaths(), [](auto& path) { return path.starts_with("/cdn/api/"); }), 1);
}

TEST_F(BootupTest, ADamagedTableArchiveOffersARestart) {
    log.ExpectError("table_patch.zip");
    DeleteTree(DataFolder() + "/downloads/table");
    Start();
    ASSERT_EQ(Outcome(), "login");
    auto paths = RequestedPaths();
    auto archive = *std::ranges::find_if(paths, [](auto& path) { return path.ends_with("table_patch.zip"); });
    // The first run has stored the tables again; unless they are deleted, the archive is not
    // requested and the bad reply not used.
    DeleteTree(DataFolder() + "/downloads/table");
    server.web.Next(archive, {.body = "no archive"});
    Start();
    EXPECT_EQ(Outcome(), Text("TABLE_PATCH_ERR"));
    StepFrames(2);
    EXPECT_FALSE(HasArrived());
    log.lines.clear();
    Confirm();
    EXPECT_EQ(Outcome(), "login");
}

// The login screen's own repair button is then missing.
TEST_F(BootupTest, ADamagedLoginScreenCanBeRepaired) {
    log.AllowError("");
    for (auto* layout : {"entry/ui_login.xml", "entry/server_list.xml"}) {
        SCOPED_TRACE(layout);
        SetTestContent({{layout, "<node"}});
        AddTestContent("content");
        Start();
        Until([] { return TopBox().starts_with(Text("FILE_DAMAGED", {""})); });
        log.lines.clear();
        Confirm();
        // Waits for the restart's scene load as well, so that the next layout is not swapped in
        // during it.
        Until([&] { return log.Has("ClearCache is success") && !Game::IsLoadingScene(); });
    }
}

// Declining the download restarts the game, which prompts again.
TEST_F(BootupTest, PromptsBeforeDownloading) {
    auto folder = DataFolder() + "/published";
    // 3 << 20 bytes are 3145728, which the prompt shows as 3.00 MB. The index is built from the
    // folder, so the file has to be written first.
    WriteFile(folder + "/preload/story.txt", std::string(3 << 20, 's'));
    WriteFile(folder + "/index.json", MakeBundleIndex(folder));
    server.web.ServeFiles("/files/1.0.0.1/android/", folder);
    Start();
    EXPECT_NE(Outcome().find("(3.00 MB)"), std::string::npos);
    Cancel();
    EXPECT_NE(Outcome().find("(3.00 MB)"), std::string::npos);
    Confirm();
    EXPECT_EQ(Outcome(), "login");
    // The bundle is stored by now, so this start has nothing to ask.
    Start();
    EXPECT_EQ(Outcome(), "login");
}

TEST_F(BootupTest, AFirstStartCanLetThePlayerChooseTheVoices) {
    Start();
    auto& panel = *World::Main().root.GetInChildren<BootupChooseVoice>();
    auto& choices = *panel.GetObject().GetInChildren<NorvaneToggleGroup>();
    // The steps of StartBootup do not open the panel, so the test runs the routine itself.
    StartRoutine(&panel, "choice", IfRunning::Refuse, StopWhen::Destroyed, panel.PrepareChooseVoicePanel());
    StepFrames(0.1);
    ASSERT_EQ(choices.Count(), 4);
    EXPECT_EQ(choices.SelectCount(), 1);
    EXPECT_TRUE(choices[int(EVoiceLanguage::JP)].IsOn());
    choices.NotifyToggles(int(EVoiceLanguage::EN));
    panel.OnButtonConfirmClick();
    EXPECT_EQ(Game::Settings().VoiceLanguage(), EVoiceLanguage::EN);
    EXPECT_FALSE(panel.GetObject().IsActive());
}

// Covers two places where an exception can arise: a server callback, and then a routine of the
// start-up that follows the restart.
TEST_F(BootupTest, AnExceptionDuringStartUpOffersARestart) {
    auto fatal = Text("FATAL_ERROR");
    Start();
    ASSERT_EQ(Outcome(), "login");
    Until([] { return Top<UIThirdPartyLogin>(); });  // otherwise it can open above the box
    log.ExpectError("callback failed");
    ServerAPI::RequestCheckCdnTime([] { throw std::runtime_error("callback failed"); });
    Until([] { return !TopBox().empty(); });
    EXPECT_EQ(TopBox(), fatal);
    Confirm();
    log.lines.clear();
    Until([&] { return log.Has("WaitForAtlasCache"); });

    // The default volumes are read from the parameter table.
    GameSettings::ShouldSetDefault = true;
    // An empty table makes the read of the default volumes fail midway through start-up.
    GameTable::FillTable("Parameter", "[]");
    log.ExpectError("routine ");
    Until([&] { return log.Has("routine "); });  // the first box may still be closing
    EXPECT_EQ(Outcome(), fatal);
    StepFrames(1);
    EXPECT_FALSE(HasArrived());
}

}  // namespace
}  // namespace game
