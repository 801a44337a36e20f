/*
 * Carries one skill from its request to its completion. SendSkillRequest gathers the targets and
 * starts the cast, and the skill's processor ties the strikes to animation events. A cut scene
 * pauses the battle, shows the portrait, launches the camera and defers the after-effects of hits
 * until CompleteCutSceneSkill, the common exit for a normal end, an error and a hidden caster. The
 * cutSceneId links these steps: it is nonzero while the cut scene runs, and the first exit sets it
 * to 0, which makes late callbacks and further exits do nothing.
 */
#include "game/battle/skills/skill_command.h"

#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/field/cut_scene_camera.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/skills/skill_processor_base.h"
#include "game/battle/skills/skill_targeting.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {
namespace {

constexpr double cutInSeconds = 0.92;  // real time in which the screen shows the hero's portrait
constexpr float defaultVolume = -1;

// Units without an anchor map use their general apply point, and unlisted positions mean the
// chest. The result may be null, so callers have to check it.
const Ref<Transform>& ApplyPointOf(const BattleUnitBase& unit, int position) {
    auto* anchors = unit.AnchorMap().get();
    if (!anchors) return unit.SkillApplyPoint;
    switch (position) {
        case 1: return anchors->top;
        case 2: return anchors->ground;
        case 4: return anchors->back;
        case 5: return anchors->leftHand;
        case 6: return anchors->rightHand;
        case 7: return anchors->leftFoot;
        case 8: return anchors->rightFoot;
        default: return anchors->chest;
    }
}

// Ends the cast of a model that lacks the skill's animation, such as a hero in a soldier's form.
Routine RaiseAnimationEvents(UnitRef caster) {
    // Remembered so that no event is raised once the caster has entered another state.
    auto visit = caster->StateVisit();
    auto animator = caster->AnimatorController;
    // PlayMotion starts this routine before the processor has bound its handlers; the wait gives
    // it time to do so.
    co_await NextFrame();
    using Controller = BattleUnitAnimatorController;
    // Keeps the order of a real animation, with the strike before the completion. The caster is
    // checked before each event, since the previous one may have removed it or changed its state.
    for (auto raise : {&Controller::InvokeSkill, &Controller::EndSuperSkillFx, &Controller::InvokeCompleteSkill})
        if (animator && caster && caster->StateVisit() == visit) std::invoke(raise, *animator);
}

void PlaySkillSound(const std::string& clip) {
    if (!clip.empty()) Game::PlayOneShotSFX(clip);
}

void PlaySkillVoice(const SkillData& skill) {
    if (!skill.GetVoiceId().empty()) Game::PlayOneShotVoice(skill.GetVoiceId(), defaultVolume);
}

}  // namespace

// Only a super skill of a hero in the player's camp gets a cut scene. A super skill of an opposing
// hero gets the ultimate bubble instead.
SkillCommand::SkillCommand(BattleUnitBase& invoker, Shared<game::SkillData> skill, Action<> onSkillCompleted)
    : HasCutScene(invoker.campInfo.isPlayerCamp && skill->SkillFlag == ESkillFlag::Super &&
                  invoker.UnitData()->UnitType == EBattleUnitType::Hero),
      skillData(skill),
      invokerSkinIndex(invoker.SkinIndex()),
      skillInvoker(&invoker),
      invokerStats(invoker.UnitStats),
      onSkillCompleted(std::move(onSkillCompleted)),
      enableSkillBubble(skill->SkillFlag == ESkillFlag::Advance),
      enableUltBubble(!invoker.campInfo.isPlayerCamp && invoker.UnitData()->IsHero() && skill->SkillFlag == ESkillFlag::Super) {
    if (skill->SkillFlag != ESkillFlag::Super || !invoker.AnimatorController) return;
    auto playSounds = [skill] {
        PlaySkillSound(skill->GetCutSceneSfxId());
        PlaySkillVoice(*skill);
    };
    invoker.AnimatorController->IntegrateBeginCutSceneSFXEvent({&invoker, playSounds});
}

BattleUnitBase* SkillCommand::FirstSkillTarget() const {
    return skillTargetList.empty() ? nullptr : skillTargetList.front().get();
}

// Read from the stats the command holds rather than through the caster, which may be gone when a
// late projectile lands.
float SkillCommand::MotionMultiplier() const { return invokerStats->FinalStats.SkillMotionMultiplier; }

