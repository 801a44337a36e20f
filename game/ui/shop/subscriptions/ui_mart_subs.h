// The subscription screen: it sells subscriptions and hands out their daily gifts.
#pragma once
#include "game/ui/shop/common/daily_gift_row.h"

namespace game {

// Until the end of the player's last contract; zero without one.
TimeSpan SubscriptionTimeLeft(int mallId);
std::string RemainingDaysText(TimeSpan time);  // empty once the time is up
// What follows the price while a contract runs, or empty.
std::string ExtensionSuffix(int mallId);
// Requests today's gift, and shows it before calling back.
void ReceiveContractGift(int mallId, Action<> onReceived);

class SubsToggle : public Component {
    COMPONENT(SubsToggle, Component)
    FIELDS(toggle, remainingDayText, buffIcon, buffText, prompt)

public:
    void SetToggleName(std::string_view name) { toggle->labelText->SetText(name); }
    void SetToggleEvent(Action<NorvaneToggle&> action);
    void SetRemainingDay(TimeSpan time);
    void SetBuff(int buffId, bool isActive);

    Ref<NorvaneToggle> toggle;
    Ref<NorvanePrompt> prompt;

private:
    Ref<NorvaneText> remainingDayText, buffText;
    Ref<ItemIcon> buffIcon;

public:
    // Unused interface (docs/architecture.md)
    void SetToggleIsOn(bool on) { toggle->SetIsOn(on); }
};

class SubsRewardItem : public DailyGiftRow {
    COMPONENT(SubsRewardItem, DailyGiftRow)
    FIELDS()

public:
    void Set(const DailyRewardData& data, bool isGet) { Fill("DAY {0}", data, isGet); }
};

// The gifts of all days.
class SubsRewardScroll : public Component {
    COMPONENT(SubsRewardScroll, Component)
    FIELDS(scroll, rowRef)

public:
    void Set(const MallData& data);
    void CheckToday();
    void SetReceiveEfx();

private:
    Ref<ScrollView> scroll;
    Ref<SubsRewardItem> rowRef;
    std::vector<Ref<SubsRewardItem>> ready;  // today's gift, and those of missed days, which come with it
};

// The details of the selected subscription.
class SubsInfo : public Component {
    COMPONENT(SubsInfo, Component)
    FIELDS(banner, scroll, name1, name2, content, buyButton, buyIcon, buyTextBg, receiveButton)

public:
    void Set(MallProductPtr data, SubsToggle& toggle);
    void Refresh();
    void OnBuy();
    void OnReceive();

protected:
    void Awake() override;

private:
    void SetPrice();

    Ref<Image> banner, buyTextBg;
    Ref<SubsRewardScroll> scroll;
    Ref<NorvaneText> name1, name2, content;
    Ref<NorvaneButton> buyButton, receiveButton;
    Ref<ItemIcon> buyIcon;
    MallProductPtr mallData;
    Ref<SubsToggle> subsToggle;
};

class UIMartSubs : public UICanvasBase {
    COMPONENT(UIMartSubs, UICanvasBase)
    FIELDS(closeButton, info, toggleGroup, toggleRef)

public:
    static constexpr const char* AssetName = "ui_mart_subs";

    void Open(Action<> closed = {}) override;  // while the store is not ready it only calls back

protected:
    void Awake() override;

private:
    void ShowNewDay();
    void ShowProducts(int selected);
    void AddToggle(const MallProductPtr& product, const ContractData* contract);

    Ref<NorvaneButton> closeButton;
    Ref<SubsInfo> info;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<SubsToggle> toggleRef;
};

}  // namespace game
