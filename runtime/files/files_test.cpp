/*
 * Tests file writing, name checks, Preferences and FolderLock on real files below DataFolder().
 * Preferences keeps the values of one path in memory, so a test makes it read a file either by
 * writing the file before the first call or by changing the data folder. The tests therefore rely
 * on starting with a data folder of their own.
 */
#include "runtime/files/files.h"

#include "runtime/base/log.h"
#include "runtime/files/folder_lock.h"
#include "runtime/files/preferences.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

namespace rt {
namespace {

TEST(FilesTest, WritesAtomically) {
    auto folder = DataFolder() + "/a/b", path = folder + "/c.txt";
    EXPECT_EQ(ReadFile(path), std::nullopt);
    WriteFile(path, "one");
    // The explicit length keeps the byte after the zero, where a plain literal would end.
    WriteFile(path, std::string_view("t\0o", 3));
    EXPECT_EQ(ReadFile(path), std::string("t\0o", 3));
    // Also shows that no ".part" file is left after the rename.
    EXPECT_EQ(ListFiles(folder), std::vector<std::string>{"c.txt"});
    // Here c.txt would have to be a directory.
    EXPECT_THROW(WriteFile(path + "/below", "x"), std::runtime_error);
    EXPECT_THROW(WriteFile(folder, "x"), std::runtime_error);  // the path is a directory
    EXPECT_TRUE(DeleteTree(DataFolder() + "/a"));
    EXPECT_EQ(ReadFile(path), std::nullopt);
    EXPECT_TRUE(ListFiles(DataFolder()).empty());
}

TEST(FilesTest, UntrustedNamesBecomeOneSegment) {
    // The bad names fail for different reasons: "%2e%2E" only because it decodes to "..", and the
    // last one only because its 204 bytes exceed the limit of 200.
    struct {
        std::string name, clean;
        bool good;
    } cases[] = {
        {"Buff.json", "Buff.json", true},
        {"버프 1", "버프 1", true},
        {"", "_", false},
        {".", "_.", false},
        {"..", "_..", false},
        {"../../etc/passwd", "_.._.._etc_passwd", false},
        {"a\\b", "a_b", false},
        {"%2e%2E", "_2e_2E", false},
        {"a%2fb", "a_2fb", false},
        {std::string("a\0b", 3), "a_b", false},
        {std::string(198, 'x') + "버프", std::string(198, 'x'), false},
    };
    for (auto& c : cases) {
        EXPECT_EQ(IsSegment(c.name), c.good) << c.name;
        EXPECT_EQ(CleanSegment(c.name), c.clean);
        EXPECT_TRUE(IsSegment(CleanSegment(c.name)) || c.name.empty()) << c.name;
    }
}

TEST(PreferencesTest, PersistAcrossRuns) {
    EXPECT_EQ(Preferences::GetInt("volume", 7), 7);
    Preferences::SetInt("volume", -3);
    Preferences::SetText("device", "\"id\" 1");
    auto path = DataFolder() + "/preferences.json";
    struct stat info;
    ASSERT_EQ(stat(path.c_str(), &info), 0);
    // StoreSaved asks for this mode with FileAccess::OwnerOnly.
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    // Simulate the next run by reading a copy of the file from another directory.
    auto next = DataFolder() + "/next";
    WriteFile(next + "/preferences.json", *ReadFile(path));
    // The new path makes the next call load the file instead of using the values in memory.
    SetDataFolder(next);
    EXPECT_EQ(Preferences::GetInt("volume"), -3);
    EXPECT_EQ(Preferences::GetText("device"), "\"id\" 1");
    Preferences::SetText("volume", "loud");  // replaces the integer of the same key
    EXPECT_EQ(Preferences::GetInt("volume", 7), 7);
    Preferences::Delete("volume");
    EXPECT_FALSE(Preferences::Has("volume"));
    Preferences::DeleteAll();
    EXPECT_FALSE(Preferences::Has("device"));
}

TEST(PreferencesTest, NullIsReplacedByTheCopy) {
    auto path = DataFolder() + "/preferences.json";
    WriteFile(path, "null\n");
    WriteFile(path + ".backup", R"({"numbers": {"volume": 3}})");
    LogWatch log;
    EXPECT_EQ(Preferences::GetInt("volume"), 3);
    EXPECT_EQ(Preferences::GetText("volume"), "3") << "a text that an earlier version stored as a number";
    // The damaged file itself gives only a warning. The one error says that its copy is used.
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST(PreferencesTest, AWrongValueCostsOnlyItself) {
    WriteFile(DataFolder() + "/preferences.json", R"({"numbers": {"a": "x", "b": 2}, "texts": {"device": "d", "c": 3}})");
    LogWatch log;
    EXPECT_FALSE(Preferences::Has("a"));
    EXPECT_EQ(Preferences::GetInt("b"), 2);
    EXPECT_EQ(Preferences::GetText("device"), "d");
    // One for "a", which is no integer, and one for "c", which is no text.
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST(FolderLock, IsExclusiveUntilReleased) {
    auto folder = DataFolder() + "/saves";
    std::optional<FolderLock> first(folder);
    // flock locks belong to the opened descriptor, so a second open conflicts even within one
    // process.
    EXPECT_THROW(FolderLock{folder}, std::runtime_error);
    first.reset();
    EXPECT_NO_THROW(FolderLock{folder});
}

}  // namespace
}  // namespace rt
