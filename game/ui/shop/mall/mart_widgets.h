// Small pieces of the shop: the toggles of its side strip, the purchase records, and the diamond details.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

class MartToggle : public NorvaneToggle {
    COMPONENT(MartToggle, NorvaneToggle)
    FIELDS(banner, titleText, prompt)

public:
    void Set(const std::string& title, const std::string& spriteName, const PromptNode::Pointer& promptNode);

private:
    Ref<Image> banner;
    Ref<NorvaneText> titleText;
    Ref<NorvanePrompt> prompt;
};

// Counts down to the end of a collaboration shop.
class MartCollabToggle : public MartToggle {
    COMPONENT(MartCollabToggle, MartToggle)
    FIELDS(endTimeText)

public:
    void Set(const std::string& title, const std::string& spriteName, std::int64_t shopEndTime,
             const PromptNode::Pointer& promptNode);
    void SetupCollabShopTimer(std::int64_t shopEndTime);  // 0: the shop has no end
    void OnCollabTimerUpdate(RealTimer& timer);
    void OnCollabTimerComplete() { endTimeText->SetText(Game::GetMessage("2490")); }  // "Nothing is happening here at the moment"

protected:
    void OnDisable() override;

private:
    void RemoveTimer();

    Ref<NorvaneText> endTimeText;
    Shared<RealTimer> collabTimer;
};

class MartBillEntry : public Component {
    COMPONENT(MartBillEntry, Component)
    FIELDS(timeText, nameText, amountText, costAmountText, costCurrencyIcon, productIcon)

public:
    void Set(const ChatData& chatData);

private:
    Ref<NorvaneText> timeText, nameText, amountText, costAmountText;
    Ref<ItemIcon> costCurrencyIcon;
    Ref<ItemReward> productIcon;
};

// Lists the purchases that were announced in the guild's or the camp's chat.
class MartBill : public Component {
    COMPONENT(MartBill, Component)
    FIELDS(closeBtn, entrySample, scroll, titleBuyTime, Channel)

public:
    void Open();
    void Close() { GetObject().SetActive(false); }

    EChatChannel Channel = EChatChannel::Guild;

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeBtn;
    Ref<MartBillEntry> entrySample;
    Ref<ScrollView> scroll;
    Ref<NorvaneText> titleBuyTime;
};

// Explains free and paid diamonds.
class UIDiamondDetail : public UICanvasBase {
    COMPONENT(UIDiamondDetail, UICanvasBase)
    FIELDS()

public:
    static constexpr const char* AssetName = "ui_diamond_detail";
};

class DiamondDetailEntry : public Component {
    COMPONENT(DiamondDetailEntry, Component)
    FIELDS(itemId, bg)

protected:
    void Start() override { bg->SetSprite(Game::GetBgItemASprite(GameTable::ItemData(itemId)->Color)); }

private:
    int itemId = 0;
    Ref<Image> bg;
};

}  // namespace game
