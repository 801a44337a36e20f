// A fixture for tests that fill a screen or widget from its real layout and read its labels.
#pragma once
#include "game/test_game.h"
#include "game/ui/screen.h"

namespace game {

class ScreensTest : public GameTest {
protected:
    ScreensTest() { SamplePlayer(); }

    template <class Screen> static Screen& Fetch() {
        Ref<Screen> fetched;
        WithScreen<Screen>([&](Screen& screen) { fetched = &screen; });
        Until([&] { return bool(fetched); });
        return *fetched;
    }
    static Object& Part(const Object& root, std::string_view name) { return *Ref<Object>(root.FindAnywhere(name)); }
    static Object& Part(const Component& root, std::string_view name) { return Part(root.GetObject(), name); }
    static std::string TextIn(const auto& root, std::string_view name) {
        return Part(root, name).template Get<NorvaneText>()->Text();
    }
};

}  // namespace game
