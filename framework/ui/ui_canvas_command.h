// Opens the screens again that were open before a battle, or does with them whatever else the command says:
//
//   arguments->UiCommands.push_back(MakeShared<UICanvasCommand<UITower>>("ui_tower", std::vector<std::string>{"open"}));
//
// The scene that is entered invokes all of them and empties the list. While a screen is being loaded another command for it
// is lost: put all words for one screen into one command.
#pragma once
#include "framework/core/engine.h"
#include "framework/core/scene/scene_argument.h"
#include "framework/ui/ui_manager.h"

namespace Norvane {

template <class T> class UICanvasCommand final : public UICanvasCommand<> {
public:
    using UICanvasCommand<>::UICanvasCommand;
    void Invoke() override {
        auto& manager = *Engine::UIManager();
        // This command may be gone when the screen comes.
        manager.GetUICanvas<T>(UiName(), {manager.AsEntity(), [words = Commands()](T& screen) {
                                              for (auto& word : words) screen.UseCommand(word);
                                          }});
    }
};

}  // namespace Norvane
