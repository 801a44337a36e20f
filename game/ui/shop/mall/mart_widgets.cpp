/*
 * Fills the mall's tab toggles, one of which counts down to the end of its shop, and a list of
 * purchases announced in chat. MartBill::Open reads the messages of its Channel, which must be set
 * beforehand, and makes a MartBillEntry for each usable one.
 */
#include "game/ui/shop/mall/mart_widgets.h"

#include "runtime/draw/markup.h"

namespace game {

REGISTER(MartToggle)
REGISTER(MartCollabToggle)
REGISTER(MartBillEntry)
REGISTER(MartBill)
REGISTER_SCREEN(UIDiamondDetail, UIDiamondDetail::AssetName)
REGISTER(DiamondDetailEntry)

void MartToggle::Set(const std::string& title, const std::string& spriteName, const PromptNode::Pointer& promptNode) {
    titleText->SetMessageIndex(title);
    SetSpriteOrDisable(*banner, Game::GetBanner(spriteName));
    prompt->Set(promptNode);
}

void MartCollabToggle::Set(const std::string& title, const std::string& spriteName, std::int64_t shopEndTime,
                           const PromptNode::Pointer& promptNode) {
    MartToggle::Set(title, spriteName, promptNode);
    SetupCollabShopTimer(shopEndTime);
}

void MartCollabToggle::SetupCollabShopTimer(std::int64_t shopEndTime) {
    // Set may run again, and the old timer would otherwise keep writing to the same text.
    RemoveTimer();
    endTimeText->SetText("");
    // Without an end time the text stays empty and no timer is made.
    if (shopEndTime < 1) return;
    // The Id in the name keeps the timers of several toggles apart.
    collabTimer = MakeShared<RealTimer>(Format("MART_COLLAB_SHOP_TOGGLE_{0}", Id()), EUpdateFrequency::PerSecond);
    collabTimer->Run(double(shopEndTime - DateTimeUtils::UtcNowTimestampSync()));
    collabTimer->SetCallbacks({this, &MartCollabToggle::OnCollabTimerUpdate}, {this, &MartCollabToggle::OnCollabTimerComplete});
}

void MartCollabToggle::OnCollabTimerUpdate(RealTimer& timer) {
    auto left = timer.RemainingTime();
    endTimeText->SetText(Game::GetMessage("2732", left.DaysPart(), left.HoursPart(), left.MinutesPart()));  // "{0}d {1}h {2}m"
}

void MartCollabToggle::OnDisable() {
    MartToggle::OnDisable();
    // A toggle that was disabled has no countdown until Set is called again.
    RemoveTimer();
}

void MartCollabToggle::RemoveTimer() {
    // The member is emptied before the timer is removed, so a repeated call does nothing.
    if (auto timer = std::exchange(collabTimer, nullptr)) timer->Remove();
}

void MartBillEntry::Set(const ChatData& chatData) {
    // message2 must not be null here; MartBill::Open checks it before adding an entry.
    auto& bill = *chatData.message2;
    timeText->SetText(DateTimeUtils::ToLocalTimeString(std::strtoll(chatData.time.c_str(), nullptr, 10)));
    // Shows markup characters in a player's name as plain text.
    nameText->SetText(EscapeMarkup(chatData.user.username));
    amountText->SetText(std::to_string(bill.add.value));
    costAmountText->SetText(std::to_string(bill.minus.value));
    costCurrencyIcon->Set(bill.minus.key);
    productIcon->Init(bill.add.key, 0);
}

void MartBill::Awake() {
    closeBtn->OnClick += {this, &MartBill::Close};
    int zone = DateTimeUtils::TimeZone();
    titleBuyTime->SetText(
        // "Time"
        Format("{0}<size=20>(UTC{1}{2})</size>", Game::GetMessage("254"), Game::GetMessage(zone < 0 ? "257" : "256"), zone));
}

void MartBill::Open() {
    GetObject().SetActive(true);
    // Entries of the previous opening would otherwise be listed twice.
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    if (Channel != EChatChannel::Guild && Channel != EChatChannel::Camp) return;
    for (auto& message : ChatManager::instance()[Channel]) {
        auto& bill = message.message2;
        if (bill && ItemReward::IsKnown(bill->add.key) && ItemReward::IsKnown(bill->minus.key))
            AddEntry(entrySample, *scroll->content).Set(message);
    }
}

}  // namespace game
