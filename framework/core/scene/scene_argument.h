// Arguments passed from one main scene to the next.
#pragma once
#include <memory>
#include <string>
#include <vector>
#include "framework/forward.h"

namespace Norvane {

// A deferred instruction for one screen: its asset name and the commands to run. Use UICanvasCommand<T> for a screen of
// class T.
template <class T = void> class UICanvasCommand;
template <> class UICanvasCommand<void> {
public:
    UICanvasCommand(std::string uiName, std::vector<std::string> commands)
        : uiName(std::move(uiName)), commands(std::move(commands)) {}
    virtual ~UICanvasCommand() = default;
    const std::string& UiName() const { return uiName; }
    const std::vector<std::string>& Commands() const { return commands; }
    virtual void Invoke() = 0;

private:
    const std::string uiName;
    const std::vector<std::string> commands;
};

class SceneArgumentBase {
public:
    virtual ~SceneArgumentBase() = default;
    const std::string& PrevSceneName() const { return prevSceneName; }
    const std::string& NextSceneName() const { return nextSceneName; }

    int TutorialId = 0;          // started by the new scene; below 1 for no tutorial
    bool ForceTutorial = false;  // even if the player has completed it
    int BgIndex = 1;             // the loading screen's background
    bool IsLoopTest = false;
    std::vector<Shared<UICanvasCommand<>>> UiCommands;  // the new scene replays them once its main screen is open

protected:
    SceneArgumentBase() = default;
    std::string prevSceneName, nextSceneName, sceneBaseUIName;
};
using SceneArguments = Shared<SceneArgumentBase>;

class GeneralSceneArguments : public SceneArgumentBase {
public:
    GeneralSceneArguments(std::string prev, std::string next, std::string baseUI) {
        prevSceneName = std::move(prev);
        nextSceneName = std::move(next);
        sceneBaseUIName = std::move(baseUI);
    }
};

}  // namespace Norvane
