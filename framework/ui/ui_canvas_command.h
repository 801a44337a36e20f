// Runs named commands on a screen later, e.g. to reopen the screens that were open before a battle:
//
//   arguments->UiCommands.push_back(MakeShared<UICanvasCommand<UITower>>("ui_tower", std::vector<std::string>{"open"}));
//
// The next scene invokes all commands and clears the list. A second command for a screen that is still loading is dropped,
// so put all names for one screen into one command.
#pragma once
#include "framework/core/engine.h"
#include "framework/core/scene/scene_argument.h"
#include "framework/forward.h"
#include "framework/ui/ui_manager.h"

namespace Norvane {

template <class T> class UICanvasCommand final : public UICanvasCommand<> {
public:
    using UICanvasCommand<>::UICanvasCommand;
    void Invoke() override {
        auto& manager = *Engine::UIManager();
        // Capture by value: this command may be destroyed before the screen is loaded.
        auto onLoaded = [words = Commands()](T& screen) {
            for (auto& word : words) screen.UseCommand(word);
        };
        manager.GetUICanvas<T>(UiName(), {manager.AsEntity(), onLoaded});
    }
};

}  // namespace Norvane
