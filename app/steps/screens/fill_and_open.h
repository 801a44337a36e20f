// For the steps that open a screen with sample data.
#pragma once
#include "game/ui/screen.h"

namespace game {

template <class Screen, class F> void FillAndOpen(F fill) {
    WithScreen<Screen>([=](Screen& screen) {
        fill(screen);
        screen.Open();
    });
}

}  // namespace game
