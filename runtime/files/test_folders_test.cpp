// Gives every test its own empty data directory and deletes it afterwards. Also restores the streaming directory.
#include "runtime/files/files.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>

namespace rt {
namespace {

class FreshFolder : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        folder = std::filesystem::temp_directory_path() / "game_test_XXXXXX";
        if (!mkdtemp(folder.data())) std::abort();  // never fall back to the player's real directory
        SetDataFolder(folder);
    }
    void OnTestEnd(const testing::TestInfo&) override {
        DeleteTree(folder);
        SetStreamingFolder(streaming);
    }
    const std::string streaming = StreamingFolder();
    std::string folder;
};

[[maybe_unused]] const bool listening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FreshFolder);
    return true;
}();

}  // namespace
}  // namespace rt
