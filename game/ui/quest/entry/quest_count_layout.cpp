/*
 * Shows how many entries are left for a quest type and sells more of them. Start reads the limits
 * from the table, and each daily quest update recalculates the count and the state of the buy
 * button. A purchase looks up the price for the number already made and asks for confirmation.
 */
#include "game/ui/quest/entry/quest_count_layout.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(QuestCountLayout)

void QuestCountLayout::Awake() { subscriptions.Add(EPlayerDataEvent::UpdateDailyQuest, {this, &QuestCountLayout::Refresh}); }

void QuestCountLayout::Start() {
    maxQuestCount = GameTable::QuestCount::GetMaxCount(questType);
    buyLimit = GameTable::QuestCount::GetBuyLimit(questType);
    buyUnit = GameTable::QuestCount::GetBuyUnit(questType);
    if (ticketAddBtn) {
        SetClickHandler(ticketAddBtn, {this, &QuestCountLayout::OnBuyTicket});
        SetShown(ticketAddBtn, buyLimit > 0);
    }
    Refresh();
}

void QuestCountLayout::Refresh() {
    RefreshCount();
    RefreshTicketAddBtn();
}

void QuestCountLayout::RefreshCount() {
    constexpr auto countOfMost = "2341";
    // Bought entries add to the daily maximum: 3 + 2 bought - 4 played leaves 1.
    int left = maxQuestCount + QuestUtils::BoughtCount(questType) - Game::PlayerData()->records->GetPlayCount(questType);
    auto color = QuestUtils::HexOf(left < 1 ? ETextColor::Red : ETextColor::White);
    // The colour tag opens in the first argument and closes in the second, so it spans both
    // numbers.
    count->SetText(Game::GetMessage(countOfMost, Format("<color={0}>{1}", color, left), Format("{0}</color>", maxQuestCount)));
}

void QuestCountLayout::RefreshTicketAddBtn() {
    if (ticketAddBtn) ticketAddBtn->SetInteractable(PurchasesMade() < buyLimit);
}

// Converts entries to purchases: 6 bought in units of 3 make 2. A unit of 0 gives 0 instead of
// dividing by zero.
int QuestCountLayout::PurchasesMade() const { return buyUnit ? QuestUtils::BoughtCount(questType) / buyUnit : 0; }

const ChargeData* QuestCountLayout::GetTicketCharge() const {
    if (questType == EQuestType::AreaMapStage || questType == EQuestType::Collab)
        return &QuestUtils::TicketCharge(questType, PurchasesMade());
    // "Entries for this quest type have no price"
    LogError("[QuestCountLayout] 未實作購買此任務類型的任務次數charge資料: " + ToText(questType));
    return nullptr;
}

void QuestCountLayout::OnBuyTicket() {
    constexpr auto freeDiamonds = "ite_02", paidDiamonds = "ite_03";
    auto* price = GetTicketCharge();
    if (!price) return;
    std::string currency;
    // For a price in anything but diamonds, the currency name stays empty.
    if (TableUtils::IsDiamondAll(price->Type))
        currency = Game::GetMessage(TableUtils::IsDiamond(price->Type) ? paidDiamonds : freeDiamonds);
    Game::ShowMessageBoxCurrencyCustom(*price, QuestUtils::TicketOffer(questType, *price, currency, buyUnit),
                                       {this, [this] { QuestUtils::BuyCount(questType, buyUnit); }});
}

}  // namespace game
