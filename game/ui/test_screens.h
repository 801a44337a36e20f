// Fixture for tests of screens and widgets: creates them from their real layouts, reads their texts and presses their buttons.
#pragma once
#include "game/test_game.h"
#include "game/ui/screen.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

class ScreensTest : public GameTest {
protected:
    // The sample player, with the timers, red dots and caches that a login creates.
    ScreensTest() {
        SamplePlayer();
        Game::UpdatePlayerData(Game::PlayerData());
    }

    // Loads the screen without opening it.
    template <class Screen> static Screen& Fetch(const char* assetName = Screen::AssetName) {
        Ref<Screen> fetched;
        auto& screens = Game::UIManager();
        screens.GetUICanvas<Screen>(assetName, {screens.AsEntity(), [&](Screen& screen) { fetched = &screen; }});
        Until([&] { return bool(fetched); });
        return *fetched;
    }
    template <class Widget> static Widget& Make(const std::string& layout) {
        return *Instantiate(*ReadLayout(layout, "test")).Get<Widget>();
    }
    static Object& Part(const Object& root, std::string_view name) { return *Ref<Object>(root.FindAnywhere(name)); }
    static Object& Part(const Component& root, std::string_view name) { return Part(root.GetObject(), name); }
    static std::string TextIn(const auto& root, std::string_view name) { return Part(root, name).template Get<Label>()->Text(); }
    static void Click(NorvaneButton& button) { button.OnClick(button); }
    static void Click(const auto& root, std::string_view name) { Click(*Part(root, name).template Get<NorvaneButton>()); }
};

}  // namespace game
