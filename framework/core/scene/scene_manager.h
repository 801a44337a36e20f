// Switches main scenes by way of the "loading" scene, and loads additive scenes.
#pragma once
#include <map>
#include "framework/core/scene/scene_argument.h"
#include "framework/core/service.h"
#include "runtime/base/action.h"
#include "runtime/content/scene_load.h"

namespace Norvane {

// The root of a main scene.
class NorvaneSceneBase : public Component {
    COMPONENT(NorvaneSceneBase, Component)
    FIELDS()

public:
    // The first scene gets null arguments. The loading screen ends when the scene calls onSceneReady.
    virtual void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) = 0;
    virtual void OnExitScene(Action<> onCompleted) = 0;
};

class ISceneManager : public IService {
public:
    static constexpr std::string_view Name = "ISceneManager";
    virtual const SceneArguments& SceneArgument() const = 0;  // of the last switch
    virtual const std::string& MainSceneName() const = 0;     // empty until the first switch has finished
    virtual float LoadingPercentCompletion() const = 0;
    virtual bool IsSwitching() const = 0;
    // One switch at a time: a second one is refused.
    virtual void LoadMainScene(SceneArguments sceneArguments) = 0;
    virtual void LoadAdditiveScene(const std::string& sceneName, Action<> onCompleted = {}) = 0;
    virtual void UnloadAdditiveScene(const std::string& sceneName, Action<> onCompleted = {}) = 0;
};

class EngineSceneManager : public PermanentService<ISceneManager> {
    COMPONENT(EngineSceneManager, PermanentService<ISceneManager>)
    FIELDS()

public:
    void Init();  // enters the program's first scene
    const SceneArguments& SceneArgument() const override { return sceneArgument; }
    const std::string& MainSceneName() const override { return mainSceneName; }
    float LoadingPercentCompletion() const override { return loadingPercentCompletion; }
    void LoadMainScene(SceneArguments sceneArguments) override;
    void LoadAdditiveScene(const std::string& sceneName, Action<> onCompleted) override;
    void UnloadAdditiveScene(const std::string& sceneName, Action<> onCompleted) override;
    bool IsSwitching() const override { return onLoadingMainScene; }

private:
    void EnterFoundScene(SceneArguments arguments);
    void ReleaseScene();
    Routine LoadMainSceneRoutine(SceneArguments arguments);
    Routine LoadAdditiveSceneRoutine(std::string sceneName, Action<> onCompleted);
    Routine UnloadAdditiveSceneRoutine(std::string sceneName, Action<> onCompleted);
    [[noreturn]] void FailMainScene(const std::string& sceneName, const std::string& error);

    Ref<NorvaneSceneBase> mainScene;
    bool onLoadingMainScene = false;
    float loadingPercentCompletion = 0;
    std::map<std::string, SceneLoad> additiveSceneMap;
    int switches = 0;  // detects additive loads requested before the last switch
    SceneArguments sceneArgument;
    std::string mainSceneName;

public:
    // Unused interface (docs/architecture.md)
    NorvaneSceneBase* MainScene() const { return mainScene.get(); }
};

}  // namespace Norvane