bool SkillCommand::IsSkipCutScene() { return Game::BattleInfo && Game::BattleInfo->SkipUltimate(); }

UnitList SkillCommand::GetSkillTargetListCommand1040() const { return GetSkillTargetList(*skillInvoker, *skillData); }

void SkillCommand::SendSkillRequest(Action<> onEnd) {
    skillTargetList = GetSkillTargetList(*skillInvoker, *skillData);
    // Healing skills leave out buildings.
    if (skillData->HealMultiplier > 0)
        std::erase_if(skillTargetList, [](auto& unit) { return !unit->UnitData()->IsNotBuilding(); });
    if (auto* first = FirstSkillTarget()) skillInvoker->LookAt(first->Position());
    skillData->SetRandomIndex();

    // Stored before the cast starts, because a skipped cut scene runs it immediately.
    onCutSceneEnd = std::move(onEnd);
    if (HasCutScene) CastWithCutScene();
    else CastWithoutCutScene();
}

void SkillCommand::PlayMotion() {
    auto motion = EAnimatorMotion::Attack;
    if (skillData->SkillFlag == ESkillFlag::Advance) motion = EAnimatorMotion::Shoot01;
    // The full motion belongs to the portrait. A super skill cast without it, by an opponent or
    // with cut scenes skipped, starts at the second part.
    if (skillData->SkillFlag == ESkillFlag::Super)
        motion = isCutInShown ? EAnimatorMotion::Shoot02 : EAnimatorMotion::Shoot02Part2;

    auto& animator = *skillInvoker->AnimatorController;
    animator.IntegrateSkillAreaEffectEvent({this, &SkillCommand::EmitAreaEffectAtCaster});
    animator.PlayAnimatorMotion(motion);
    if (!animator.CheckAnimatorMotion(motion))
        StartRoutine(&animator, "missing animation", IfRunning::Replace, StopWhen::Destroyed, RaiseAnimationEvents(skillInvoker));
}

void SkillCommand::CastWithoutCutScene() {
    PlayMotion();
    Game::GetSkillProcessor(*this).ProcessSkill(shared_from_this());
    if (enableSkillBubble) skillInvoker->OnAdvanceSkillLaunched();
    if (enableUltBubble) skillInvoker->OnUltSkillLaunched(skillInvoker->campInfo.isPlayerCamp);
    EmitSkillInvokeEffect();
}

void SkillCommand::CastWithCutScene() {
    // A fresh number for each cut scene lets routines and callbacks tell whether the one they
    // belong to is still running.
    cutSceneId = ++cutSceneCount;
    Game::BattleUI->SetCutScenePause(true);
    RunGuarded([this] {
        bool isSkipped = IsSkipCutScene();
        // With the cut scene skipped there is no camera step to start the motion later.
        if (isSkipped) PlayMotion();
        UnitList framedTargets;
        Game::GetSkillProcessor(*this).ProcessSkillCutScene(shared_from_this(), framedTargets);
        if (!cutSceneId) return;  // the processor's side effects have already ended the cast
        SkillProcessorBase::StartCastRoutine("cut scene", RunCutScene(shared_from_this(), std::move(framedTargets), isSkipped));
        if (!isSkipped) return;
        // The battle is paused for a skipped cut scene too, so the caster has to be exempted for
        // its animation to advance.
        skillInvoker->IgnoreTimeScale(true);
        // Taken out of the field before the call, so that CompleteCutSceneSkill finds it empty and
        // does not run it a second time.
        std::exchange(onCutSceneEnd, {})();
        EmitSkillInvokeEffect();
        skillInvoker->OnUltSkillLaunched(skillInvoker->campInfo.isPlayerCamp);
    });
}

// The command is held by value, which keeps it alive while the routine is suspended.
Routine SkillCommand::RunCutScene(Shared<SkillCommand> command, UnitList framedTargets, bool isSkipped) {
    int id = command->cutSceneId;
    auto isOver = [&] { return command->cutSceneId != id; };
    auto isCasterHidden = [&] { return !command->skillInvoker || !command->skillInvoker->IsActive(); };
    if (!isSkipped) {
        co_await RealSeconds(cutInSeconds);
        // The cast may have ended, or the caster may have been hidden, while the portrait was
        // showing.
        if (!isOver() && !isCasterHidden()) command->RunGuarded([&] { command->LaunchCutSceneCamera(framedTargets); });
    }
    // The animation of a hidden caster never ends, and time would stay stopped.
    co_await Until([&] { return isOver() || isCasterHidden(); });
    if (!isOver()) command->CompleteCutSceneSkill();
}

