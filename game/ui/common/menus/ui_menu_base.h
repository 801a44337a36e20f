// Base of the home screen's menus. A button opens its feature above the containing screen, which is not drawn until the feature
// closes.
#pragma once
#include "game/ui/screen.h"

namespace game {

class UIMenuBase : public Component {
    COMPONENT(UIMenuBase, Component)
    FIELDS()

public:
    void DisableParentCanvas();
    void EnableParentCanvas();

protected:
    void Awake() override { parent = GetObject().GetInParents<UICanvasBase>(); }

    // Fetches the screen and calls open(screen). Returns false if the request was dropped.
    template <class Screen, class F> bool ShowFeature(F open) {
        auto onLoaded = [=, this](Screen& screen) {
            open(screen);
            DisableParentCanvas();
        };
        return Game::UIManager().GetUICanvas<Screen>(Screen::AssetName, {this, onLoaded});
    }
    template <class Screen> bool ShowFeature() {
        return ShowFeature<Screen>([](Screen& screen) { screen.Open(); });
    }
    // The same, with the containing screen locked during the load.
    template <class Screen, class... F> void LockAndShowFeature(F... open) {
        SetParentLocked(true);
        if (!ShowFeature<Screen>(open...)) SetParentLocked(false);
    }
    void SetParentLocked(bool locked);

private:
    Ref<UICanvasBase> parent;
};

}  // namespace game
