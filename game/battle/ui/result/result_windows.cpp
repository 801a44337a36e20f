/*
 * Fills the soldier cards with losses, the window that asks for a number of chases, the strip that
 * shows that number, and the unlocked quest notice. In the chase window each slider change goes
 * through OnChaseCountChanged, which stores the count, updates the cost and locks the confirm
 * button when the player owns too little. Confirming hides the window and passes the stored count
 * to the callback given in Set. The strip and the notice have routines that a screen can await.
 */
#include "game/battle/ui/result/result_windows.h"

#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(BattleResultSoldierLoss)
REGISTER(BattleResultChase)
REGISTER(BattleResultChaseModule)
REGISTER(BattleResultUnlockQuestWindow)

void BattleResultSoldierLoss::Init(int battleUnitId, int lossAmount, int remainAmount, bool playerWon, int baseSorting) {
    soldierUnitId = battleUnitId;
    isPlayerWin = playerWon;
    uiCard->Set(battleUnitId);
    lossAmountBgImg->SetSpriteState(lossAmount > 0);
    lossAmountText->SetText(Format("-{0}", lossAmount));
    // 99 is written out, while 100 and above become "99+".
    remainAmountText->SetText(remainAmount < 100 ? ToText(remainAmount) : "99+");
    remainAmountText->SetTextColor(remainAmount < 0 ? ETextColor::Red : ETextColor::White);
    bannerInTrial->SetActive(false);
    // Adds to the order the layer already has, so offsets within the card survive. A second Init
    // on the same card would add baseSorting again.
    inTrialCanvas->SetSortingOrder(inTrialCanvas->SortingOrder() + baseSorting);
    if (auto* group = inTrialParticleEffect->Get<SortingGroup>()) group->SetSortingOrder(group->SortingOrder() + baseSorting);
    // The loss starts invisible at zero scale until ShowLossAmount scales it to 1.
    SetUniformScale(*lossAmountTransform, 0);
}

void BattleResultSoldierLoss::MoveTo(Vector3 targetPos, float moveDuration, bool isFinalMove) {
    auto move = MoveWorld(&GetTransform(), targetPos, moveDuration).SetEase(Ease::Linear);
    // The trial banner is decided only when the last move of a won battle completes; other moves
    // end without a callback.
    if (isPlayerWin && isFinalMove) move.OnComplete({this, &BattleResultSoldierLoss::InitEffect});
}

void BattleResultSoldierLoss::InitEffect() {
    inTrialText->SetText(Game::GetMessage("1263"));  // on trial
    bannerInTrial->SetActive(IsOnTrial());
    if (IsOnTrial()) inTrialParticleEffect->Play();
    else inTrialParticleEffect->Stop();
}

bool BattleResultSoldierLoss::IsOnTrial() const {
    auto arm = GameTable::Arm->Find(soldierUnitId);
    if (!arm) return false;
    auto trainsThem = [&](auto& building) { return building->buildingId == arm->RequiredBuildingIndex; };
    // A required index below 1 names no building and counts as on trial at once. With a required
    // index of 5, the result is true only if no building in the player's list has buildingId 5.
    return arm->RequiredBuildingIndex < 1 || std::ranges::none_of(Game::PlayerData()->buildings->buildingList, trainsThem);
}

void BattleResultChase::Set(ChaseData data) {
    constexpr auto maxChasesParameter = "_336";
    // Stored first, because the icon, the cards and the owned amount below are read from
    // chaseData.
    chaseData = std::move(data);
    requireItemIcon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(chaseData.requiredId)->Icon));
    // Has to come before the final OnChaseCountChanged, which reads the slider's maximum for the
    // title.
    countSlider->Set(1, Game::GetParameterTableValue(maxChasesParameter), 1);
    ClearEntries(*layoutContent);
    soldierLosses.clear();
    while (soldierLosses.size() < chaseData.playerCards.size())
        soldierLosses.push_back(&AddEntry(soldierLossSample, *layoutContent));
    OnChaseCountChanged(1);
}

void BattleResultChase::OnChaseCountChanged(float value) {
    chaseCount = ToInt(value);
    // With 25 owned and a cost of 10, a count of 3 gives "25 / 30" in red and a disabled confirm
    // button; a count of 2 gives "25 / 20" in white.
    bool isAffordable = ValidateChaseCount(chaseCount);
    for (auto& card : soldierLosses) SetShown(card, false);
    requiredCountText->SetText(Format("{0} / {1}", Owned(), chaseCount * chaseData.requiredCount));
    requiredCountText->SetTextColor(isAffordable ? ETextColor::White : ETextColor::Red);
    sliderTitleText->SetText(Game::GetMessage("375", chaseCount, countSlider->MaxValue()));  // "Pursuits: {0} / {1}"
    confirmButton->SetInteractable(isAffordable);
}

void BattleResultChase::OnButtonClickConfirm() {
    OnButtonClickClose();
    // chaseCount is the value of the last slider change, or 1 from Set if the slider was not
    // moved.
    chaseData.callback(chaseCount);
}

void BattleResultChaseModule::SetModule(EModuleMode mode, int count) {
    chaseBg->SetSpriteState(int(mode));
    chaseCountText->SetText(Format("X {0}", count));
}

Routine BattleResultChaseModule::ShowPerform() {
    MoveAnchoredX(chaseRect, -595, 0.175).SetEase(Ease::Linear);
    co_await Seconds(0.175);
}

void BattleResultUnlockQuestWindow::Init() {
    // Both parts stay hidden until PerformSequence shows the particles and, 0.3 seconds later, the
    // text.
    particle->SetActive(false);
    SetShown(contentText, false);
}

Routine BattleResultUnlockQuestWindow::PerformSequence(std::string messageIndex) {
    contentText->SetText(Game::GetMessage(messageIndex));
    Game::PlayOneShotSFX("sou_004");
    particle->SetActive(true);
    co_await Seconds(0.3);
    SetShown(contentText, true);
}

}  // namespace game
