/*
 * Drives a battle card by what its squad and its hero report. Init lays the card out for its data;
 * after that the summon and death handlers switch its effects, pips and warning. A hero's charge
 * arrives through the events that SetupHeroUltSkill subscribes to, is kept in heroUltChargeAmount,
 * and decides both the look of the portrait and whether a tap fires. A fired ultimate opens the
 * cut scene from a callback, and the hero's completion event ends it.
 */
#include "game/battle/ui/cards/ui_card_battle.h"

#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/ui/banners/cut_scene_skill_cg_player.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/battle/ui/ui_battle_main_base.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/hero_battle_unit.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"

namespace game {

REGISTER(UICardBattle)
REGISTER(UIBattleUnitCard)

namespace {
void EndTutorialStep(TutorialEventType event) {
    if (TutorialManager::CheckExist()) TutorialManager::instance().EndTutorialStep(event);
}
}  // namespace

void UICardBattle::Init(Shared<PlayerCardData> cardData) {
    playerCardData = std::move(cardData);
    battleUnitData = playerCardData->UnitData();
    battleUnitAmount = playerCardData->amount;
    curFlag = EBattleCardFlag::Summoned;
    basicCard->Set(battleUnitData, playerCardData->skin, LinkDataOf(*playerCardData), playerCardData->plus, true);
    basicCard->SetLevelBarVisible(false);
    basicCard->SetEffect(CardEffectType::None);
    // The icon is measured before the OnSkillProgressUpdated(0) below, which places the charge bar
    // by this rectangle.
    iconRect = basicCard->Icon().GetRectTransform().GetRect();

    requiredManaCanvasGroup->SetAlpha(0);
    hintObj->SetAlpha(0);
    SetShown(launchUltButton, false);
    SetShown(conditionLockImage, false);
    ShowPips(0, 0);
    RefreshWarningInfo(battleUnitAmount);
    OnSkillProgressUpdated(0);
    for (auto& effect : {selectedEffect, manaCanSummonEffect, manaCanReviveEffect}) effect->Stop();
    if (GameTable::Tutorial->CheckInBattleTutorial(BattleQuest().Index)) AddTutorialTag();
}

void UICardBattle::AddTutorialTag() {
    auto& tag = GetObject().GetOrAdd<TutorialUiTag>();
    tag.SetTag(Format("card_{0}", battleUnitData->Index), launchUltButton, /*canBeTarget=*/true, /*blockDragging=*/true);
    tag.onFocused = {this, &UICardBattle::ChargeForTutorial};
}

// The tutorial asks for the ultimate, and the battle may not have charged it yet.
void UICardBattle::ChargeForTutorial() {
    if (IsInBattle(heroUnit)) heroUnit->SkillController->SetTutorailCounter();
}

const UICard& UICardBattle::BasicCard() const { return *basicCard; }

void UICardBattle::OnBattleUnitSummoned() {
    GetObject().SetActive(true);
    curFlag = EBattleCardFlag::Summoned;
    SetShown(deadIconShowUpEffect, false);
    basicCard->SetEffect(CardEffectType::Charge);
    manaCanSummonEffect->Stop();
    manaCanReviveEffect->Stop();
    basicCard->SetEffectChargeAmount(0, false);
    // A hero trades the mana cost for the ultimate button; other units get a full row of pips.
    if (battleUnitData->IsHero()) {
        FadeTo(requiredManaCanvasGroup, 0, 0.5);
        SetClickHandler(launchUltButton, {this, &UICardBattle::OnLaunchUltButtonClicked});
        SetShown(launchUltButton, true);
    } else {
        ShowPips(battleUnitData->SummonAmount, battleUnitData->SummonAmount);
    }
    EndTutorialStep(TutorialEventType::OnSummon);
}

void UICardBattle::OnBattleUnitDead(const BattleSquad& squad) {
    ShowPips(battleUnitData->IsHero() ? 0 : battleUnitData->SummonAmount, int(squad.AllUnitList().size()));
}

void UICardBattle::OnBattleUnitAllDead(const BattleSquad&) {
    curFlag = EBattleCardFlag::Dead;
    SetShown(deadIconShowUpEffect, true);
    deadIconShowUpEffect->Play();
    basicCard->SetEffect(CardEffectType::Gray);
    // Soldiers use up a stock. With 8 left and squads of 3, the first loss leaves 5, enough to
    // fade the mana cost in; the second leaves 2, so the fade is skipped and the warning shows.
    if (battleUnitData->IsSoldier()) {
        battleUnitAmount -= battleUnitData->SummonAmount;
        if (battleUnitAmount >= battleUnitData->SummonAmount) FadeTo(requiredManaCanvasGroup, 1, 0.5);
        RefreshWarningInfo(battleUnitAmount);
    } else if (battleUnitData->IsHero()) {
        SetShown(launchUltButton, false);
        SetClickHandler(launchUltButton, {});
        OnSkillProgressUpdated(0);
    }
    if (battleUnitAmount < 0) manaCanReviveEffect->Stop();
    ShowPips(0, 0);
}

// The first `total` pips are visible, and those from `alive` on show as dead: with 5 and 3, pips 0
// to 2 are alive, 3 and 4 are dead and the rest are hidden. A total of 0 hides the whole row.
void UICardBattle::ShowPips(int total, int alive) {
    for (int i = 0; auto& pip : aliveInfoImage) {
        SetShown(pip, i < total);
        pip->SetSpriteState(i >= alive);
        ++i;
    }
}

void UICardBattle::RefreshWarningInfo(int amount) {
    bool isShort = amount < battleUnitData->SummonAmount;
    SetShown(warningEffect, isShort);
    SetShown(warningText, isShort);
}

void UICardBattle::SetPVPSpecial() { SetShown(launchUltButton, false); }

// The old hero is released first. Otherwise it would go on driving this card, and setting the same
// hero twice would subscribe the handlers twice.
void UICardBattle::SetupHeroUltSkill(HeroBattleUnit& hero) {
    ClearHeroUltSkill();
    heroUnit = &hero;
    hero.OnSkillProgressUpdated += {this, &UICardBattle::OnSkillProgressUpdated};
    hero.OnCutSceneSkillCompleted += {this, &UICardBattle::OnSkillCompleted};
}

void UICardBattle::ClearHeroUltSkill() {
    if (!heroUnit) return;
    heroUnit->OnSkillProgressUpdated -= {this, &UICardBattle::OnSkillProgressUpdated};
    heroUnit->OnCutSceneSkillCompleted -= {this, &UICardBattle::OnSkillCompleted};
    // Cleared last, since both removals need the hero.
    heroUnit = nullptr;
}

// A charge above 0 moves the bar smoothly, while a reset to 0 snaps it into place.
void UICardBattle::OnSkillProgressUpdated(float amount) {
    heroUltChargeAmount = amount;
    RefreshUltSkillProgressPerform(amount > 0);
}

void UICardBattle::RefreshUltSkillProgressPerform(bool useTween) {
    // A started charge shows at least a tenth of the portrait, a full one nine tenths.
    float shown = heroUltChargeAmount == 0 ? 0 : std::min(heroUltChargeAmount, 1.f) * 0.8f + 0.1f;
    // With y at -50, a height of 100 and a charge of 0.5, shown is 0.5 * 0.8 + 0.1 = 0.5 and the
    // bar stands at 0.
    float barHeight = iconRect.y + shown * iconRect.height;
    basicCard->SetEffectChargeAmount(shown, true);
    ultChargeBarEffectRoot->SetActive(shown != 0);
    SetReadyEffect(heroUltChargeAmount >= 1);
    // A running tween would pull the bar away again after a snap, so it is ended before either
    // branch.
    chargeTween.Kill();
    if (useTween) {
        chargeTween = NewSequence()
                          .Append(MoveLocalY(ultChargeBarEffectRectTransform, barHeight, 0.3).SetEase(Ease::OutSine))
                          .Join(FillTo(ultChargeFrameImage, shown, 0.3).SetEase(Ease::OutSine));
    } else {
        ultChargeBarEffectRectTransform->SetLocalPosition({0, barHeight, 0});
        ultChargeFrameImage->SetFillAmount(shown);
    }
}

void UICardBattle::SetReadyEffect(bool isReady) {
    // Every progress update gets here. Without this return, each one that finds the charge full
    // would play the sound again.
    if (ultLaunchableEffectRoot->GetObject().ActiveSelf() == isReady) return;
    SetShown(ultLaunchableEffectRoot, isReady);  // it plays whenever it is active
    if (isReady) Game::PlayOneShotSFX("sou_016");
}

void UICardBattle::OnLaunchUltButtonClicked() {
    if (heroUltChargeAmount < 1) {
        ShowHintMessage(EBattleCardHint::LackCharge);
        return;
    }
    auto* cutIn = Game::BattleUI->UIBattleMain()->CutSceneSkillCGPlayer();
    // The charge is not reset yet, so a tap refused here costs the player nothing.
    if (!IsInBattle(heroUnit) || (cutIn && cutIn->IsCgTweening())) return;
    // The charge is spent before the skill is invoked, so a second tap finds less than 1 and only
    // gets the hint.
    OnSkillProgressUpdated(0);
    Game::SetClickEffectVisible(false);
    Action<> skip{heroUnit.get(), &BattleUnitBase::SkipSuperSkill};
    Action<> onCutSceneStart(this, [unit = heroUnit->TrueUnitData(), skip] {
        Game::BattleUI->StartCutSceneUI(*unit, unit->SpecialSkillIndex, skip);
        EndTutorialStep(TutorialEventType::OnClickCutSceneSkill);
    });
    heroUnit->InvokeSuperSkill(onCutSceneStart, {});
}

void UICardBattle::OnSkillCompleted() { Game::BattleUI->UIBattleMain()->EndCutScneUI(); }

void UICardBattle::ShowHintMessage(EBattleCardHint hint) {
    if (EnumUtils::Attribute<StringAttribute>(hint)) hintText->SetText(Game::GetEnumMessage(hint));
    hintObj->SetAlpha(1);
    // An earlier hint may still be fading and would dim this one. The new hint stays for 1 second
    // and is gone after 1.4.
    KillTweens(hintObj);
    FadeTo(hintObj, 0, 0.4).SetDelay(1).SetEase(Ease::InSine);
}

}  // namespace game
