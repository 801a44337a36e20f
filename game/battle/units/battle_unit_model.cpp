// BattleUnitBase: its model, polymorphs, layers, and the hooks that cut scenes use.
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/field/cut_scene_camera.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/battle/units/model/battle_unit_appearance.h"
#include "game/battle/units/model/battle_unit_vfx.h"
#include "game/ui/common/tutorial_tag.h"
#include "runtime/motion/particles.h"
#include "runtime/motion/skinned_mesh_renderer.h"
#include "runtime/navigation/nav_agent.h"

namespace game {

namespace {

// Anchors keep their layer, and so do the buff effects attached to them.
void SetLayerExceptAnchors(Object& top, int layer) {
    top.layer = layer;
    for (auto& child : top.Children()) {
        // Only direct children of top are tested by name. Any other child is handed over as a
        // whole subtree.
        if (child->name.find("Anchor_") == std::string::npos) {
            PlaceableUtils::SetLayerRecursively(*child, layer);
            continue;
        }
        // The anchor itself is skipped, but what hangs on it takes the new layer unless it is a
        // condition buff's effect.
        for (auto& attached : child->Children())
            if (auto* effect = attached->Get<LoopedVisualEffect>(); !effect || !effect->IsConditionBuff())
                PlaceableUtils::SetLayerRecursively(*attached, layer);
    }
}

}  // namespace

void BattleUnitBase::BuildModel() {
    // An index below 1 selects the model without a skin.
    auto* skin = skinIndex >= 1 ? GameTable::HeroSkinData(skinIndex).get() : nullptr;
    Model = Game::BattleResourceLibrary->InstantiateBattleUnitPrefab(*UnitData(), GetTransform(), skin);
    UseAnchorsOf(*Model);
    vfx = Model->GetInChildren<BattleUnitVfx>();
    if (vfx) vfx->SetVfx(HeroModelData(*UnitData(), skin), true);
    if (GameTable::Tutorial->CheckInBattleTutorial(Game::BattleInfo->QuestData()->Index))
        GetObject().AddComponent<TutorialTag>().SetTag(UnitData()->Name, true);
    // Gathered from the unit's own model alone, so ShowOwnModel never touches a polymorph model.
    for (auto* renderer : Model->GetAllInChildren<SkinnedMeshRenderer>()) meshRenderers.emplace_back(renderer);
}

void BattleUnitBase::UseAnchorsOf(const Object& model) {
    anchorMap = model.GetInChildren<BattleUnitAnchorMap>();
    // Falls back to the unit's own transform, so skills have a point to aim at even on a model
    // without a chest anchor.
    SkillApplyPoint = anchorMap && anchorMap->chest ? anchorMap->chest : &GetTransform();
}

void BattleUnitBase::ShowOwnModel(bool show) {
    // Switches the renderers rather than the model object, which stays in place for
    // RecoverPolymorph to return to.
    for (auto& renderer : meshRenderers)
        if (renderer) renderer->SetEnabled(show);
    if (vfx) vfx->SetActive(show);
}

void BattleUnitBase::DestroyPolymorphModel() {
    if (!PolymorphModel) return;
    // A cast is bound to this model's animator and could not end without it.
    if (IsInState(EBattleState::Skill)) LeaveState();
    // Tested again because leaving the skill state can itself end the polymorph and destroy the
    // model.
    if (PolymorphModel) PolymorphModel->Destroy();
}

// Puts another unit's model over this one. A positive polymorph also takes over that unit's stats,
// while a negative one keeps the unit's own and makes it unable to act. The id must exist in the
// unit table.
void BattleUnitBase::GeneratePrefabPolymorph(int assignUnitId, bool isPositive) {
    auto row = GameTable::BattleUnitData(assignUnitId);
    if (isPositive) FinalStats().UpdateBattleFormulaArgs(row, true);
    summonedPosition = Position();

    // Polymorphing again into the same id keeps the model; a different id destroys the old one
    // first.
    if (!PolymorphModel || polymorphIdCache != assignUnitId) {
        DestroyPolymorphModel();
        PolymorphModel = Game::BattleResourceLibrary->InstantiateBattleUnitPrefab(*row, GetTransform(), nullptr);
        polymorphIdCache = assignUnitId;
        UseAnchorsOf(*PolymorphModel);
    }
    ShowOwnModel(false);
    ResizeBody(*row);
    if (!isPositive) NavMeshAgent->ResetPath();
    // Cleared first, so that repeated polymorphs leave a single handler and death recovers the
    // unit once.
    PolymorphDeadHandler.Clear();
    PolymorphDeadHandler += {this, &BattleUnitBase::RecoverPolymorph};

    // The running state is left while AnimatorController still refers to the previous model; the
    // controller is swapped only afterwards.
    if (AnimatorController && AnimatorController->GetObject().IsActive()) TransferState(EBattleState::Idle);
    if (!PolymorphModel) return;  // leaving the state ended a cut scene, whose after-effects ended the polymorph
    AnimatorController = PolymorphModel->GetInChildren<BattleUnitAnimatorController>();
    TransferState(isPositive ? EBattleState::Default : EBattleState::Condition);
    UpdateMotionSpeed(FinalStats());
    SetLayer(CampLayer, true);
    if (isPositive) UpdateBuffAndStats();
    // Until this line the flag keeps its former value. During the transfers above, a first
    // negative polymorph therefore does not yet count in IsPolymorphUnActable.
    isPositivePolymorph = isPositive;
}

void BattleUnitBase::RecoverPolymorph(bool isDead) {
    // Read before the reset below, which removes the other form's row. It is true after a positive
    // polymorph and decides whether the stats need a refresh at the end.
    bool hadOtherStats = FinalStats().IsUnitDataOverwritten();
    if (hadOtherStats) FinalStats().UpdateBattleFormulaArgs(nullptr, true);
    DestroyPolymorphModel();
    // Reset before the transfer, so the unit no longer counts as unable to act through the
    // polymorph when it enters its next state.
    polymorphIdCache = 0;
    isPositivePolymorph = true;

    ShowOwnModel(true);
    UseAnchorsOf(*Model);
    // Relies on the stats having been restored above, since UnitData returns the other form's row
    // until then.
    ResizeBody(*UnitData());
    AnimatorController = Model->GetInChildren<BattleUnitAnimatorController>();
    TransferState(isDead ? EBattleState::Dead : EBattleState::Default, true);
    UpdateMotionSpeed(FinalStats());
    if (hadOtherStats) UpdateBuffAndStats();
}

// Without the parent only the object of the current animator is changed, which is the polymorph
// model during a polymorph. With no animator nothing happens.
void BattleUnitBase::SetLayer(EGameLayer gameLayer, bool includeParent) {
    if (includeParent) SetLayerExceptAnchors(GetObject(), LayerIndex(gameLayer));
    else if (auto* animator = Animator()) SetLayerExceptAnchors(animator->GetObject(), LayerIndex(gameLayer));
}

void BattleUnitBase::SetCutSceneCameraLayer(bool enable) {
    SetLayer(enable ? EGameLayer::SkillCutSceneHighlight : CampLayer, false);
}

void BattleUnitBase::IgnoreTimeScale(bool enable) {
    auto* animator = Animator();
    if (!animator) return;
    animator->unscaled = enable;
    // Unscaled time leaves out the battle speed, so it is put back here: at battle speed 2 the
    // animator plays at 2 with both motion multipliers at 1. Switching off returns the speed to 1
    // and the multipliers to those of the stats.
    animator->speed = enable && Game::BattleInfo ? Game::BattleInfo->BattleSpeed() : 1;
    AnimatorController->UpdateMoveMotionSpeed(enable ? 1 : FinalStats().MoveMotionMultiplier);
    AnimatorController->UpdateAttackMotionSpeed(enable ? 1 : FinalStats().SkillMotionMultiplier);
}

void BattleUnitBase::UpdateMotionSpeed(const game::FinalStats& finalStats) {
    if (!AnimatorController) return;
    AnimatorController->UpdateMoveMotionSpeed(finalStats.MoveMotionMultiplier);
    AnimatorController->UpdateAttackMotionSpeed(finalStats.SkillMotionMultiplier);
}

// Needs an AnimatorController. The effects are ended before the animation jumps to its second
// part, and the camera is skipped only if the unit has one.
void BattleUnitBase::SkipSuperSkill() {
    AnimatorController->EndSuperSkillFx();
    AnimatorController->PlayAnimatorMotion(EAnimatorMotion::Shoot02Part2);
    if (CutSceneCamera) CutSceneCamera->SkipCutScene();
}

void BattleUnitBase::SetCutSceneAppearance(bool isCutScene) {
    if (appearance) appearance->SetCutSceneAppearance(isCutScene);
}

void BattleUnitBase::SetAlphaAppearance(bool isAlpha) {
    if (appearance) appearance->SetAlphaAppearance(isAlpha);
}

void BattleUnitBase::SetDissolveAppearance(bool isDissolve, Action<> onFadeEnd, Action<> onEffectEnd) {
    // Without an appearance both callbacks are dropped and never run, so nothing essential may
    // depend on them alone.
    if (appearance) appearance->SetDissolveAppearance(isDissolve, std::move(onFadeEnd), std::move(onEffectEnd));
}

void BattleUnitBase::StopParticleEffect() {
    // Searches from the unit's object, so effects attached to the anchors are stopped along with
    // those of the model.
    for (auto* particles : GetObject().GetAllInChildren<ParticleSystem>()) particles->Stop(false);
}

}  // namespace game
