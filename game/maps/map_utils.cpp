#include "game/maps/map_utils.h"

#include "framework/core/scene/scene_main_camera.h"
#include "framework/ui/ui_camera.h"
#include "game/battle/effects/visual_effects.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/draw/camera.h"

namespace game {

Routine WithTemplate(std::string address, Action<const Object&> use) {
    Completion loaded;
    auto deliver = [&](AssetRequest<Template>& request) {
        loaded.Set();
        if (auto result = request.Result()) use(*result->object);
    };
    AssetLoader::AssetRequest<Template>(address, CacheMethod::CacheUntilSceneExit)->OnCompleted({&loaded, deliver})->Load();
    co_await loaded.Wait();
}

void PlayOnce(Object& effect) {
    auto* oneShot = effect.Get<OneShotVisualEffect>();
    if (!oneShot) throw std::logic_error(effect.name + " is not a one-shot effect");
    effect.SetActive(true);
    oneShot->Init([](OneShotVisualEffect& finished) { finished.GetObject().Destroy(); });
    oneShot->LaunchEffect(1);
}

Vector3 SceneToCanvas(Vector3 point) {
    Ref<SceneMainCamera> scene = SceneMainCamera::Instance();
    return UICamera::Instance()->ViewportToWorldPoint(scene->Cam().WorldToViewport(point)).XY();
}

bool StartPendingTutorial(const SceneArgumentBase& arguments, Action<> onComplete) {
    auto tutorial = GameTable::Tutorial->GetAfterBattleData(arguments.TutorialId);
    if (!tutorial || (Game::PlayerData()->records->IsTutorialDone(tutorial->Index) && !arguments.ForceTutorial)) return false;
    return TutorialManager::instance().StartTutorial(tutorial, std::move(onComplete));
}

namespace {

RoutineHandle replay;

// A screen may have to be downloaded, and the next one must open above it.
Routine InvokeInOrder(std::vector<Shared<UICanvasCommand<>>> commands) {
    for (auto& command : commands) {
        command->Invoke();
        co_await Until([] { return !Game::UIManager().IsUiLoading(); });
    }
}

}  // namespace

void ReplayUiCommands(Component& scene, SceneArgumentBase& arguments) {
    replay = StartRoutine(&scene, "reopen screens", IfRunning::Parallel, StopWhen::Destroyed,
                          InvokeInOrder(std::exchange(arguments.UiCommands, {})));
}

bool IsReplayingUiCommands() { return replay.Alive(); }

}  // namespace game
