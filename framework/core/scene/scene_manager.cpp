#include "framework/core/scene/scene_manager.h"

#include <stdexcept>

#include "framework/core/asset_manager.h"
#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/object/scene.h"

namespace Norvane {

REGISTER(NorvaneSceneBase)
REGISTER(EngineSceneManager)

namespace {

constexpr const char *FullName = "Norvane.Service.EngineSceneManager", *arrival = "arrival";

void SendReady() { Engine::EventManager()->SendEvent(EEngineEvent::AfterEnterMainScene); }

// The first images of a scene take long, because its meshes are uploaded and its backdrop is rendered. The loading image still
// covers them.
Routine SendReadyAfterFirstImages() {
    constexpr int slowImages = 3;
    isStageCovered = false;
    for (int i = 0; i < slowImages; ++i) co_await NextFrame();
    ReserveImages();
    SendReady();
}

// The game offers to try again. One report is enough: the scene's own routine waits for what has failed.
void ReportFailure(const EngineSceneManager& scenes, const std::string& sceneName, const std::string& error) {
    StopRoutines(&scenes, arrival);
    Engine::EventManager()->SendEvent(EKeyloadEvent::DownloadFailed, sceneName, error);
}

// A scene that has released its callback without calling it, for example after an exception, will never be ready.
Routine WatchArrival(const EngineSceneManager& scenes, Shared<bool> isReady) {
    co_await Until([&] { return *isReady || isReady.use_count() == 1; });
    if (*isReady) co_return;
    LogWarning(scenes.MainSceneName() + " did not become ready");
    ReportFailure(scenes, scenes.MainSceneName(), "it did not become ready");
}

}  // namespace

void EngineSceneManager::Init() { EnterFoundScene(nullptr); }

// A scene without a root is ready at once; otherwise the loading screen would never close.
void EngineSceneManager::EnterFoundScene(SceneArguments arguments) {
    mainScene = World::Find<NorvaneSceneBase>();
    if (!mainScene) {
        SendReady();
        return;
    }
    auto isReady = MakeShared<bool>(false);
    auto onSceneReady = [this, isReady] {
        *isReady = true;
        if (DrawsOnWindow()) StartRoutine(this, arrival, IfRunning::Replace, StopWhen::Destroyed, SendReadyAfterFirstImages());
        else SendReady();
    };
    Action<> keptByScene(this, onSceneReady);
    StartRoutine(this, arrival, IfRunning::Replace, StopWhen::Destroyed, WatchArrival(*this, std::move(isReady)));
    mainScene->OnEnterScene(std::move(arguments), std::move(keptByScene));
}

void EngineSceneManager::LoadMainScene(SceneArguments arguments) {
    // "A main scene is already loading"
    if (onLoadingMainScene) {
        LogError("正在載入主場景, 不能重複呼叫LoadScene: sceneName=" + arguments->NextSceneName());
        return;
    }
    sceneArgument = std::move(arguments);
    loadingPercentCompletion = 0;
    onLoadingMainScene = true;
    StopRoutines(this, arrival);
    Engine::EventManager()->SendEvent(EEngineEvent::BeforeExitMainScene);
    if (mainScene) mainScene->OnExitScene({this, &EngineSceneManager::ReleaseScene});
    else ReleaseScene();
}

void EngineSceneManager::ReleaseScene() {
    ++switches;
    for (auto& [name, load] : std::exchange(additiveSceneMap, {}))
        if (auto* scene = load.Result()) World::RemoveScene(*scene);
    Engine::EventManager()->SendEvent(EEngineEvent::AfterExitMainScene, sceneArgument->BgIndex);
    DropUnusedContent();
    StartRoutine(this, "main scene", IfRunning::Parallel, StopWhen::Destroyed, LoadMainSceneRoutine(sceneArgument));
}

Routine EngineSceneManager::LoadMainSceneRoutine(SceneArguments arguments) {
    SceneLoad between("loading", SceneMode::Main);
    while (!between.Done()) co_await NextFrame();
    SceneLoad load(arguments->NextSceneName(), SceneMode::Main);
    while (!load.Done()) {
        loadingPercentCompletion = load.Fraction();
        co_await NextFrame();
    }
    if (load.Status() != LoadStatus::Succeeded) FailMainScene(arguments->NextSceneName(), load.Error());
    loadingPercentCompletion = 1;
    onLoadingMainScene = false;
    mainSceneName = arguments->NextSceneName();
    Engine::EventManager()->SendEvent(EEngineEvent::BeforeEnterMainScene);
    EnterFoundScene(arguments);
}

// The next attempt must be able to load a scene.
void EngineSceneManager::FailMainScene(const std::string& sceneName, const std::string& error) {
    onLoadingMainScene = false;
    ReportFailure(*this, sceneName, error);
    throw std::runtime_error("讀取主場景失敗: " + sceneName);  // the main scene could not be loaded
}

void EngineSceneManager::LoadAdditiveScene(const std::string& sceneName, Action<> onCompleted) {
    // "No subscene can load while a main scene is loading"
    if (onLoadingMainScene) {
        LogError(Format("::{0}:: 正在載入主場景, 禁止載入副場景 : {1}", FullName, sceneName));
        return;
    }
    StartRoutine(this, "additive scene", IfRunning::Parallel, StopWhen::Destroyed,
                 LoadAdditiveSceneRoutine(sceneName, std::move(onCompleted)));
}

Routine EngineSceneManager::LoadAdditiveSceneRoutine(std::string sceneName, Action<> onCompleted) {
    int requestedIn = switches;
    SceneLoad load(sceneName, SceneMode::Additive);
    while (!load.Done() && requestedIn == switches) co_await NextFrame();
    if (requestedIn != switches) {  // the requesting scene was left
        if (auto* scene = load.Result()) World::RemoveScene(*scene);
        load.Release();
        co_return;
    }
    if (load.Status() != LoadStatus::Succeeded) {
        ReportFailure(*this, sceneName, load.Error());
        throw std::runtime_error("讀取副場景失敗: " + sceneName);  // the subscene could not be loaded
    }
    additiveSceneMap[sceneName] = load;
    onCompleted();
}

void EngineSceneManager::UnloadAdditiveScene(const std::string& sceneName, Action<> onCompleted) {
    StartRoutine(this, "additive scene", IfRunning::Parallel, StopWhen::Destroyed,
                 UnloadAdditiveSceneRoutine(sceneName, std::move(onCompleted)));
}

Routine EngineSceneManager::UnloadAdditiveSceneRoutine(std::string sceneName, Action<> onCompleted) {
    auto found = additiveSceneMap.find(sceneName);
    if (found == additiveSceneMap.end()) {
        LogError(Format("::{0}:: {1} 未讀取過，無法卸除", FullName, sceneName));  // was never loaded
        co_return;
    }
    if (auto* scene = found->second.Result()) World::RemoveScene(*scene);
    co_await NextFrame();
    additiveSceneMap.erase(sceneName);
    LogError(Format("::{0}:: {1} 場景已卸除", FullName, sceneName));  // was unloaded
    onCompleted();
}

}  // namespace Norvane
