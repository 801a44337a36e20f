/*
 * Repeats a quest several times without a battle: the player picks a count, sees its cost and gets
 * the combined rewards. Init must come first, as it loads the quest and the result data that the
 * other steps read. Each slider change recomputes the cost, and the button checks it before
 * starting the request. The request buys missing entries, submits the result, fills the reward
 * list and starts the animation. battleResultData carries the chosen count into the request and
 * the rewards back out.
 */
#include "game/ui/quest/entry/ui_sweep.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(SweepRequireItem)
REGISTER_SCREEN(UISweep, UISweep::AssetName)

void SweepRequireItem::Set(std::int64_t requireCount, std::int64_t playerAmount) {
    // Owned comes before required: 3 owned of 5 reads "3/5" in red, while 5 of 5 is white.
    countText->SetText(Format("{0}/{1}", playerAmount, requireCount));
    countText->SetTextColor(playerAmount < requireCount ? ETextColor::Red : ETextColor::White);
}

void UISweep::Awake() {
    UICanvasBase::Awake();
    sweepAnimator->Expect({}, "win");
}

// Item changes redraw the cost only while the screen is enabled.
void UISweep::OnEnable() { subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &UISweep::RefreshCost}); }

void UISweep::OnDisable() {
    subscriptions.Clear();
    // Stops an unfinished reveal, so it doesn't go on with a disabled screen.
    reveal.Kill();
    holdNotices.Release();
}

void UISweep::Init(int questId) {
    questData = GameTable::QuestData(questId);
    battleResultData = BattleResultData::GenerateSweepData(questId, questData->BattleMode);
    questCount = Game::PlayerData()->records->GetDailyQuestCount(questId);
    sweepCountLayout->SetActive(true);
    sweepResultLayout->SetActive(false);

    // Resource dungeons add the entries still for sale: 1 left, a limit of 3 and 1 already bought
    // give 1 + 3 - 1 = 3.
    int most = questCount.left;
    if (EQuestTypeExtension::IsResourceDungeon(questData->QuestType))
        most += ToInt(Game::GetParameterTableValue("CHALLENGE_PURCHASE_COUNT")) - QuestUtils::BoughtCount(questData->QuestType);
    // The slider starts at 1, so its maximum must not fall below that even with no entries left.
    most = std::max(most, 1);
    countSlider->Set(float(most), float(most), 1);
}

// Reads the quota again after a purchase and reworks the cost for the count that is still
// selected.
void UISweep::RefreshCounts() {
    questCount = Game::PlayerData()->records->GetDailyQuestCount(questData->Index);
    OnSliderValueChanged(countSlider->Value());
}

// For a resource dungeon, a sweep of 5 with 2 entries left has to buy 3. Other quest types never
// buy here.
int UISweep::CountToBuy() const {
    return EQuestTypeExtension::IsResourceDungeon(questData->QuestType) ? std::max(battleResultData->sweep - questCount.left, 0)
                                                                        : 0;
}

void UISweep::OnSliderValueChanged(float value) {
    constexpr auto countOfMost = "2341", usesEnergy = "2785", usesDiamonds = "2786";
    if (!questData) return;
    // Also stores the count in the result data, from which CountToBuy and the request read it.
    int count = battleResultData->sweep = ToInt(value);
    sweepCountText->SetText(Game::GetMessage(countOfMost, count, ToInt(countSlider->MaxValue())));

    bool costGrows = EQuestTypeExtension::IsResourceDungeon(questData->QuestType);
    int runsToday = questCount.total - questCount.left;
    requiredEnergy = 0;
    // Summed run by run because a resource dungeon's energy depends on the runs already made
    // today. With a total of 3 and 2 left, a count of 2 prices runs 1 and 2.
    for (int run = 0; run < count; ++run)
        requiredEnergy += costGrows ? Game::GetQuestRequireEnergy(questData->Index, runsToday + run) : questData->RequiredEnergy;
    // Widening the count first keeps the multiplication out of int arithmetic.
    requiredDiamond = std::int64_t(CountToBuy()) * GameTable::ChargeData("CHALLENGE_CHARGE")->value;
    SetShown(requireItem1, CountToBuy() > 0);
    sweepHintText->SetText(Game::GetMessage(CountToBuy() > 0 ? usesDiamonds : usesEnergy));
    RefreshCost();
}

