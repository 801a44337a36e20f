#include "game/maps/world/world_map_stage.h"

#include "game/battle/effects/visual_effects_locator.h"
#include "game/maps/map_utils.h"
#include "game/maps/world/world_map_camera.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/motion/animator.h"
#include "runtime/motion/particles.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(WorldMapStage)
REGISTER(GrassController)
REGISTER(WorldMapStageMainStory)
REGISTER(WorldMapStageCollab)
REGISTER(WorldMapStageIsland)
REGISTER(WorldMapStageController)

void WorldMapStage::SetStatus(EStageStatus to) {
    status = to;
    OnStatusChanged();
}

void WorldMapStage::OnStatusChanged() {
    if (status != EStageStatus::Locked) animator->SetTrigger(status == EStageStatus::Cleared ? "stand02" : "stand01");
}

void GrassController::SetStatus(EStageStatus status) {
    for (auto& mesh : meshes) mesh->materials = {status == EStageStatus::Cleared ? unlockMat : lockMat};
}

void WorldMapStageMainStory::OnStatusChanged() {
    if (NameOf(status).empty()) throw std::logic_error(Format("未定義的轉換狀態: {0}", int(status)));  // unknown state
    landRenderer->materials = {MaterialFor(landMaterial)};
    buildingRenderer->materials = {MaterialFor(buildingMaterial)};
    if (status == EStageStatus::Cleared) fog->SetActive(false);
    for (auto& grass : grassControllers)
        if (grass) grass->SetStatus(status);

    auto replaceEffects = [this](const std::vector<Ref<Object>>& effects) {
        for (auto& old : std::exchange(statusEffects, effects))
            if (old) old->Destroy();
        WorldMapStage::OnStatusChanged();
    };
    vfxLocator->InstantiateVisualEffects("world_" + animator->Name(), Format("_{0:00}", int(status) + 1), {this, replaceEffects});
}

MaterialPtr WorldMapStageMainStory::MaterialFor(const MaterialPtr& base) const {
    bool cleared = status == EStageStatus::Cleared;
    auto material = base ? MakeShared<Material>(*base) : MakeShared<Material>();
    material->SetColor("_BaseColor", Color::Hex(cleared ? 0xCCCCCC : 0x5A5766));
    material->SetColor("_ColorDim", Color::Hex(cleared ? 0x999999 : 0x46454C));
    material->SetNumber("_GreyScale", cleared ? 0 : 1);
    material->SetNumber("_SelfShadingSize", 0.5f);
    material->SetNumber("_ShadowEdgeSize", cleared ? 0.15f : 0.01f);
    material->SetNumber("_TextureImpact", cleared ? 1 : 0.75f);
    return material;
}

void WorldMapStageMainStory::SetStarCrumb(bool value) { SetShown(starCrumbEfx, value); }

Vector3 WorldMapStageMainStory::GetBeamPosition() const {
    auto hit = CastRay({landRenderer->GetTransform().Position() + Vector3(0, 5, 0), {0, -1, 0}});
    if (!hit.collider) throw std::runtime_error("射線偵測失敗: " + landRenderer->Name());  // the raycast missed
    return hit.point;
}

void WorldMapStageController::Init(bool playUnlock) {
    vfxLocator = World::Find<VisualEffectsLocator>();
    stageDic = {};
    for (auto& stage : stages) {
        stage->Init(vfxLocator);
        stageDic[stage->Index()] = stage;
    }
    for (auto& [chapter, beam] : std::exchange(stageBeamDic, {}))
        if (beam) beam->Destroy();
    SetStatuses(playUnlock);
    CheckWorldBosses();
}

void WorldMapStageController::SetStatuses(bool playUnlock) {
    using enum EStageStatus;
    for (auto& chapter : Game::GetMainStoryData(EMainStoryDifficulty::Level1)) {
        bool opened = chapter->RequiredQuest == 0 || Game::HasQuestClear(chapter->RequiredQuest);
        auto status = !opened ? Locked : Game::HasQuestClear(chapter->EndQuest) ? Cleared : Unlocked;
        auto& stage = StageOf(chapter->Index);
        stage.SetStatus(status);
        if (status == Unlocked && playUnlock) unlockStageId = chapter->Index;
        if (status != Cleared) SetBeam(status == Unlocked && !playUnlock ? OpenBeam : LockedBeam, chapter->Index);
        stage.SetStarCrumb(Game::PlayerData()->starCrumb->HasStarCrumb(chapter->Index));
    }
    for (auto* event : {"collab", "island"}) stageDic.At(event)->SetStatus(Cleared);
}

void WorldMapStageController::CheckWorldBosses() {
    Game::CheckLivingWorldBoss();
    for (auto& [group, living] : Game::LivingWorldBosses()) {
        auto* boss = GetObject().Find(Format("event_ml{0}", group + 100));
        if (!boss) continue;
        boss->SetActive(true);
        if (auto* animator = boss->GetInChildren<Animator>()) animator->Play(living > 0 ? "stand01" : "default");
    }
}

WorldMapStageMainStory& WorldMapStageController::StageOf(int chapter) const {
    return dynamic_cast<WorldMapStageMainStory&>(*stageDic.At(std::to_string(chapter)));
}

Object& WorldMapStageController::PlaceEffect(TipEffect effect, int chapter) {
    auto position = StageOf(chapter).GetBeamPosition();
    auto& copy = Instantiate(*areaTipEffects.at(effect), &vfxLocator->GetObject());
    copy.GetTransform().SetPosition(position);
    copy.GetTransform().SetRotation({});
    copy.SetActive(true);
    return copy;
}

void WorldMapStageController::SetBeam(TipEffect beam, int chapter) {
    auto& current = stageBeamDic[chapter];
    if (current) current->Destroy();
    current = &PlaceEffect(beam, chapter);
}

void WorldMapStageController::UnlockNewStage(Action<> onComplete) {
    if (unlockStageId == 0) onComplete();
    else StartRoutine(this, "unlock", IfRunning::Refuse, StopWhen::Destroyed, PlayUnlock(std::move(onComplete)));
}

Routine WorldMapStageController::PlayUnlock(Action<> onComplete) {
    auto flight = WorldMapCamera::Instance->FocusOn(unlockStageId);
    auto onCompleted = [this] {
        SetBeam(OpenBeam, unlockStageId);
        PlayOnce(PlaceEffect(UnlockBurst, unlockStageId));
    };
    flight.OnComplete({this, onCompleted});
    co_await Seconds(flight.Length() + 0.5);
    onComplete();
}

}  // namespace game
