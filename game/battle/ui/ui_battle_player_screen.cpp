#include "game/battle/ui/ui_battle_player_screen.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/ui/banners/cut_scene_skill_cg_player.h"
#include "game/battle/ui/banners/ui_battle_message_popup_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/controls/ui_battle_pause_panel_controller.h"
#include "game/battle/ui/info/ui_battle_main_info.h"
#include "game/battle/units/hero_battle_unit.h"

namespace game {

REGISTER(UIBattlePlayerScreen)

void UIBattlePlayerScreen::Init(const Cards& battleCards, Action<> opened) {
    UIBattleMainBase::Init(battleCards, std::move(opened));
    curBattleCard = battleCards;
    info->Init();
    pausePanelController->Init();
    using CutIn = game::CutSceneSkillCGPlayer;
    auto onLoaded = [this](CutIn& cutIn) {
        cutSceneCGPlayer = &cutIn;
        SetShown(cutSceneCGPlayer, true);
    };
    Game::UIManager().GetUICanvas<CutIn>(CutIn::AssetName, {this, onLoaded});
}

void UIBattlePlayerScreen::OnBattleStart() {
    if (!IsTutorialStage()) info->Follow(*Game::BattleUnitManager->BattleTimer());
    messagePopupController->HideSummonReminder();
}

void UIBattlePlayerScreen::OnBattleEnd() {
    EndCutScneUI();  // also for an ultimate that was fired but never cast
    UIBattleMainBase::OnBattleEnd();
}

void UIBattlePlayerScreen::OnDestroy() {
    if (IsInCutScene()) UIBattlePlayerScreen::EndCutScneUI();
    else Game::SetClickEffectVisible(true);
    UIBattleMainBase::OnDestroy();
}

void UIBattlePlayerScreen::ShowPausePanel() { pausePanelController->ShowPausePanel(); }

void UIBattlePlayerScreen::RequestResumeBattle() { pausePanelController->RequestResumeBattle(); }

// Normally the hero's card ends the cut-in, but a hero may have no card, or die first.
void UIBattlePlayerScreen::AddSkillButton(HeroBattleUnit& hero) {
    auto endOwnCutScene = [this, index = hero.TrueUnitData()->Index] {
        if (cutSceneUnitIndex == index) EndCutScneUI();
        else if (!IsInCutScene()) Game::SetClickEffectVisible(true);  // the card hides them before the cast starts
    };
    hero.OnCutSceneSkillCompleted += {this, endOwnCutScene};
    hero.DeadHandler += {this, endOwnCutScene};
}

CutSceneSkillCGPlayer* UIBattlePlayerScreen::CutSceneSkillCGPlayer() const { return cutSceneCGPlayer.get(); }

void UIBattlePlayerScreen::StartCutSceneUI(const BattleUnitData& unitData, int skillId, Action<> skipAction) {
    if (!cutSceneCGPlayer) return;
    if (!Game::BattleInfo->SkipUltimate()) LaunchCutIn(unitData, skillId, std::move(skipAction));
    else if (auto skill = GameTable::Skill->Find(unitData.SpecialSkillIndex))
        cutSceneCGPlayer->SetSkillContent(Game::GetParsedSkillTip(skill->Description, *skill));
    cutSceneUnitIndex = unitData.Index;
    Lock();
    UICamera::Instance()->SetCullingMask(game::CutSceneSkillCGPlayer::layerMask);
}

void UIBattlePlayerScreen::LaunchCutIn(const BattleUnitData& unitData, int skillId, Action<> skipAction) {
    skillIdCache = skillId;
    auto& skill = *GameTable::SkillData(skillId);
    std::string line = skill.GetDialogueId();
    std::string content = line.empty() ? "" : Game::GetParsedSkillTip(skill.Description, skill);
    auto card = std::ranges::find(curBattleCard, unitData.Index, [](auto& deckCard) { return deckCard->cardId; });
    cutSceneCGPlayer->Launch(unitData, card == curBattleCard.end() ? nullptr : card->get(), MessageOf(line), content,
                             std::move(skipAction));
}

void UIBattlePlayerScreen::EndCutScneUI() {
    cutSceneUnitIndex = 0;
    Unlock();
    if (cutSceneCGPlayer) cutSceneCGPlayer->SetSkip(false);  // it would still take touches while it is not drawn
    if (auto* camera = UICamera::Instance()) camera->ResetCullingMask();
    Game::SetClickEffectVisible(true);
}

void UIBattlePlayerScreen::OpenSkipSkill() {
    if (!cutSceneCGPlayer) return;
    cutSceneCGPlayer->SetSkip(!IsTutorialStage());
    cutSceneCGPlayer->SetSkillTitleActive(true);
    cutSceneCGPlayer->SetSkillContentActive(false);
}

void UIBattlePlayerScreen::CloseSkipSkill() {
    if (!cutSceneCGPlayer) return;
    cutSceneCGPlayer->SetSkip(false);
    cutSceneCGPlayer->SetSkillTitleActive(false);
    cutSceneCGPlayer->SetSkillContentActive(true);
}

}  // namespace game
