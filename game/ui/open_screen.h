// Helpers for opening a screen without keeping a reference to it:
//
//   OpenScreen<UIPatrol>(onClosed);
//   WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Deposit); });
#pragma once
#include "framework/core/engine.h"
#include "framework/ui/ui_manager.h"
#include "game/common.h"

namespace game {

// Returns false if the callback will not run: the screen is already being loaded, or the scene is exiting.
template <class Screen, class F> bool WithScreen(F use) {
    auto& screens = *Engine::UIManager();
    return screens.GetUICanvas<Screen>(Screen::AssetName, {screens.AsEntity(), std::move(use)});
}
template <class Screen> void OpenScreen(Action<> onClosed = {}) {
    WithScreen<Screen>([=](Screen& screen) { screen.Open(onClosed); });
}

}  // namespace game
