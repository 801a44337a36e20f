/*
 * Runs complete table loads against a local server and compares the callbacks they make, joined
 * into one string. A load is started as a routine and the main loop is stepped until it ends,
 * after which the string is handed out and cleared. The announced version decides which archive a
 * load asks for, and the download folder carries state from one load to the next within a case.
 * Many cases therefore depend on the order of their loads.
 */
#include <gtest/gtest.h>

#include "game/server/game_server_settings.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/social/emoji_table.h"
#include "game/tables/table_settings.h"
#include "localserver/table_archive.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

using localserver::TableArchive;

// It is an Entity because the callbacks given to the loader are bound to one.
class TableLoading : public testing::Test, public Entity {
protected:
    void SetUp() override {
        server.TakeOver();
        // A downloaded archive must hold a file for each table, so the tables that these cases
        // don't look at get an empty list.
        for (auto& name : ListFiles("content/tables"))
            if (name != "Emoji.json" && name != "Item.json") intact.files.push_back({name, "[]"});
    }

    static void Announce(const std::string& version) {
        auto client = MakeShared<DVersionInfo>();
        client->table_version = version;
        GameServerSettings::ClientVersion = client;
    }
    // Runs one load and returns its callbacks: "0.5025 1 complete".
    std::string Load(const TableArchive& archive, const std::string& password = TableSettings::Load().archivePassword) {
        version = ServeTables(server, archive, password);
        Announce(version);
        // Loading without arguments keeps the announced version, so it shows what a second start
        // with the same version does.
        return Load();
    }
    std::string Load() { return WaitFor(Start()); }
    // Emptying the string here keeps the callbacks of one load out of the next result.
    std::string WaitFor(RoutineHandle load) {
        while (load.Alive()) StepFrame();
        return std::exchange(callbacks, {});
    }
    // Loads a local archive.
    std::string LoadFrom(const std::string& path) {
        Entity* self = this;
        return WaitFor(
            StartRoutine(nullptr, "tool", IfRunning::Parallel,
                         GameTable::SetupAllTableData(path, {self, [this](float progress) { RecordProgress(progress); }},
                                                      {self, [this] { RecordCallback("error"); }})));
    }
    RoutineHandle Start() {
        Entity* self = this;
        // The outer routines may run side by side. Replacement happens to the inner "tables"
        // routine, for which each outer one waits.
        return StartRoutine(nullptr, "boot", IfRunning::Parallel,
                            GameTable::InitAllTableData({self, [this](float progress) { RecordProgress(progress); }},
                                                        {self, [this] { RecordCallback("complete"); }},
                                                        {self, [this] { RecordCallback("error"); }}));
    }
    // Download progress is unreliable for a tiny file, and most of the tables are the same.
    void RecordProgress(float progress) {
        // File i reports 0.5 + i * 0.0025, so i = 1 and 2 give 0.5025 and 0.505, and i = 3 gives
        // 0.5075, which is left out. Downloading reports at most 0.5.
        if ((progress > 0.5f && progress < 0.507f) || progress == 1) RecordCallback(ToText(progress));
    }
    void RecordCallback(const std::string& what) { callbacks += (callbacks.empty() ? "" : " ") + what; }
    std::string CachedPath() const { return DataFolder() + "/downloads/table/" + version + "/table_patch.zip"; }

    LogWatch log;
    localserver::GameServer server;
    std::string callbacks, version;
    // The table is found by the file name without its extension, so "Item.txt" fills Item. A file
    // that belongs to no table doesn't fail the load, and one with a slash in its name is dropped
    // while unpacking.
    TableArchive intact{{{"Emoji.json", R"([{"id": 1, "icon": "smile"}])"},
                         {"Item.txt", R"([{"id": 101}])"},
                         {"Stranger.json", "no table"},
                         {"sub/Item.json", "not loaded"}}};
};

TEST_F(TableLoading, DownloadsOnceAndLoadsAllTables) {
    WriteFile(DataFolder() + "/downloads/table/old/table_patch.zip", "of last week");
    EXPECT_EQ(Load(intact), "0.5025 0.505 1 complete");
    EXPECT_EQ(GameTable::EmojiData(1)->IconName, "smile");
    EXPECT_EQ(GameTable::ItemData(101)->Index, 101);
    EXPECT_FALSE(ReadFile(DataFolder() + "/downloads/table/old/table_patch.zip"));
    server.web.TakeRequests();
    // The version is unchanged, so the cached archive must serve without a single request.
    EXPECT_EQ(Load(), "0.5025 0.505 1 complete");
    EXPECT_TRUE(server.web.TakeRequests().empty());
}

