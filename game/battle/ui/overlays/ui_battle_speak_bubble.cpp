#include "game/battle/ui/overlays/ui_battle_speak_bubble.h"

#include "game/battle/skills/skill_controller.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {

REGISTER(UIBattleSpeakBubble)

namespace {
float BubbleOffset(EBodySize size) {
    switch (size) {
        case EBodySize::Small: return 55;
        case EBodySize::Medium: return 70;
        case EBodySize::Large: return 85;
        case EBodySize::Gigantic: return 110;
    }
    return 0;
}
}  // namespace

void UIBattleSpeakBubble::Init(BattleUnitBase& unit) {
    StopListening();
    battleUnit = &unit;
    unit.OnHeroUnitSummoned += {this, &UIBattleSpeakBubble::ShowHeroSummonSpeakBubble};
    unit.OnAdvanceSkillLaunched += {this, &UIBattleSpeakBubble::ShowAdvanceSkillSpeakBubble};
    unit.OnUltSkillLaunched += {this, &UIBattleSpeakBubble::ShowUltSkillSpeakBubble};
    unit.OnAssignSkillLaunched += {this, &UIBattleSpeakBubble::ShowAssignSkillSpeakBubble};

    if (!templatePosition) templatePosition = rectTransform->AnchoredPosition();
    rectTransform->SetAnchoredPosition(*templatePosition + Vector2{0, BubbleOffset(unit.UnitData()->BodySize)});
    bool isPlayerCamp = unit.CampInfo().isPlayerCamp;
    for (auto& background : {normalPlayerBg, ultPlayerBg}) background->SetActive(isPlayerCamp);
    for (auto& background : {normalEnemyBg, ultEnemyBg}) background->SetActive(!isPlayerCamp);
    SetVisible(/*isVisible=*/false, /*useTween=*/false);
    GetObject().SetActive(false);
}

void UIBattleSpeakBubble::StopListening() {
    if (!battleUnit) return;
    battleUnit->OnHeroUnitSummoned -= {this, &UIBattleSpeakBubble::ShowHeroSummonSpeakBubble};
    battleUnit->OnAdvanceSkillLaunched -= {this, &UIBattleSpeakBubble::ShowAdvanceSkillSpeakBubble};
    battleUnit->OnUltSkillLaunched -= {this, &UIBattleSpeakBubble::ShowUltSkillSpeakBubble};
    battleUnit->OnAssignSkillLaunched -= {this, &UIBattleSpeakBubble::ShowAssignSkillSpeakBubble};
}

void UIBattleSpeakBubble::ShowHeroSummonSpeakBubble() {
    Say(battleUnit->UnitData()->HeroSummonDialogue, false, *normalDecoPlayerTweenPlayer);
}

void UIBattleSpeakBubble::ShowAdvanceSkillSpeakBubble() {
    Say(LineOf(ESkillFlag::Advance), false,
        battleUnit->CampInfo().isPlayerCamp ? *normalDecoPlayerTweenPlayer : *normalDecoEnemyTweenPlayer);
}

void UIBattleSpeakBubble::ShowAssignSkillSpeakBubble(int skillId) {
    Say(GameTable::SkillData(skillId)->GetDialogueId(), false, *normalDecoPlayerTweenPlayer);
}

void UIBattleSpeakBubble::ShowUltSkillSpeakBubble(bool isPlayerCamp) {
    Say(LineOf(ESkillFlag::Super), true, isPlayerCamp ? *ultDecoPlayerTweenPlayer : *ultDecoEnemyTweenPlayer);
}

std::string UIBattleSpeakBubble::LineOf(ESkillFlag flag) const {
    auto* skill = battleUnit->SkillController->GetSkillData(flag);
    return skill ? skill->GetDialogueId() : "";
}

void UIBattleSpeakBubble::Say(std::string_view messageId, bool isUltimate, TweenPlayer& decoration) {
    if (messageId.empty()) return;
    (isUltimate ? ultText : mainText)->SetText(Game::GetMessage(messageId));
    ultBubble->SetActive(isUltimate);
    normalBubble->SetActive(!isUltimate);
    decoration.PlayForward();
    Show(isUltimate);
}

void UIBattleSpeakBubble::Show(bool ignoreTimeScale) {
    constexpr double fade = 0.4;
    GetObject().SetActive(true);
    SetUniformScale(*rectTransform, 0.5f);
    canvasGroup->SetAlpha(0);
    mainSequence.Kill();
    mainSequence =
        NewSequence().Append(ScaleTo(rectTransform, maxSize, fade)).Join(FadeTo(canvasGroup, 1, fade).SetEase(Ease::InSine));
    mainSequence.AppendGap(1).Append(FadeTo(canvasGroup, 0, fade)).Join(ScaleTo(rectTransform, idleSize, fade));
    mainSequence.SetEase(Ease::InSine).SetUnscaled(ignoreTimeScale).OnComplete({this, [this] { GetObject().SetActive(false); }});
}

void UIBattleSpeakBubble::SetVisible(bool isVisible, bool useTween) {
    if (!isVisible && mainSequence.IsPlaying()) {
        mainSequence.Kill();
        canvasGroup->SetAlpha(0);
    }
    if (useTween) FadeTo(canvasGroup, isVisible ? 1 : 0, 0.2);
    else canvasGroup->SetAlpha(isVisible ? 1 : 0);
}

}  // namespace game