void SkillCommand::LaunchCutSceneCamera(const UnitList& framedTargets) {
    auto& caster = *skillInvoker;
    // Has to be set before PlayMotion, which chooses the full motion by it.
    isCutInShown = true;
    PlayMotion();
    caster.IgnoreTimeScale(true);
    auto onCameraCompleted = [this, framedTargets, id = cutSceneId] {
        // The camera may report back after the cast was cut short; everything below has then been
        // dealt with.
        if (cutSceneId != id) return;
        RunGuarded([&] {
            std::exchange(onCutSceneEnd, {})();
            skillInvoker->CutSceneCamera->SetSkillTargets(*skillData, framedTargets);
            EndCutIn();
            EmitSkillInvokeEffect();
        });
    };
    caster.CutSceneCamera->Launch({this, onCameraCompleted});
    caster.SetCutSceneAppearance(true);

    // Skin indices below 1 have no entry to look up, and the effect is then chosen with an empty
    // postfix.
    auto skin = invokerSkinIndex >= 1 ? GameTable::HeroSkinData(invokerSkinIndex) : nullptr;
    auto effectId = caster.TrueUnitData()->GetCutSceneVisualEffectId(skin ? skin->ModulePostfix : "");
    auto effect = Game::BattleResourceLibrary->GetSuperSkillCutSceneVisualEffect(effectId);
    // Kept with the caster until EmitSkillInvokeEffect recycles it. Storing it before the null
    // check also clears an older entry when this hero has no such effect.
    caster.SkillController->UltCutSceneEffectCache = effect;
    if (!effect) return;
    effect->UpdateTransform(caster.Position(), caster.Rotation());
    effect->LaunchEffect(Game::BattleInfo ? Game::BattleInfo->BattleSpeed() : 1);
}

// Called by the camera and again on completion; only the first call after the portrait was shown
// restores the appearance.
void SkillCommand::EndCutIn() {
    if (std::exchange(isCutInShown, false) && skillInvoker) skillInvoker->SetCutSceneAppearance(false);
}

void SkillCommand::AbortCutScene(const std::exception& error) {
    LogError(Format("The cut scene of skill {0} failed: {1}", skillData->Index, error.what()));
    // Without this the battle would stay paused after the error.
    CompleteCutSceneSkill();
}

void SkillCommand::ApplySkillTargets(const UnitList& applyTargets, float hpOutputScale) {
    Strike(applyTargets, hpOutputScale, false);
}

// Takes the HP at once but holds back the after-effects until the cut scene has ended.
void SkillCommand::CacheSkillTargets(const UnitList& applyTargets, float hpOutputScale) {
    Strike(applyTargets, hpOutputScale, true);
}

// The list is taken by value, so a hit that changes the caller's list does not disturb the loop.
void SkillCommand::Strike(UnitList targets, float hpOutputScale, bool deferAfterEffects) {
    for (auto& ref : targets) {
        // Checked at each unit's turn, because an earlier hit may have taken it out of the battle.
        if (!IsInBattle(ref)) continue;
        auto& target = *ref;
        // The buff comes before the hit is resolved, so the result can already reflect it.
        target.ApplySkillBuff(skillInvoker, skillData, /*setAsPassive=*/false, /*forceRemainDuration=*/false);
        auto result = SkillOutputResult::ResolveHit(skillInvoker.get(), &target, *skillData, hpOutputScale);
        if (deferAfterEffects) applyTargetsCache.emplace_back(ref, result);
        target.ApplyHPOutputResult(skillInvoker, ref, result);
        EmitSkillApplyEffect(target);
        if (!deferAfterEffects) target.ApplySkill(skillInvoker, ref, skillData, result);
    }
}