TEST_F(TableLoading, DamageIsReportedOnceAndDownloadedAgain) {
    auto twice = intact;
    twice.files[1].content = R"([{"id": 7}, {"id": 7}])";
    // Item is file 1, and its progress is reported before it is parsed, hence the 0.5025 ahead of
    // the error.
    EXPECT_EQ(Load(twice), "0.5025 error complete");
    EXPECT_TRUE(log.Has("Item: two rows have the key 7"));
    EXPECT_FALSE(ReadFile(CachedPath()));

    // The archive can't be unpacked, so the load fails before it fills a table or reports any
    // recorded progress.
    EXPECT_EQ(Load(intact, "wrong"), "error complete");
    EXPECT_FALSE(ReadFile(CachedPath()));
    auto path = "/files/table/" + version + "/table_patch.zip";
    // The failed load deleted its archive, so the next one has to download again and receives this
    // cut answer.
    server.web.Next(path, {.body = intact.Pack(TableSettings::Load().archivePassword).substr(0, 300)});
    EXPECT_EQ(Load(), "error complete");
    server.web.Next(path, {.body = "an error page", .status = 404});
    EXPECT_EQ(Load(), "error complete");
    EXPECT_EQ(Load(intact), "0.5025 0.505 1 complete");

    // The version becomes part of a path and must be a single segment. It is refused before there
    // is a path, so the complete archive from the load above isn't used as a fallback either.
    Announce("../x");
    EXPECT_EQ(Load(), "error complete");
    EXPECT_FALSE(log.Has(TableSettings::Load().archivePassword));
}

TEST_F(TableLoading, WithoutAllTablesTheLastCompleteArchiveIsUsed) {
    auto changed = intact, partial = intact;
    for (auto* archive : {&changed, &partial}) archive->files[0].content = R"([{"id": 1, "icon": "frown"}])";
    // Drops one of the empty tables. Completeness is checked before any file is parsed, so "frown"
    // must not get into the game.
    partial.files.pop_back();
    EXPECT_EQ(Load(partial), "error complete");
    EXPECT_EQ(Load(intact), "0.5025 0.505 1 complete");
    // The second round proves that the fallback archive survives its own use. Other versions are
    // deleted only after the current one has loaded.
    for (int start = 0; start < 2; ++start) {
        EXPECT_EQ(Load(partial), "0.5025 0.505 1 complete");
        EXPECT_TRUE(log.Has("is missing"));
        EXPECT_EQ(GameTable::EmojiData(1)->IconName, "smile");
    }
    EXPECT_EQ(Load(changed), "0.5025 0.505 1 complete");
    EXPECT_EQ(GameTable::EmojiData(1)->IconName, "frown");
}

TEST_F(TableLoading, LocalArchiveIsNeverDeleted) {
    auto path = DataFolder() + "/own.zip", packed = intact.Pack(TableSettings::Load().archivePassword);
    // The file doesn't exist yet. There is no "complete" here because SetupAllTableData passes no
    // such callback.
    EXPECT_EQ(LoadFrom(path), "error");
    WriteFile(path, packed);
    EXPECT_EQ(LoadFrom(path), "0.5025 0.505 1");
    WriteFile(path, packed.substr(0, 300));
    // Damage in a local archive is only a warning: the files before it are loaded and the load
    // counts as successful. Here fewer than two were readable, so 0.5025 is missing.
    EXPECT_EQ(LoadFrom(path), "1");
    EXPECT_TRUE(ReadFile(path));
}

TEST_F(TableLoading, NewLoadReplacesTheRunningOne) {
    Load(intact);
    auto first = Start();
    StepFrame();
    // Whatever the first load reported so far is dropped; anything it added after being replaced
    // would show up in the next result.
    callbacks.clear();
    EXPECT_EQ(Load(), "0.5025 0.505 1 complete");
    EXPECT_FALSE(first.Alive());

    // also during the download
    DeleteTree(CachedPath());
    // Only the next request gets this useless body, slowly enough to be caught in progress. Later
    // loads receive the real archive.
    server.web.Next("/files/table/" + version + "/table_patch.zip", {.body = std::string(1000, 'x'), .spread = 5});
    first = Start();
    while (!ReadFile(CachedPath() + ".part")) StepFrame();
    Start();
    StepFrame();
    EXPECT_TRUE(first.Alive());  // its caller must not continue with partly loaded tables
    callbacks.clear();
    EXPECT_EQ(Load(), "0.5025 0.505 1 complete");
    EXPECT_FALSE(first.Alive());
}

}  // namespace
}  // namespace game
