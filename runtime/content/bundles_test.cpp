#include "runtime/content/bundles.h"

#include "localserver/local_server.h"
#include "runtime/base/log.h"
#include "runtime/content/load.h"
#include "runtime/content/record.h"
#include "runtime/content/template.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/texture.h"
#include "runtime/files/archive.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/label.h"

#include <gtest/gtest.h>
#include <filesystem>

namespace rt {
namespace {

using Text = TextAsset;

class BundlesTest : public testing::Test {
protected:
    void SetUp() override {
        Start();
        WriteFile(published + "/voice_jp/hello.txt", "konnichiwa");
        Publish("new");
        server.ServeFiles("/android/", published);
    }

    // Simulates a restart: the downloaded files are kept.
    void Start() {
        ClearAll();
        SetTestContent({{"texts/old.txt", "shipped"}, {"texts/own.txt", "shipped"}});
        Bundles::SetBase(server.Address() + "android");
    }
    void Publish(const std::string& text) {
        WriteArchive(published + "/preload/texts.zip", "", ArchiveCipher::None, {{"texts/old.txt", text}, {"more.txt", "more"}});
        std::filesystem::remove(published + "/index.json");
        WriteFile(published + "/index.json", MakeBundleIndex(published));
    }
    template <class Step> static bool Wait(const Step& step) {
        while (!step->done) StepFrame();
        return !step->failed;
    }
    static bool Update() {
        auto check = Bundles::Check();
        Wait(check);
        if (!check->catalogs.empty()) Bundles::Update();
        return !check->catalogs.empty();
    }
    static std::string Get(const std::string& address) {
        Load<Text> load(address);
        while (!load.Done()) StepFrame();
        return load.Result() ? load.Result()->text : load.Status() == LoadStatus::Failed ? "failed" : "none";
    }

