#include "game/ui/shop/subscriptions/ui_mart_subs.h"

#include "game/ui/common/subscriptions.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(SubsToggle)
REGISTER(SubsRewardItem)
REGISTER(SubsRewardScroll)
REGISTER(SubsInfo)
REGISTER_SCREEN(UIMartSubs, UIMartSubs::AssetName)

namespace {

const ContractData* ActiveContractOf(int mallId) { return Game::PlayerData()->purchase->GetActiveContract(mallId); }
int FirstBuffOf(const std::vector<int>& buffs) { return buffs.empty() ? 0 : buffs[0]; }

void CheckSubsDot(int mallId) {
    if (auto node = Game::GetMartSubsNode(mallId)) node->Check();
}

}  // namespace

// "Days left: {0}"
std::string RemainingDaysText(TimeSpan time) { return time > TimeSpan() ? Game::GetMessage("2022", time.DaysPart() + 1) : ""; }

TimeSpan SubscriptionTimeLeft(int mallId) {
    auto* contracts = Game::PlayerData()->purchase->contractMap.Find(mallId);
    if (!contracts || contracts->empty()) return {};
    return DateTimeUtils::UnixToDataTimeLocal(contracts->back().endTime) - DateTimeUtils::NowSync();
}

std::string ExtensionSuffix(int mallId) {
    return Game::PlayerData()->purchase->GetActiveContractCount(mallId) > 0 ? " " + Game::GetMessage("2020") : "";  // "(extend)"
}

void ReceiveContractGift(int mallId, Action<> onReceived) {
    UGetContractGift request;
    request.MallId(mallId);
    ServerAPI::RequestGetContractGift(request, {Game::UIManager().AsEntity(), [=](DGetContractGift& response) {
                                                    if (!response.Succeeded()) return;
                                                    CheckSubsDot(mallId);
                                                    ShowReceivedGift(response.DiffItems);
                                                    onReceived();
                                                }});
}

void SubsToggle::SetToggleEvent(Action<NorvaneToggle&> action) { SetToggleHandler(*toggle, std::move(action)); }

void SubsToggle::SetRemainingDay(TimeSpan time) {
    ShowBadge(*remainingDayText->GetObject().Parent(), *remainingDayText, RemainingDaysText(time));
}

void SubsToggle::SetBuff(int buffId, bool isActive) {
    auto buff = buffId < 1 ? nullptr : GameTable::Buff->Get(buffId, IfMissing::LogError);
    auto* command = buff ? buff->CommandData_1() : nullptr;
    SetShown(buffIcon, command != nullptr);
    buffText->SetText(command ? Format("{0:+0%;-#%}", command->commandArgs[1]) : "");
    if (!command) return;
    buffIcon->Set(ToInt(RoundHalfEven(command->commandArgs[0])));
    buffText->SetTextColor(isActive ? ETextColor::Green : ETextColor::Gray);
}

// The contract's list is matched to the days by position.
void SubsRewardScroll::Set(const MallData& data) {
    ready.clear();
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    auto* contract = ActiveContractOf(data.id);
    int today = contract ? contract->Today() : 1;
    for (std::size_t i = 0; auto& day : DaysOfRewardGroup(data.dailyRewardGroup)) {
        auto& row = AddEntry(rowRef, *scroll->content);
        bool isReceived = contract && i < contract->dailyRewardList.size() && contract->dailyRewardList[i] == 1;
        row.Set(*day, isReceived);
        if (!isReceived && int(i) < today) ready.emplace_back(&row);
        ++i;
    }
}

void SubsRewardScroll::CheckToday() {
    for (auto& row : ready) row->SetCheck();
}

void SubsRewardScroll::SetReceiveEfx() {
    for (auto& row : ready) row->SetReceiveEfx();
}

void SubsInfo::Awake() {
    buyButton->OnClick += {this, &SubsInfo::OnBuy};
    receiveButton->OnClick += {this, &SubsInfo::OnReceive};
}

