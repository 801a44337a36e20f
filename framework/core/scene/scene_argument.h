// What travels from one main scene to the next.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace Norvane {

// An instruction to one screen that is carried out later: its asset name, and the words that it is to follow. Those for
// screens of a class T are made as UICanvasCommand<T>.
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

    int TutorialId = 0;          // for the new scene to start; below 1 none
    bool ForceTutorial = false;  // even if the player has been through it
    int BgIndex = 1;             // the picture shown meanwhile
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
