// The flows around the daily count: buying entries, sweeping and skipping.
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/waits.h"
#include "game/ui/quest/entry/quest_info_vm.h"
#include "game/ui/quest/entry/quest_utils.h"
#include "game/ui/quest/entry/ui_sweep.h"

namespace game {

namespace {

// A message box shows its cancel button only if it has a cancel action.
Action<> AsCancel(Action<> done) {
    return done ? done : Action<>([] {});
}

// A player who cannot pay is led to the shop without a callback, so the flow ends before the box opens.
void OfferPurchase(const ChargeData& price, const std::string& product, Action<> buy, Action<> done) {
    // Swapping in an empty action makes sure that `done` runs once: AsCancel then sees the empty
    // one and supplies a cancel button that does nothing.
    if (!Game::IsCurrencyEnough(price.Type, price.value)) std::exchange(done, {})();
    Game::ShowMessageBoxCurrency(price, product, std::move(buy), AsCancel(done));
}

// Ends the holding back of notices, then shows a held one if there is any. `next` is handed to
// that notice, or called directly if none was held.
void ShowHeldNotice(const Action<>& next) {
    Game::SetDelayNotice(false);
    if (auto show = Game::DelayShowNotice()) show(next);
    else next();
}

}  // namespace

// Builds the confirm action of a purchase box. A failed purchase ends the flow through `done`. A
// successful one refreshes the quota first, then runs `next` with the same `done`, so the
// interrupted flow carries on.
Action<> QuestInfoVM::BuyThen(int count, EnterFunction next, Action<> done) {
    auto receive = [=, this](DBuyCount& response) {
        if (!response.Succeeded()) {
            done();
            return;
        }
        QuotaData.SetValue(model.GetQuestQuota(questId()));
        (this->*next)(done);
    };
    return {this, [=, this] { QuestUtils::BuyCount(questType(), count, {this, receive}); }};
}

void QuestInfoVM::OfferTickets(EnterFunction next, Action<> done) {
    int entries = GameTable::QuestCount::GetBuyUnit(questType());
    // The price depends on how many bundles were bought before: with a unit of 3 and 6 entries
    // bought, the step is 2. A unit of 0 gives step 0 and avoids a division by zero.
    auto& price = QuestUtils::TicketCharge(questType(), entries ? QuestUtils::BoughtCount(questType()) / entries : 0);
    auto* product = questType() == EQuestType::Collab ? "quest_collab_entries" : "quest_story_entries";
    OfferPurchase(price, Game::GetMessage(product, entries), BuyThen(entries, next, done), done);
}

// Offers entries only if they would help. The refusal itself has been shown.
void QuestInfoVM::ProcessQuestCountLimit(Action<> done) {
    constexpr auto noPurchasesLeft = "2372";
    auto& records = *Game::PlayerData()->records;
    int limit = GameTable::QuestCount::GetBuyLimit(questType());
    // A limit below 1 switches this check off. It comes before the others, so a player at the
    // limit gets the message even if entries are left.
    if (limit >= 1 && QuestUtils::BoughtCount(questType()) >= limit) {
        // Nothing is offered if the quest has no paid count or if entries are left, since the
        // refusal then had another cause that buying would not remove.
        Game::ShowMessageBox(noPurchasesLeft, done);
    } else if (records.GetQuestPaidCount(questId()) < 1 || records.GetDailyQuestCount(questId()).left > 0) {
        done();
    } else if (EQuestTypeExtension::IsResourceDungeon(questType())) {
        Game::ShowMessageBox(MessageBoxDirectly(QuestUtils::DungeonOffer(QuestUtils::BoughtCount(questType()), limit),
                                                BuyThen(1, &QuestInfoVM::EnterNormalQuest, done), AsCancel(done)));
    } else {
        OfferTickets(&QuestInfoVM::EnterNormalQuest, done);
    }
}

void QuestInfoVM::ProcessPVPQuestCountLimit(Action<> done) {
    constexpr auto arenaEntry = "arena_entry", noArenaPurchasesLeft = "2288";
    auto& pvp = *Game::PlayerData()->pvp;
    // A revenge has no entries to buy, so the flow just ends. For the other types the bound is
    // exclusive: with PVP_PURCHASE_COUNT at 5, a player with 4 purchases gets an offer and one
    // with 5 gets the message.
    if (pvpType() == EPVPType::FightBack) {
        done();
    } else if (pvp.purchaseCount() < ToInt(Game::GetParameterTableValue("PVP_PURCHASE_COUNT"))) {
        Action<DBuyCount&> enterAgain(this, [=, this] { EnterPVPQuest(done); });
        OfferPurchase(*pvp.GetBuyCountCharge(), Game::GetMessage(arenaEntry),
                      {this, [=] { QuestUtils::BuyCount(EQuestType::PVP, 1, enterAgain); }}, done);
    } else {
        Game::ShowMessageBox(noArenaPurchasesLeft, done);
    }
}

void QuestInfoVM::OpenSweep(Action<> done) {
    constexpr auto sweepLocked = "1343", noEntriesLeft = "2436";
    auto [left, total] = QuotaData.Value();
    bool sellsTickets = questType() == EQuestType::AreaMapStage || questType() == EQuestType::Collab;
    // The order of the tests matters. The lock and the quest's own quota come before tickets, so
    // entries are not sold for a sweep that would be refused anyway. A map stage with 0 of 3 left
    // offers tickets and then continues in CommonSweep, while a total of 1 skips the sweep window.
    if (!Info().IsSweepUnlock) Game::ShowMessageBox(sweepLocked, done);
    else if (!Game::PlayerData()->records->IsQuestHasQuota(questId())) Game::ShowMessageBox(noEntriesLeft, done);
    else if (left < 1 && sellsTickets) OfferTickets(&QuestInfoVM::CommonSweep, done);
    else if (total == 1) QuickSweep(done);
    else CommonSweep(done);
}

void QuestInfoVM::QuickSweep(Action<> done) {
    auto result = BattleResultData::GenerateSweepData(questId(), Info().QuestData->BattleMode);
    // The routine shares its name with the one in SkipQuest, and Refuse keeps a second win report
    // from starting while one runs. `done` is called without waiting for the server;
    // AfterQuestSweep follows from ReportWin once the report is accepted.
    StartRoutine(this, "report win", IfRunning::Refuse, StopWhen::Destroyed,
                 ReportWin(result, {this, &QuestInfoVM::AfterQuestSweep}));
    done();
}

void QuestInfoVM::CommonSweep(Action<> done) {
    auto open = [=, this](UISweep& window) {
        window.Init(questId());
        // Held notices come before the refresh when the window closes. `done` is called as soon as
        // the window is open, or below if no window could be obtained.
        window.Open({this, [this] { ShowHeldNotice({this, &QuestInfoVM::AfterQuestSweep}); }});
        done();
    };
    if (!Game::UIManager().GetUICanvas<UISweep>(UISweep::AssetName, {this, open})) done();
}

void QuestInfoVM::AfterQuestSweep() {
    auto& events = Game::EventManager();
    auto quota = model.GetQuestQuota(questId());
    if (questType() == EQuestType::VipBoss && quota.left < 1) {
        // The event waits for the view to close, so the handler must be added before CloseView.
        // The quota and energy need no refresh on a screen that is going away.
        onViewClosed += {this, [this] { Game::EventManager().SendEvent(EUIEvent::VipBossCleared, questId()); }};
        CloseView();
        return;
    }
    if (questType() == EQuestType::Tower) events.SendEvent(EUIEvent::UpdateTowerCount);
    QuotaData.SetValue(quota);
    RefreshEnergy();
    if (EQuestTypeExtension::IsResourceDungeon(questType())) {
        events.SendEvent(EUIEvent::UpdateQuestEnergyRequire);
        events.SendEvent(EUIEvent::UpdateChallengeCount);
    }
}

void QuestInfoVM::SkipQuest(Action<> done) {
    constexpr auto powerTooLow = "3582";
    bool isArena = questType() == EQuestType::PVP;
    float margin = Game::GetParameterTableValue(isArena      ? "COMBAT_SUPPRESS_3"
                                                : isReview() ? "COMBAT_SUPPRESS_2"
                                                             : "COMBAT_SUPPRESS_1");
    // The bound is rounded down and must be exceeded, not just reached. A margin of 0.5 on a power
    // of 1001 gives 1501.5, hence 1501: a deck of 1501 is refused and one of 1502 passes.
    int threshold = ToInt(RoundDown((margin + 1) * float(Property().SkipPower)));
    if (DeckPower().Value() <= threshold) {
        Game::ShowMessageBox(powerTooLow, {}, threshold);
    } else {
        auto uids = UidsOf(playerDeck().GetCardData());
        // The match id is read only for an arena quest, because pvpMatchId dereferences the match
        // data, which other kinds may not have.
        auto result = BattleResultData::GenerateSkipData(questId(), Info().QuestData->BattleMode, uids, isReview(), pvpType(),
                                                         isArena ? pvpMatchId() : "");
        StartRoutine(this, "report win", IfRunning::Refuse, StopWhen::Destroyed,
                     ReportWin(result, {this, &QuestInfoVM::AfterQuestSkip}));
    }
    done();
}

void QuestInfoVM::AfterQuestSkip() {
    auto onClosed = [this] {
        auto& events = Game::EventManager();
        // A review is ruled out first in both tests, so a reviewed arena or VIP boss quest falls
        // through to QuestCleared, the event that carries the review flag.
        if (!isReview() && questType() == EQuestType::PVP) events.SendEvent(EUIEvent::PvpCleared, questId());
        else if (!isReview() && questType() == EQuestType::VipBoss) events.SendEvent(EUIEvent::VipBossCleared, questId());
        else events.SendEvent(EUIEvent::QuestCleared, questId(), isReview());
    };
    onViewClosed += {this, onClosed};
    CloseView();
}

// Sends a win that was not fought and shows its rewards. A level-up notice waits until the rewards are closed.
Routine QuestInfoVM::ReportWin(Shared<BattleResultData> result, Action<> next) {
    ScopedDelayNotice holdNotices;
    auto response = co_await ServerAPI::RequestQuestResult.SendAsync(UQuestResult(*result));
    bool isAccepted = response && response->Succeeded();
    // The response can be null, so it is tested before its code is read. The offer of energy is
    // limited to skips.
    if (response && result->skip && response->ReturnCode() == EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR) QuestUtils::OfferEnergy();
    if (isAccepted) result->SetResponseData(*response);
    if (isAccepted && result->skip) FinishQuestTutorials();
    // An accepted skip of a review shows no rewards but still goes on to `next`.
    if (isAccepted && !(result->skip && isReview())) {
        std::vector<ItemCount> rewards;
        // Rewards and bonus are listed one after the other without merging, so an item found in
        // both appears twice.
        for (auto* amounts : {&result->ItemRewards, &result->ItemBonus})
            for (auto& [id, amount] : *amounts) rewards.push_back({id, amount});
        Completion closed;
        bool opens = WithScreen<UIItemCheckBox>([=, onClosed = closed.Callback()](UIItemCheckBox& popup) {
            popup.Set(Game::GetMessage("1648"), Game::GetMessage("2330"), rewards, {}, true);  // "Notice", "You have received"
            popup.Open(onClosed);
        });
        // Waits only if the popup was opened; otherwise nothing would complete `closed` and the
        // routine would stay suspended.
        if (opens) co_await closed.Wait();
    }
    holdNotices.Release();
    // A refused report passes an empty action, so a held notice can still appear but the follow-up
    // of the sweep or skip does not run.
    ShowHeldNotice(isAccepted ? next : Action<>());
}

void QuestInfoVM::FinishQuestTutorials() const {
    auto& finished = Game::PlayerData()->records->initList;
    // The quest's tutorials are added to the local list before the request, and the whole list is
    // sent, not just the additions. A refusal by the server is only logged.
    for (auto& tutorial : GameTable::Tutorial->GetTutorialByQuestId(questId())) finished.push_back(tutorial->Index);
    ModifyUser("editInit", ToJson(finished), [](DModifyUser& response) {
        if (!response.Succeeded()) LogError(Format("Return code not found - {0}", response.ReturnCode().Number()));
    });
}

}  // namespace game