void SkillCommand::CompleteCutSceneSkill() {
    // Several paths can lead here for the same cast; only the first gets past this line.
    if (!std::exchange(cutSceneId, 0)) return;
    if (Game::BattleUI) Game::BattleUI->SetCutScenePause(false);
    // Normally the camera has done these two; a cast that is cut short has not got that far.
    std::exchange(onCutSceneEnd, {})();
    EndCutIn();
    // The caster may no longer exist. The remaining steps do not depend on it, so the command
    // still completes.
    if (auto* caster = skillInvoker.get()) {
        caster->IgnoreTimeScale(false);
        if (caster->CutSceneCamera) caster->CutSceneCamera->CompleteCutSceneEffect();
        caster->OnCutSceneSkillCompleted();
    }
    // The cache is emptied before the loop, so each held-back result is applied once. Units that
    // have left the battle since their hit are passed over.
    for (auto& [target, result] : std::exchange(applyTargetsCache, {}))
        if (IsInBattle(target)) target->ApplySkill(skillInvoker, target, skillData, result);
    CompleteSkill();
    // Comes last, when the pause is lifted and the skill is complete.
    StartCutSceneTutorial();
}

void SkillCommand::StartCutSceneTutorial() const {
    // Simulated battles never start a tutorial.
    if (!Game::BattleInfo || Game::BattleInfo->IsSimulation()) return;
    auto tutorial = GameTable::Tutorial->GetInBattleDataWithVarify(Game::BattleInfo->QuestData()->Index,
                                                                   TutorialTriggerType::OnCutsceneSkillComplete,
                                                                   std::to_string(skillData->SkillGroup));
    // A tutorial the player has already finished is not shown again.
    if (!tutorial || Game::PlayerData()->records->IsTutorialDone(tutorial->Index)) return;
    Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialBattleCastUltimate);
    TutorialManager::instance().StartTutorial(tutorial, {});
}

void SkillCommand::CompleteSkill() {
    // Empties the animator's skill handlers first, so that later animation events no longer reach
    // this cast.
    if (skillInvoker && skillInvoker->AnimatorController) skillInvoker->AnimatorController->IntegrateSkillEvent({}, {});
    onSkillCompleted();
}

void SkillCommand::EmitSkillInvokeEffect() const {
    auto& caster = *skillInvoker;
    if (!skillData->InvokeVfxId.empty()) EmitOneShotVisualEffect(skillData->InvokeVfxId, caster.Position(), caster.Rotation());
    bool isSuper = skillData->SkillFlag == ESkillFlag::Super;
    // The cut scene's effect gives way to the invoke effect. Clearing the cache along with it
    // prevents a second recycling.
    if (isSuper && caster.SkillController)
        if (auto effect = std::exchange(caster.SkillController->UltCutSceneEffectCache, nullptr)) effect->Recycle();
    PlaySkillSound(skillData->InvokeSfxId);
    // The voice of a super skill is played by the handler bound in the constructor.
    if (!isSuper) PlaySkillVoice(*skillData);
}

void SkillCommand::EmitSkillAreaEffect(Vector3 position, Quaternion rotation) const {
    if (!skillData->AreaVfxId.empty()) EmitOneShotVisualEffect(skillData->AreaVfxId, position, rotation);
    PlaySkillSound(skillData->AreaSfxId);
}

void SkillCommand::EmitAreaEffectAtCaster() { EmitSkillAreaEffect(skillInvoker->Position(), skillInvoker->Rotation()); }

void SkillCommand::EmitSkillApplyEffect(BattleUnitBase& unit) const {
    auto& point = ApplyPointOf(unit, skillData->ApplyVfxPos);
    if (point && !skillData->ApplyVfxId.empty())
        EmitOneShotVisualEffect(skillData->ApplyVfxId, point->Position(), point->Rotation());
    // The sound does not depend on the effect: it plays even if the unit has no apply point.
    PlaySkillSound(skillData->ApplySfxId);
}

void SkillCommand::EmitOneShotVisualEffect(const std::string& effectId, Vector3 position, Quaternion rotation) const {
    auto effect = Game::BattleResourceLibrary->GetOneShotVisualEffect(effectId);
    effect->UpdateTransform(position, rotation);
    // Effects of a cut scene skill must run on while the battle's time is stopped, even if the cut
    // scene is skipped.
    effect->IgnoreTimeScale(HasCutScene);
    // The highlight layer is used only if the cut scene is really shown.
    effect->UpdateLayer(HasCutScene && !IsSkipCutScene() ? EGameLayer::SkillCutSceneHighlight : EGameLayer::Default);
    // Cut scene skills play their effects at normal speed; others follow the caster, so a
    // multiplier of 1.5 launches the effect with 1.5.
    effect->LaunchEffect(HasCutScene ? 1 : MotionMultiplier());
}

}  // namespace game
