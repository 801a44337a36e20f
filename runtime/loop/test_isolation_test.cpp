// Isolates the tests from each other: each starts with a reset engine, a stepped clock and its own empty data directory.
#include "runtime/loop/main_loop.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>

#include "runtime/files/files.h"
#include "runtime/frame/clock.h"

namespace rt {
namespace {

class TestIsolation : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        folder = std::filesystem::temp_directory_path() / "game_test_XXXXXX";
        if (!mkdtemp(folder.data())) std::abort();  // never fall back to the player's real directory
        SetDataFolder(folder);
        Clock::SetStepped(true);
    }
    void OnTestEnd(const testing::TestInfo&) override {
        ClearAll();
        DeleteTree(folder);
        SetStreamingFolder(streaming);
    }
    const std::string streaming = StreamingFolder();
    std::string folder;
};

[[maybe_unused]] const bool listening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new TestIsolation);
    return true;
}();

}  // namespace
}  // namespace rt
