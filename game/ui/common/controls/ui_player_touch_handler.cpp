#include "game/ui/common/controls/ui_player_touch_handler.h"
#include "framework/core/utils/particle_utils.h"
#include "runtime/draw/camera.h"

namespace game {

REGISTER(PlayerClickEffect)
REGISTER(UIPlayerTouchHandler)

void PlayerClickEffect::Init(Action<PlayerClickEffect&> returnCallback) {
    callback = std::move(returnCallback);
    ParticleUtils::SetUIEffect(*effect, 100, {1, 1, 1}, /*useUnscaledTime=*/true, /*scaleIncludeSource=*/false);
    StartRoutine(this, "complete", IfRunning::Replace, StopWhen::Destroyed, CompleteLater());
}

Routine PlayerClickEffect::CompleteLater() {
    co_await Seconds(duration);
    OnComplete();
}

void UIPlayerTouchHandler::Awake() {
    playerClickEffectPool = {clickEffectRoot->GetObject(), playerClickEffectModel->GetObject()};
}

void UIPlayerTouchHandler::Start() {
    Game::SetTouchHandler(this);
    uiCamera = &Game::UIManager().UICamera();
    SetUpdateHandler();
}

void UIPlayerTouchHandler::SetUpdateHandler() { Game::UpdateManager().AddUpdateHandler(this, CacheMethod::Permanent); }

void UIPlayerTouchHandler::OnUpdate() {
    for (auto& touch : Input::Touches())
        if (touch.id == 0) pointer = touch.position;
    if (Input::PrimaryReleased()) CreateNewClickEffect();
}

void UIPlayerTouchHandler::CreateNewClickEffect() {
    auto& effect = playerClickEffectPool.Get();
    effect.Init({this, &UIPlayerTouchHandler::ReturnUnusedClickEffect});
    UIUtils::ProjectorFromScreenPosition(RectTransform::Of(effect), pointer, *uiCamera);
    effect.GetObject().SetActive(true);
}

}  // namespace game
