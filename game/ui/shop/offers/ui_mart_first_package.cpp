#include "game/ui/shop/offers/ui_mart_first_package.h"

#include "game/ui/common/subscriptions.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(FirstPackageRewardItem)
REGISTER_SCREEN(UIMartFirstPackage, UIMartFirstPackage::AssetName)
PROMPT_CHECKS(UIMartFirstPackage, CanGetReward)

namespace {

constexpr int firstPackageGroup = 1001;
constexpr int dayReady = 0, dayReceived = 1;

}  // namespace

void FirstPackageRewardItem::SetCheck() {
    DailyGiftRow::SetCheck();
    bg->SetSpriteState(0);
}

void FirstPackageRewardItem::SetReceiveEfx() {
    DailyGiftRow::SetReceiveEfx();
    bg->SetSpriteState(1);
}

bool UIMartFirstPackage::CanGetReward(PromptNode&) {
    auto& player = Game::PlayerData();
    if (!player || !player->purchase || !player->purchase->firstPackage) return false;
    auto& package = *player->purchase->firstPackage;
    return GameTable::ParameterDataInt("TOP_UP") == 1 && package.IsInTime() && package.HasReward() > 0;
}

void UIMartFirstPackage::Awake() {
    UIPopupBase::Awake();
    closeButton->OnClick += {this, &UIMartFirstPackage::Close};
    gotoButton->OnClick += {this, &UIMartFirstPackage::OnGoto};
    receiveButton->OnClick += {this, &UIMartFirstPackage::OnReceive};
    FollowPlayerData(*this, {this, &UIMartFirstPackage::SetContent});
    SetStatic();
}

void UIMartFirstPackage::SetStatic() {
    auto days = DaysOfRewardGroup(firstPackageGroup);
    if (!days.empty()) cg->Set("cg_" + days.front()->Spine, days.front()->Spine, true);
}

void UIMartFirstPackage::Open(Action<> closed) {
    UIPopupBase::Open(std::move(closed));
    SetContent();
}

void UIMartFirstPackage::Close() {
    UIPopupBase::Close();
    RemoveTimer();
}

void UIMartFirstPackage::Unlock() {
    UIPopupBase::Unlock();
    if (IsOpen()) SetContent();
}

void UIMartFirstPackage::SetContent() {
    auto& record = Game::PlayerData()->purchase->firstPackage;
    if (!record) {
        LogError("PlayerData.package.first is null, but HOW you get in here??\?!!!");
        return;
    }
    packageData = *record;
    auto days = DaysOfRewardGroup(firstPackageGroup);
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        SetShown(rewards[i], i < days.size());
        if (i >= days.size()) continue;
        rewards[i]->Set(*days[i], false);
        auto* status = packageData.reward.Find(days[i]->Index);
        if (status && *status == dayReceived) rewards[i]->SetCheck();
        if (status && *status == dayReady) rewards[i]->SetReceiveEfx();
    }
    currentReward = GetCurrent();
    Refresh();

    RemoveTimer();
    packageTimer = MakeShared<RealTimer>("first_package", EUpdateFrequency::PerSecond);
    packageTimer->Run(packageData.startTime, packageData.endTime);
    packageTimer->SetCallbacks({this, &UIMartFirstPackage::ShowTimeLeft}, {this, &UIMartFirstPackage::Refresh});
}

Ref<FirstPackageRewardItem> UIMartFirstPackage::GetCurrent() const {
    auto days = DaysOfRewardGroup(firstPackageGroup);
    for (std::size_t i = 0; i < std::min(days.size(), rewards.size()); ++i)
        if (days[i]->Index == packageData.HasReward()) return rewards[i];
    return rewards.at(0);
}

void UIMartFirstPackage::Refresh() {
    bool needsPurchase = packageData.IsInTime() && !packageData.IsActive(), hasReward = packageData.HasReward() >= 1;
    SetShown(gotoButton, needsPurchase);
    SetShown(receiveButton, !needsPurchase);
    receiveButton->SetInteractable(hasReward);
    receiveButton->labelText->SetText(Game::GetMessage(hasReward ? "1252" : "511"));  // "Claim", "Nothing to claim"
}

void UIMartFirstPackage::ShowTimeLeft(RealTimer& timer) {
    auto left = std::max(timer.RemainingTime(), TimeSpan());
    timeText->SetText(Game::GetMessage("1907", left.DaysPart(), ToText(left.HoursPart(), "00"), ToText(left.MinutesPart(), "00"),
                                       ToText(left.SecondsPart(), "00")));
}

void UIMartFirstPackage::RemoveTimer() {
    if (auto timer = std::exchange(packageTimer, nullptr)) timer->Remove();
}

void UIMartFirstPackage::OnGoto() {
    WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Deposit); });
}

void UIMartFirstPackage::OnReceive() {
    int rewardId = packageData.HasReward();
    UGetPackageReward request;
    request.RewardId(rewardId);
    auto onResponse = [this, rewardId](DGetPackageReward& response) {
        if (!response.Succeeded()) return;
        if (auto day = GameTable::DailyReward->Find(rewardId))
            Game::EventLogProcessor().SendEvent(EventLogPoint::FirstPackageReceive, day->Day);
        if (response.Package) packageData = *response.Package;
        ShowReceivedGift(response.RewardUi);
        Refresh();
        std::exchange(currentReward, GetCurrent())->SetCheck();
    };
    ServerAPI::RequestGetPackageReward(request, {this, onResponse});
}

}  // namespace game
