/*
 * Tests the fallback, the refusal to overwrite and the later retry by harming real files between a
 * store and a load. Load() accepts any text in braces and returns it, or a word for the other
 * outcomes. Problems() also empties the list of reports, so each call shows only what was reported
 * since the last one.
 */
#include "runtime/files/saved_file.h"

#include "runtime/base/log.h"
#include "runtime/files/disk_sync.h"
#include "runtime/files/file_problems.h"
#include "runtime/files/files.h"

#include <gtest/gtest.h>
#include <filesystem>

namespace rt {
namespace {

namespace fs = std::filesystem;

class SavedFileTest : public testing::Test {
protected:
    std::string Load() {
        // Stays "absent" if the reader accepts no version.
        std::string read = "absent";
        auto use = [&](std::string_view text) {
            if (!text.starts_with('{') || !text.ends_with('}')) throw DataError("damaged");
            read = text;
        };
        return LoadSaved(path, use) == Loaded::Unreadable ? "unreadable" : read;
    }
    std::vector<int> Problems() {
        std::vector<int> kinds;
        for (auto& problem : TakeFileProblems()) kinds.push_back(problem.kind);
        return kinds;
    }
    const std::string path = DataFolder() + "/saves/a.json", copy = path + ".backup";
    LogWatch log;
};

TEST_F(SavedFileTest, FallsBackToTheCopy) {
    // Leaves "{le", which the reader refuses for want of a closing brace.
    auto cut = [](const std::string& file) { WriteFile(file, ReadFile(file)->substr(0, 3)); };
    auto edit = [](const std::string& file) { WriteFile(file, "{edited}"); };
    auto editOld = [](const std::string& file) { WriteFile(file, "\xEF\xBB\xBF{edited}\n// checksum 01234567\n"); };
    struct {
        const char* name;
        std::function<void(const std::string&)> harm;
        bool both;
        std::string found;
        std::vector<int> problems;
    } cases[] = {
        {"truncated", cut, false, "{level 7}", {FileProblem::Restored}},
        {"deleted", [](auto& file) { fs::remove(file); }, false, "{level 7}", {FileProblem::Restored}},
        {"edited by hand", edit, false, "{edited}", {}},
        {"edited by hand, with a byte order mark, from an earlier version", editOld, false, "{edited}", {}},
        {"both truncated", cut, true, "absent", {FileProblem::Lost}},
    };
    for (auto& c : cases) {
        StoreSaved(path, "{level 7}");
        // Waits for the callback that writes the copy; without it the copy might not exist yet
        // when the file is harmed.
        FlushFiles();
        EXPECT_EQ(ReadFile(path), "{level 7}");
        c.harm(path);
        if (c.both) c.harm(copy);
        EXPECT_EQ(Load(), c.found) << c.name;
        EXPECT_EQ(Problems(), c.problems) << c.name;
        EXPECT_EQ(Load(), c.found) << c.name << ": the file itself is restored";
        EXPECT_EQ(Problems(), std::vector<int>()) << c.name;
    }
    // The first case took the name ".damaged", so the last one got the next free name.
    EXPECT_EQ(ReadFile(path + ".damaged2"), "{le") << "damaged files are kept";
}

TEST_F(SavedFileTest, NeverReplacesAFileThatCannotBeRead) {
    fs::create_directories(path);  // even root cannot read it
    EXPECT_EQ(Load(), "unreadable");
    EXPECT_EQ(Problems(), std::vector<int>{FileProblem::Unreadable});
    fs::remove(path);
    // The directory is gone, but the path is still marked as unreadable, so nothing is written.
    StoreSaved(path, "{new}");
    EXPECT_FALSE(fs::exists(path));
}

TEST_F(SavedFileTest, WritesLaterWhatCannotBeWrittenNow) {
    auto folder = DataFolder() + "/saves";
    // A file with the folder's name keeps the folder from being created.
    WriteFile(folder, "in the way");
    StoreSaved(path, "{1}");
    StoreSaved(path, "{2}");
    // Both stores fail, but only the first failure of the pending entry is logged.
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_EQ(Problems().at(0), FileProblem::Unwritable);
    fs::remove(folder);
    // Storing any file retries all that is pending, and "{2}" has replaced "{1}" by then.
    StoreSaved(DataFolder() + "/other.json", "{}");
    EXPECT_EQ(Load(), "{2}");
}

}  // namespace
}  // namespace rt