void SubsInfo::Set(MallProductPtr data, SubsToggle& toggle) {
    Game::EventLogProcessor().SendEvent(EventLogPoint::ViewMallItem, data->id, int(data->type));
    subsToggle = &toggle;
    mallData = std::move(data);
    name1->SetText(mallData->title);
    name2->SetText(mallData->subTitle);
    content->SetText(mallData->tip);
    scroll->Set(*mallData);
    Refresh();
    LoadBanner(*this, mallData->imgUrlBn, IfRunning::Replace,
               {this, [this](SpritePtr loaded) { SetSpriteOrDisable(*banner, std::move(loaded)); }});
}

void SubsInfo::Refresh() {
    auto* contract = ActiveContractOf(mallData->id);
    bool hasGift = contract && !contract->GetReward();
    SetShown(receiveButton, hasGift);
    if (hasGift) scroll->SetReceiveEfx();
    subsToggle->SetRemainingDay(SubscriptionTimeLeft(mallData->id));
    if (contract && !contract->buffList.empty()) subsToggle->SetBuff(contract->buffList[0], true);
    SetPrice();
    CheckSubsDot(mallData->id);
}

void SubsInfo::SetPrice() {
    auto& label = *buyButton->labelText;
    ShowPriceLabel(*mallData, label, *buyIcon, *buyTextBg, 28);
    label.SetText(label.Text() + ExtensionSuffix(mallData->id));
}

void SubsInfo::OnBuy() {
    if (!mallData) {
        LogError("::SubsInfo:: mallData不存在，檢查流程。");  // there is no product
    } else if (mallData->priceType == moneyPriceType) {
        BuyWithMoney(*this, *mallData, {this, &SubsInfo::Refresh});
    } else {
        auto onResponse = [this, product = mallData](DBuyProductWithCoins& response) {
            LogInfo(Format(response.Succeeded() ? "buy mall={0} <b>SUCCESS</b>" : "buy mall={0} <b>FAIL</b>", product->id));
            if (!response.Succeeded()) return;
            ShowSubscribed(*product);
            Refresh();
        };
        BuyWithCoins(*mallData, 1, {this, onResponse});
    }
}

void SubsInfo::OnReceive() {
    auto onReceived = [this] {
        SetShown(receiveButton, false);
        scroll->CheckToday();
    };
    ReceiveContractGift(mallData->id, {this, onReceived});
}

void UIMartSubs::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIMartSubs::Close};
    FollowPlayerData(*this, {this, &UIMartSubs::ShowNewDay});
}

void UIMartSubs::Open(Action<> closed) {
    if (!Game::IAPManager().IsInitialized()) {
        Game::ShowMessageBox("397", {});  // "The store is not ready yet"
        CallBackNextFrame(std::move(closed));
        return;
    }
    UICanvasBase::Open(std::move(closed));
    ShowProducts(0);
}

void UIMartSubs::ShowNewDay() {
    auto& toggles = toggleGroup->Toggles();
    auto selected = std::ranges::find_if(toggles, [](auto& toggle) { return toggle->IsOn(); });
    ShowProducts(selected == toggles.end() ? 0 : int(selected - toggles.begin()));
}

void UIMartSubs::ShowProducts(int selected) {
    auto products = Game::ServerGeneralData()->contractList;
    std::ranges::stable_sort(products, {}, [](auto& product) { return std::pair(-std::int64_t(product->order), product->id); });
    toggleGroup->RemoveAllToggle();
    for (auto& product : products)
        if (auto* contract = ActiveContractOf(product->id); contract || product->Enable()) AddToggle(product, contract);
    SetShown(info, toggleGroup->Count() > 0);
    if (toggleGroup->Count() > 0) toggleGroup->NotifyToggles(std::min(selected, toggleGroup->Count() - 1));
}

void UIMartSubs::AddToggle(const MallProductPtr& product, const ContractData* contract) {
    Ref<SubsToggle> entry = &AddEntry(toggleRef, *toggleGroup);
    entry->toggle->BindToggleGroup(*toggleGroup);
    entry->SetToggleName(product->name2);
    entry->SetBuff(FirstBuffOf(contract ? contract->buffList : product->buffId), contract != nullptr);
    auto onToggled = [=, this](NorvaneToggle& changed) {
        if (changed.IsOn()) info->Set(product, *entry);
    };
    entry->SetToggleEvent({this, onToggled});
    entry->SetRemainingDay(SubscriptionTimeLeft(product->id));
    entry->prompt->Set(Game::GetMartSubsNode(product->id));
}

}  // namespace game