void UISweep::RefreshCost() {
    auto& items = *Game::PlayerData()->items;
    requireItem0->Set(requiredEnergy, items.Energy());
    requireItem1->Set(requiredDiamond, items.DiamondFree());
}

void UISweep::OnButtonClickSweep() {
    auto& items = *Game::PlayerData()->items;
    // Energy is checked before diamonds, so a player short of both sees the energy offer. Refuse
    // keeps a second click from starting another request.
    if (items.Energy() < requiredEnergy) QuestUtils::OfferEnergy();
    else if (items.DiamondFree() < requiredDiamond) Game::ShowMessageBoxDiamond([] {}, [] {});
    else StartRoutine(this, "request", IfRunning::Refuse, StopWhen::Inactive, RequestSweep());
}

Routine UISweep::RequestSweep() {
    // Missing entries are bought before the sweep is submitted, and a failed purchase ends the
    // routine without submitting it.
    if (int missing = CountToBuy()) {
        auto purchase = co_await PendingResponse<DBuyCount>(
            [&](Action<DBuyCount&> receive) { QuestUtils::BuyCount(questData->QuestType, missing, receive); });
        if (!purchase || !purchase->Succeeded()) co_return;
        RefreshCounts();
    }
    // A member rather than a local, so the hold outlasts this routine; OnDisable releases it.
    holdNotices = ScopedDelayNotice();
    auto response = co_await ServerAPI::RequestQuestResult.SendAsync(UQuestResult(*battleResultData));
    if (!response || !response->Succeeded()) co_return;

    sweepCountLayout->SetActive(false);
    battleResultData->SetResponseData(*response);
    // Removes the entries of an earlier sweep, which would otherwise be listed again.
    ClearEntries(*rewardContent);
    for (auto* amounts : {&battleResultData->ItemRewards, &battleResultData->ItemBonus})
        for (auto& [id, amount] : *amounts) ItemReward::AddTo(*rewardContent, itemRef, id, amount);
    PlaySweepPerform();
}

void UISweep::PlaySweepPerform() { StartRoutine(this, "perform", IfRunning::Refuse, StopWhen::Inactive, SweepPerform()); }

Routine UISweep::SweepPerform() {
    constexpr auto skip = "1506", close = "1252";
    SetOperation(skip, 0, {this, &UISweep::SkipAnimation});
    EnableOperation(true);
    animationNumberText->SetText(ToText(battleResultData->sweep));
    sweepProcessCanvasGroup->SetAlpha(1);
    resultCanvasGroup->SetAlpha(0);
    sweepResultLayout->SetActive(true);
    // Resets the animator. After an earlier sweep it could still be in "win", and the wait below
    // would end at once.
    sweepAnimator->Rebind();
    Game::PlayOneShotSFX("sou_072");
    sweepResultRect->SetSizeDelta({980, 670});

    // Both the normal end and SkipAnimation lead to "win", so they continue through the same
    // reveal.
    co_await Until([this] { return sweepAnimator->IsIn("win"); });
    // The buttons stay off while the result unfolds, and the action changes from skip to close
    // before they return.
    EnableOperation(false);
    SetOperation(close, 1, {this, &UISweep::Close});
    // Stored so that OnDisable can stop it.
    reveal = NewSequence()
                 .Append(FadeTo(sweepProcessCanvasGroup, 0, 0.25))
                 .Append(Resize(sweepResultRect, {980, 970}, 0.7).SetEase(Ease::OutBack))
                 .Append(FadeTo(resultCanvasGroup, 1, 0.25))
                 .OnComplete({this, [this] { EnableOperation(true); }});
}

void UISweep::SkipAnimation() {
    Game::PlayOneShotSFX("sou_070");
    sweepAnimator->Play("win");
}

void UISweep::SetOperation(const char* labelId, int imageState, Action<> action) {
    operationButton->labelText->SetText(Game::GetMessage(labelId));
    buttonImage->SetSpriteState(imageState);
    // The button and the full-area control always get the same action, so a tap on either skips or
    // closes.
    SetClickHandler(operationButton, {this, [action] { action(); }});
    SetClickHandler(operationAllAreaButton, {this, [action] { action(); }});
}

void UISweep::EnableOperation(bool enable) {
    operationButton->SetInteractable(enable);
    operationAllAreaButton->Interactable = enable;
}

}  // namespace game
