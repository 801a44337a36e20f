#include "game/ui/heroes/growth/upgrade_hero_cutscene.h"

#include "game/battle/units/model/skill_behaviours.h"

namespace game {

REGISTER(UpgradeHeroCutscene)

void UpgradeHeroCutscene::OnEnable() {
    for (auto* switcher : mainAnimator->Behaviours<CameraFovSwitcher>()) switcher->SetCamera(camera);
    Ref<Camera> uiCamera = &UICamera::Instance()->Cam();
    if (!std::ranges::count(camera->overlays, uiCamera)) camera->overlays.push_back(uiCamera);
}

void UpgradeHeroCutscene::StartUpgradeCutscene(bool isSuccess, Action<> callback) {
    GetTransform().SetPosition({100, 100, 100});
    GetObject().SetActive(true);
    for (auto& animator : {mainAnimator, cameraAnimator}) animator->SetFlag("isSuccess", isSuccess);
    if (successEffect) successEffect->SetActive(isSuccess);
    if (failureEffect) failureEffect->SetActive(!isSuccess);
    for (auto* ending : mainAnimator->Behaviours<CutSceneBehaviour>()) ending->SetCallback({this, &UpgradeHeroCutscene::Finish});
    cbCache = std::move(callback);
}

void UpgradeHeroCutscene::Skip() {
    GetObject().SetActive(false);
    Finish();
}

}  // namespace game
