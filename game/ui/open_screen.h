// For who opens a screen and keeps nothing of it:
//
//   OpenScreen<UIPatrol>(onClosed);
//   WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Deposit); });
#pragma once
#include "framework/core/engine.h"
#include "framework/ui/ui_manager.h"
#include "game/common.h"

namespace game {

// False if it will not come: somebody else waits for it already, or the scene is being left.
template <class Screen, class F> bool WithScreen(F use) {
    auto& screens = *Engine::UIManager();
    return screens.GetUICanvas<Screen>(Screen::AssetName, {screens.AsEntity(), std::move(use)});
}
template <class Screen> void OpenScreen(Action<> onClosed = {}) {
    WithScreen<Screen>([=](Screen& screen) { screen.Open(onClosed); });
}

}  // namespace game
