/*
 * Adds to the basic unit what a hero needs: its states, its ultimate with a cut scene camera, and
 * a victory pose. Init registers the states first and then sets up the ultimate. For the player's
 * heroes, the skill controller's charge flows through UpdateSuperSkillProgress to the listeners.
 */
#include "game/battle/units/hero_battle_unit.h"

#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/field/cut_scene_camera.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/states/moving_states.h"
#include "game/battle/states/passive_states.h"
#include "game/battle/states/skill_state.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/battle/units/warrior_battle_unit.h"

namespace game {

REGISTER(HeroBattleUnit)

void HeroBattleUnit::Init() {
    BattleUnitBase::Init();
    AddState<SummonState>();
    AddMovableUnitStates(*this);
    if (Game::BattleInfo->QuestType() == EQuestType::ARPG) AddState<WalkState>();
    // Looks the state up among those registered so far, so it has to come after they are added.
    // InvokeSuperSkill depends on the result.
    skillState = dynamic_cast<SkillState*>(GetBattleState(EBattleState::Skill));
    InitSuperSkill();
}

void HeroBattleUnit::InitSuperSkill() {
    // An index below 1 means no skin, and the camera is then chosen with an empty postfix.
    auto* skin = SkinIndex() >= 1 ? GameTable::HeroSkinData(SkinIndex()).get() : nullptr;
    auto rig =
        Game::BattleResourceLibrary->GetCutSceneSkillCamera(TrueUnitData()->GetCutSceneCameraId(skin ? skin->ModulePostfix : ""));
    TransformUtils::SetParentAndResetLocalStats(rig->GetTransform(), GetTransform());
    CutSceneCamera = rig->GetInChildren<game::CutSceneCamera>();
    CutSceneCamera->Init(SceneMainCamera::Instance()->Cam(), *this);

    Game::BattleUI->AssignHeroSkillButton(*this);
    if (campInfo.isPlayerCamp) SkillController->OnSuperSkillUpdated += {this, &HeroBattleUnit::UpdateSuperSkillProgress};
}

void HeroBattleUnit::InvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd) {
    skillState->ForceInvokeSuperSkill(std::move(onCutSceneStart), std::move(onCutSceneEnd));
}

void HeroBattleUnit::UpdateSuperSkillProgress(float progress) {
    // Repeated values are dropped, except full charge: 0.5 twice raises one event, 1 twice raises
    // two.
    if (progress != 1 && progress == superSkillProgress) return;
    superSkillProgress = progress;
    OnSkillProgressUpdated(progress);
}

void HeroBattleUnit::OnBattleEnd(bool isVictory) {
    BattleUnitBase::OnBattleEnd(isVictory);
    if (!isVictory || !campInfo.isPlayerCamp) return;
    // The polymorph is undone before the controller is used for the win motion.
    RecoverPolymorph(false);
    if (AnimatorController) AnimatorController->PlayAnimatorMotion(EAnimatorMotion::Win);
}

}  // namespace game