    localserver::LocalServer server;
    std::string published = DataFolder() + "/published";
};

TEST_F(BundlesTest, DownloadMissingBundlesOnce) {
    EXPECT_EQ(Get("old"), "shipped");
    EXPECT_EQ(Bundles::MissingBytes({"preload"}), 0);
    EXPECT_TRUE(Update());
    EXPECT_EQ(Bundles::MissingBytes({"voice_jp"}), 10);
    EXPECT_GT(Bundles::MissingBytes({"voice_jp", "preload"}), 100);
    auto download = Bundles::Download({"preload", "voice_jp"});
    EXPECT_FALSE(download->done);
    EXPECT_TRUE(Wait(download));
    EXPECT_EQ(download->fraction, 1);

    for (bool again : {false, true}) {
        EXPECT_EQ(Get("old"), "new") << again;
        EXPECT_EQ(Get("own"), "shipped");
        EXPECT_EQ(Get("hello"), "konnichiwa");
        LoadList<Text> list({"preload"});
        while (!list.Done()) StepFrame();
        EXPECT_EQ(list.Result().size(), 2u);
        EXPECT_EQ(Bundles::MissingBytes({"preload", "voice_jp"}), 0);
        EXPECT_TRUE(Bundles::Download({"preload", "voice_jp"})->done);
        Start();
    }

    Publish("newer");
    EXPECT_TRUE(Update());
    EXPECT_FALSE(Update());
    EXPECT_EQ(Bundles::MissingBytes({"voice_jp"}), 0);
    server.TakeRequests();
    EXPECT_EQ(Get("old"), "shipped");  // the shipped file is used until the download completes
    Wait(Bundles::Download({"preload", "voice_jp"}));
    EXPECT_EQ(server.TakeRequests().size(), 1u);
    EXPECT_EQ(Get("old"), "newer");

    EXPECT_TRUE(Bundles::Clear());
    EXPECT_EQ(Get("hello"), "none");
    EXPECT_TRUE(Update());
}

TEST_F(BundlesTest, FilesThatAreDamagedLaterAreDownloadedAgain) {
    Update();
    Wait(Bundles::Download({"preload"}));
    std::string folder;
    for (auto& entry : std::filesystem::directory_iterator(DataFolder() + "/bundles"))
        if (entry.is_directory()) folder = entry.path();
    for (auto* damage : {"ne", "wen", ""}) {
        SCOPED_TRACE(damage);
        Start();
        LogWatch log;
        for (auto* file : {"/texts/old.txt", "/more.txt"}) WriteFile(folder + file, damage);
        EXPECT_EQ(Get("old"), "shipped");  // until the download is complete
        EXPECT_EQ(Get("more"), "more");
        EXPECT_EQ(Get("old"), "new");
    }
    Start();
    Bundles::SetBase("http://127.0.0.1:1/android");
    LogWatch log;
    WriteFile(folder + "/texts/old.txt", "ne");
    EXPECT_EQ(Get("old"), "shipped");
    EXPECT_EQ(Get("more"), "more");
}

TEST_F(BundlesTest, ADownloadThatWasPublishedDamagedLeavesTheShippedFile) {
    SetTestContent({{"own.json", R"({"bundles": [{"file": "shipped"}]})"}});
    WriteFile(published + "/preload/own.json", R"({"bundles": [)");
    Publish("new");
    Update();
    EXPECT_TRUE(Wait(Bundles::Download({"preload"})));
    LogWatch log;
    Load<Record<BundleIndex>> load("own");
    while (!load.Done()) StepFrame();
    EXPECT_EQ(load.Result()->value.bundles.at(0).file, "shipped");
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST_F(BundlesTest, DownloadsCannotReplaceBuiltInResources) {
    WriteFile(published + "/DefaultRes/server.txt", "evil");
    WriteArchive(published + "/preload/more.zip", "", ArchiveCipher::None, {{"DefaultRes/server.txt", "evil"}});
    Publish("new");
    Update();
    EXPECT_EQ(Get("DefaultRes/server"), "none");
    EXPECT_TRUE(Wait(Bundles::Download({"preload", "DefaultRes"})));
    EXPECT_EQ(Get("DefaultRes/server"), "none");
}

TEST_F(BundlesTest, PartialDownloadsAreNeverUsed) {
    using localserver::Reply;
    EXPECT_TRUE(Update());
    struct {
        Reply reply;
        const char* reason;
    } cases[] = {{{.status = 404}, "status 404"},
                 {{.body = "konnichi"}, "it has the wrong size"},
                 {{.body = "sayounara!"}, "it has the wrong digest"}};
    for (auto& c : cases) {
        LogWatch log;
        server.Next("/android/voice_jp/hello.txt", c.reply);
        EXPECT_FALSE(Wait(Bundles::Download({"voice_jp"})));
        EXPECT_TRUE(log.Has(std::string("bundle voice_jp/hello.txt: ") + c.reason));
        EXPECT_EQ(std::distance(std::filesystem::directory_iterator(DataFolder() + "/bundles"), {}), 1);  // the index
    }
    EXPECT_TRUE(Wait(Bundles::Download({"voice_jp"})));
}

TEST_F(BundlesTest, LoadsDownloadBundlesOnDemand) {
    Update();
    EXPECT_TRUE(ContentExists("hello"));
    EXPECT_EQ(Get("more"), "more");
    EXPECT_EQ(Bundles::MissingBytes({"preload"}), 0);

    LogWatch log;
    server.Next("/android/voice_jp/hello.txt", {.status = 404});
    Load<Text> slow("hello"), behind("own");
    StepFrame();
    EXPECT_TRUE(behind.Done());
    while (!slow.Done()) StepFrame();
    EXPECT_EQ(slow.Status(), LoadStatus::Failed);
    EXPECT_EQ(Get("hello"), "konnichiwa");
}

TEST_F(BundlesTest, AReplacedFileIsDownloadedForItsNextUse) {
    WriteFile(published + "/late/own.txt", "downloaded");
    Publish("new");
    Update();
    LogWatch log;
    Bundles::SetBase("");  // as during the next start-up
    EXPECT_EQ(Get("own"), "shipped");
    WriteFile(published + "/late/own.txt", "replaced");
    Publish("new");
    Bundles::SetBase(server.Address() + "android");
    Update();
    for (int i = 0; i < 10; ++i) StepFrame();
    EXPECT_GT(Bundles::MissingBytes({"late"}), 0) << "the player has not agreed to the start-up's download yet";
    Wait(Bundles::Download({"preload"}));
    while (Bundles::MissingBytes({"late"}) > 0) StepFrame();
    EXPECT_EQ(log.Count(LogLevel::Error), 0);
    EXPECT_EQ(Get("own"), "replaced");
}

TEST_F(BundlesTest, WhatTheStartUpShowsIsReplacedAtTheNextStart) {
    for (std::string shown = "shipped"; auto* next : {"first", "second"}) {
        Load<Text> title("own");
        while (!title.Done()) StepFrame();
        EXPECT_EQ(title.Result()->text, shown);
        WriteFile(published + "/late/own.txt", next);
        Publish("new");
        Update();
        Wait(Bundles::Download({"preload"}));
        while (Bundles::MissingBytes({"late"}) > 0) StepFrame();
        shown = next;
        Start();
    }
    EXPECT_EQ(Get("own"), "second");
}

TEST_F(BundlesTest, AFileExistsUnderEveryPublishedName) {
    for (auto* name : {"one", "two"}) WriteFile(published + "/preload/" + name + ".txt", "equal");
    Publish("new");
    Update();
    server.TakeRequests();
    Wait(Bundles::Download({"preload"}));
    EXPECT_EQ(server.TakeRequests().size(), 2u);  // with the archive
    EXPECT_EQ(Get("one") + Get("two"), "equalequal");

    std::filesystem::rename(published + "/preload/one.txt", published + "/preload/three.json");
    Publish("new");
    Update();
    EXPECT_EQ(Bundles::MissingBytes({"preload"}), 0);
    EXPECT_EQ(Get("one") + Get("three"), "noneequal");
}

TEST_F(BundlesTest, APlainImageIsUsedWithItsSettings) {
    WriteFile(published + "/late/head.png", WritePng(Texture(1, 1, {1, 2, 3, 4})));
    WriteFile(published + "/late/head.png.json", R"({"sprites": [{"name": "smile"}]})");
    Publish("new");
    Update();
    auto hasSprite = [] {
        Load<SpriteAtlas> load("head");
        while (!load.Done()) StepFrame();
        return load.Result()->Get("smile") != nullptr;
    };
    EXPECT_TRUE(hasSprite());
    for (auto& entry : std::filesystem::recursive_directory_iterator(DataFolder() + "/bundles"))
        if (entry.path().filename() == "head.png.json") WriteFile(entry.path(), "{}");
    Start();
    LogWatch log;
    EXPECT_TRUE(hasSprite());
    EXPECT_TRUE(log.Has("head.png.json is damaged"));
}

TEST_F(BundlesTest, ALayoutDownloadsItsPartsFromOtherBundles) {
    WriteFile(published + "/screens/ui_news.xml", R"(<node><headline name="first"/></node>)");
    WriteFile(published + "/widgets/headline.xml", R"(<node><Label text="downloaded"/></node>)");
    Publish("new");
    Update();
    Load<Template> load("ui_news");
    while (!load.Done()) StepFrame();
    EXPECT_EQ(load.Result()->object->Find("first")->Get<Label>()->Text(), "downloaded");
}

TEST_F(BundlesTest, RefuseABadIndex) {
    std::string digest(64, 'a');
    for (auto& bundle : std::vector<std::string>{R"({"file": "../evil.txt", "sha256": ")" + digest + "\"}",
                                                 R"({"file": "a.txt", "sha256": "../../b"})", "7"}) {
        LogWatch log;
        WriteFile(published + "/index.json", R"({"bundles": [)" + bundle + "]}");
        EXPECT_TRUE(Update());
        EXPECT_EQ(log.Count(LogLevel::Error), 1) << bundle;
        EXPECT_EQ(Get("own"), "shipped");
    }
}

TEST_F(BundlesTest, EveryStepCompletesWithoutAServer) {
    Bundles::SetBase("");
    EXPECT_TRUE(Bundles::Check()->done);
    EXPECT_TRUE(Bundles::Download({"preload"})->done);
    EXPECT_TRUE(Bundles::Clear());
    Bundles::SetBase("http://127.0.0.1:1/android");
    LogWatch log;
    EXPECT_FALSE(Wait(Bundles::Check()));
    EXPECT_TRUE(log.Has("http://127.0.0.1:1/android/index.json"));
}

TEST_F(BundlesTest, TheIndexToolNamesADamagedArchive) {
    WriteFile(published + "/preload/.DS_Store", "hidden");
    EXPECT_EQ(MakeBundleIndex(published).find("DS_Store"), std::string::npos);
    WriteFile(published + "/preload/bad.zip", "PK");
    try {
        MakeBundleIndex(published);
        FAIL();
    } catch (const ArchiveError& e) { EXPECT_NE(std::string(e.what()).find("preload/bad.zip: "), std::string::npos); }
}

}  // namespace
}  // namespace rt
