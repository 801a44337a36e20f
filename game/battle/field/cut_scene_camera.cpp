/*
 * Lends the main camera to a hero's ultimate and restores it afterwards. Launch takes the camera,
 * hides the other units and starts the animation; the animator's behaviours report the end to
 * OnAnimationEnd, which frames the hero and calls back. SetSkillTargets then adjusts that framing
 * to include the targets, and CompleteCutSceneEffect undoes everything. Two flags steer this path:
 * isLaunching while an end of the animation is awaited, and hasCamera from TakeCamera until the
 * camera is handed back. Init must come before any of it, as it supplies the camera and the hero.
 */
#include "game/battle/field/cut_scene_camera.h"

#include <numbers>
#include "framework/core/utils/string_extension.h"
#include "game/battle/effects/visual_effects.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/skill_behaviours.h"
#include "game/game_layer.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/animator.h"

namespace game {

REGISTER(CameraArguments)
REGISTER(CutSceneCamera)

namespace {

constexpr std::uint32_t highlightMask = LayerMaskOf(EGameLayer::SkillCutSceneHighlight);
constexpr auto hiddenLayer = EGameLayer::SkillCutSceneHighlight_Ignore;  // also that of buff effects
// The hidden layer is part of this mask, so the close-up drops units that were moved there as well
// as both camps.
constexpr std::uint32_t campsMask = LayerMaskOf(EGameLayer::PlayerBattleCamp, EGameLayer::EnemyBattleCamp, hiddenLayer);

// Copies the pose in world space, so it holds whatever parents the two cameras have.
void CopyView(const Camera& from, Camera& to) {
    to.fieldOfView = from.fieldOfView;
    to.GetTransform().SetRotation(from.GetTransform().Rotation());
    to.GetTransform().SetPosition(from.GetTransform().Position());
}

}  // namespace

CameraArguments::CameraArguments(const Camera& cam)
    : fieldOfView(cam.fieldOfView),
      localPosition(cam.GetTransform().LocalPosition()),
      localRotation(cam.GetTransform().LocalRotation()) {}

void CameraArguments::ApplyArgumentsWith(Camera& cam) const {
    cam.fieldOfView = fieldOfView;
    cam.GetTransform().SetLocalPosition(localPosition);
    cam.GetTransform().SetLocalRotation(localRotation);
}

void CutSceneCamera::Awake() {
    for (auto* behaviour : animator->Behaviours<CutSceneBehaviour>())
        behaviour->SetCallback({this, &CutSceneCamera::OnAnimationEnd});
    cutSceneCamera->GetObject().SetActive(false);
}

void CutSceneCamera::Init(Camera& mainCamera, BattleUnitBase& hero) {
    sceneCam = &mainCamera;
    skillInvoker = &hero;
    // Outside cut scenes the main camera draws the highlight layer itself. TakeCamera removes the
    // layer and ReturnCamera adds it back.
    sceneCam->SetLayers(sceneCam->Layers() | highlightMask);
}

void CutSceneCamera::Launch(Action<> callback) {
    // TakeCamera records the parent and field of view to return to, so it must run before the
    // camera is moved under the rig. The arguments are a local pose and therefore follow the
    // change of parent.
    TakeCamera();
    HideBystanders();
    sceneCam->GetObject().SetParent(&GetObject(), false);
    args.ApplyArgumentsWith(*sceneCam);
    onCompleted = std::move(callback);
    PlayAnimation();
    if (Game::BattleUI) Game::BattleUI->OpenSkipSkill();
}

// Since the camera is not taken, hasCamera stays as it was, and normally OnAnimationEnd just calls
// back without framing.
void CutSceneCamera::HiddenLaunch(Action<> callback) {
    onCompleted = std::move(callback);
    PlayAnimation();
}

void CutSceneCamera::LaunchSkipUltCamera() {
    TakeCamera();
    FrameInvoker();
}

// The view to return to is read here rather than in Init, because a hero can be summoned during another hero's cut scene.
void CutSceneCamera::TakeCamera() {
    // A second call while the camera is held must not record again, or the rig would be stored as
    // the parent to return to.
    if (std::exchange(hasCamera, true)) return;
    sceneCamRoot = sceneCam->GetObject().Parent();
    sceneCamFov = sceneCam->fieldOfView;
    sceneCam->SetLayers(sceneCam->Layers() & ~highlightMask);
    sceneCam->overlays.insert(sceneCam->overlays.begin(), cutSceneCamera);
    sceneCam->postEffects = false;
    sceneCam->renderer = Camera::dimmedRenderer;
    cutSceneCamera->GetObject().SetActive(true);
    skillInvoker->SetCutSceneCameraLayer(true);
}

// In the close-up, a unit in front of the hero would be drawn as a giant behind it. Bodies and hit effects are on the scenery's
// layer, so they leave it until the close-up ends.
void CutSceneCamera::HideBystanders() {
    sceneCam->SetLayers(sceneCam->Layers() & ~campsMask);
    auto hide = [this](Object& object) {
        // Objects on other layers are neither moved nor recorded, so ShowBystanders will not put
        // them on the default layer by mistake.
        if (object.layer != LayerIndex(EGameLayer::Default)) return;
        PlaceableUtils::SetLayerRecursively(object, LayerIndex(hiddenLayer));
        hiddenObjects.emplace_back(&object);
    };
    for (auto* unit : World::Main().root.GetAllInChildren<BattleUnitBase>(false)) hide(unit->GetObject());
    for (auto* effect : World::Main().root.GetAllInChildren<VisualEffect>(false)) hide(effect->GetObject());
}

void CutSceneCamera::ShowBystanders() {
    sceneCam->SetLayers(sceneCam->Layers() | campsMask);
    // The list is emptied as it is read, because both FrameInvoker and ReturnCamera call this.
    // Objects that were destroyed or given another layer in the meantime are left alone.
    for (auto& object : std::exchange(hiddenObjects, {}))
        if (object && object->layer == LayerIndex(hiddenLayer))
            PlaceableUtils::SetLayerRecursively(*object, LayerIndex(EGameLayer::Default));
}

void CutSceneCamera::PlayAnimation() {
    // SkipCutScene may have left this trigger set, which could end the new animation at once.
    animator->ResetTrigger("idle");
    animator->SetTrigger("shoot02");
    animator->speed = Game::BattleInfo ? Game::BattleInfo->BattleSpeed() : 1;
    isLaunching = true;
}

// Only asks the animator to go idle. isLaunching and the callback stay pending until
// OnAnimationEnd or CompleteCutSceneEffect deals with them.
void CutSceneCamera::SkipCutScene() {
    if (isLaunching) animator->SetTrigger("idle");
}

void CutSceneCamera::OnAnimationEnd() {
    // Several behaviours can share this callback, so the first report counts and later ones are
    // ignored, as are those after CompleteCutSceneEffect.
    if (!std::exchange(isLaunching, false)) return;
    if (hasCamera) FrameInvoker();
    // The member is emptied before the call, so a callback that launches again does not lose its
    // new callback.
    std::exchange(onCompleted, {})();
}

void CutSceneCamera::FrameInvoker() {
    ShowBystanders();
    auto rotation = Quaternion::Euler({35, 0, 0});
    cutSceneCamera->GetObject().SetParent(nullptr, false);
    sceneCam->GetObject().SetParent(nullptr, false);
    cutSceneCamera->fieldOfView = sceneCamFov;
    cutSceneCamera->GetTransform().SetRotation(rotation);
    // Tilted by 35 degrees and 20 units away, the camera ends up about 11.5 units above the hero
    // and 16.4 behind along z.
    cutSceneCamera->GetTransform().SetPosition(skillInvoker->Position() + rotation * Vector3(0, 0, -20));
    CopyView(*cutSceneCamera, *sceneCam);
}

void CutSceneCamera::SetSkillTargets(const SkillData& skillData, const UnitList& targets) {
    if (!hasCamera) return;
    Vector3 sum = skillInvoker->Position();
    for (auto& target : targets) {
        // Dead or vanished targets neither shift the centre nor have to fit into the picture.
        if (!target || target->HpInfo().Hp <= 0) continue;
        skillTargets.push_back(target);
        target->SetCutSceneCameraLayer(true);
        sum += target->Position();
    }
    // The hero counts as one more point, which also rules out a division by zero. With the hero at
    // x 0 and targets at 3 and 6, the centre is at 3.
    Vector3 center = sum / float(skillTargets.size() + 1);

    constexpr std::array pullBackByCameraType{0.f, 3.f, 11.f, 22.f};
    auto type = std::size_t(skillData.CameraType);
    // Type 2 pulls back by 11 units; a type beyond the table, such as 7, counts as 0.
    float pullBack = type < pullBackByCameraType.size() ? pullBackByCameraType[type] : 0;
    auto& view = cutSceneCamera->GetTransform();
    view.SetPosition(view.Position() + view.Rotation() * Vector3(0, 0, -pullBack));
    // The direction is computed after the pull back, because it depends on the final position.
    view.SetRotation(Quaternion::LookRotation(center - view.Position()));

    auto all = [&](auto test) {
        return (this->*test)(*skillInvoker) &&
               std::ranges::all_of(skillTargets, [&](auto& unit) { return (this->*test)(*unit); });
    };
    // Without a pull back, the view is first widened by 0.1 degrees per step, by 100 degrees at
    // most. The limits of both loops end the search when a unit cannot be fitted in.
    for (int step = 0; pullBack == 0 && step < 1000 && !all(&CutSceneCamera::IsInSight); ++step)
        cutSceneCamera->fieldOfView += 0.1f;
    for (int step = 0; step < 60 && !all(&CutSceneCamera::IsInPicture); ++step)
        view.SetPosition(view.Position() + view.Rotation() * Vector3(0, 0, -1));
    // The main camera draws the scenery behind the overlay's units, so both need the same view.
    CopyView(*cutSceneCamera, *sceneCam);
}

// Measures the horizontal angle between the view direction and the unit, ignoring height. A unit 3
// to the side and 3 ahead is at 45 degrees, so it fails at a field of view of 30 and passes above
// 45.
bool CutSceneCamera::IsInSight(const BattleUnitBase& unit) const {
    auto& view = cutSceneCamera->GetTransform();
    Vector3 forward = view.Rotation() * Vector3(0, 0, 1), toUnit = unit.Position() - view.Position();
    float radians =
        std::atan2(std::abs(forward.x * toUnit.z - forward.z * toUnit.x), forward.x * toUnit.x + forward.z * toUnit.z);
    return radians * 180 / std::numbers::pi_v<float> < cutSceneCamera->fieldOfView;
}

bool CutSceneCamera::IsInPicture(const BattleUnitBase& unit) const {
    constexpr float height = 3, side = 0.05f, bar = 0.13f;
    Vector3 feet = cutSceneCamera->WorldToViewport(unit.Position());
    Vector3 head = cutSceneCamera->WorldToViewport(unit.Position() + Vector3(0, height, 0));
    // Viewport coordinates run from 0 to 1 across the picture, so feet at x 0.97 are too close to
    // the edge and a head at y 0.9 is too high. The depth test rejects points behind the camera.
    return feet.z > 0 && feet.x > side && feet.x < 1 - side && feet.y > bar && head.y < 1 - bar;
}

void CutSceneCamera::CompleteCutSceneEffect() {
    // Dropped first, so that a cut scene ended early does not call back.
    onCompleted = {};
    if (std::exchange(isLaunching, false)) {
        animator->ResetTrigger("shoot02");
        animator->Play("idle");
    }
    if (!std::exchange(hasCamera, false)) return;

    if (sceneCam) ReturnCamera();
    if (Game::BattleInfo && Game::BattleInfo->IsTutorialStage()) LogTutorialDiagnostics();
    if (cutSceneCamera) {
        cutSceneCamera->GetObject().SetActive(false);
        cutSceneCamera->GetObject().SetParent(&GetObject(), false);
        args.ApplyArgumentsWith(*cutSceneCamera);
    }
    // The hero joins the list so that one loop takes the highlight off everyone. It is added after
    // the diagnostics, which should list the targets alone.
    skillTargets.push_back(skillInvoker);
    for (auto& unit : std::exchange(skillTargets, {}))
        if (unit) unit->SetCutSceneCameraLayer(false);
}

void CutSceneCamera::LogTutorialDiagnostics() const {
    auto nameOf = [](const auto& component) { return component ? component->Name() : std::string("null"); };
    LogWarning("this.sceneCam => " + nameOf(sceneCam));
    LogWarning(sceneCam ? Format("camData => renderer {0}", sceneCam->renderer) : "camData => null");
    LogWarning("cutSceneCamera => " + nameOf(cutSceneCamera));
    LogWarning(Format("args => field of view {0}", args.fieldOfView));
    LogWarning("skillInvoker => " + nameOf(skillInvoker));
    LogWarning("skillTargets => " + StringExtension::ConcatToString(skillTargets, nameOf, ", "));
    LogWarning(Format("skillTargets.Count => {0}", skillTargets.size()));
}

void CutSceneCamera::ReturnCamera() {
    sceneCam->GetObject().SetParent(sceneCamRoot.get(), false);
    // Apart from the field of view, this is the default local pose, so the resting position must
    // come from the parent object.
    CameraArguments restingView;
    restingView.fieldOfView = sceneCamFov;
    restingView.ApplyArgumentsWith(*sceneCam);
    // Needed when the cut scene ends during the close-up, before FrameInvoker has shown the units
    // again.
    ShowBystanders();
    sceneCam->SetLayers(sceneCam->Layers() | highlightMask);
    std::erase(sceneCam->overlays, cutSceneCamera);
    sceneCam->postEffects = true;
    sceneCam->renderer = 0;
}

}  // namespace game
