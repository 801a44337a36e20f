// Checks that the content is complete for the registered screens.
#include "runtime/content/content.h"
#include "framework/ui/screen_names.h"
#include "game/test_game.h"
#include "runtime/files/files.h"
#include "runtime/layouts/layout_file.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace rt {
namespace {

TEST(ContentTest, EveryScreenHasALayout) {
    for (auto& [assetName, screenClass] : Norvane::AllScreens()) {
        bool isFixture = std::filesystem::exists("app/tour/content/" + assetName + ".xml");
        EXPECT_TRUE(isFixture || ContentExists(assetName)) << assetName;
    }
}

class EveryLayoutTest : public game::GameTest {};

// References to the parts of an object are already null when the hooks of its destruction run.
TEST_F(EveryLayoutTest, CanBeDestroyedWhileAllOfItIsActive) {
    log.AllowError("");  // Awake may fail on a screen without data
    SamplePlayer();
    game::Game::UpdatePlayerData(game::Game::PlayerData());
    for (auto& file : std::filesystem::recursive_directory_iterator("content")) {
        auto name = file.path().stem().string();
        if (file.path().extension() != ".xml" || name == "kit" || name == "theme") continue;
        if (file.path().string().starts_with("content/DefaultRes") || GetContent<LayoutFile>(name)->root.name == "part") continue;
        Ref<Object> top = &Instantiate(*GetContent<Template>(name)->object);
        for (auto* part : top->GetAllInChildren<Transform>()) part->GetObject().SetActive(true);
        log.lines.clear();
        top->DestroyNow();
        for (auto& line : std::exchange(log.lines, {})) EXPECT_NE(line.level, LogLevel::Error) << name << ": " << line.text;
    }
}

}  // namespace
}  // namespace rt
