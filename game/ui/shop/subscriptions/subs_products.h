// Product cards for a subscription and for a pass. They work in any list once Set has been called.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/shop/passes/pass_rewards.h"

namespace game {

// The texts, banner and buy buttons that both cards have.
class SubsCard : public Component {
    COMPONENT(SubsCard, Component)
    FIELDS(banner, productName, productName2, content, deadline, buyCashBtn, buyCashPrice, buyBtn, buyPrice, buyFreePrice,
           buyIcon, freePriceEfx)

public:
    virtual void Set(MallProductPtr data) = 0;
    void OnClickBuyButton();  // checks the currency first
    void OnBuy();
    void OnBuyIAP() { BuyWithMoney(*this, *mallData, {this, &SubsCard::OnBought}); }
    void OnCheckCurrencyPrice();

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Fill(const std::string& priceSuffix);
    virtual void OnBought();

    MallProductPtr mallData;

private:
    Ref<Image> banner, buyIcon;
    Ref<NorvaneText> productName, productName2, content, deadline, buyCashPrice, buyPrice;
    Ref<NorvaneButton> buyCashBtn, buyBtn;
    Ref<Object> buyFreePrice, freePriceEfx;
    Subscriptions subscriptions;
};

class SubsProduct : public SubsCard {
    COMPONENT(SubsProduct, SubsCard)
    FIELDS(remainingDaysBg, remainingDays, limit, soldoutBtn, rewards, getRewardBtn)

public:
    void Set(MallProductPtr data) override;
    void OnGetReward();

protected:
    void Awake() override;

private:
    Ref<Object> remainingDaysBg, soldoutBtn;
    Ref<NorvaneText> remainingDays, limit;
    std::vector<Ref<ItemReward>> rewards;
    Ref<NorvaneButton> getRewardBtn;
    int rewardDay = 1;
};

// Lists what a pass gives, with buy buttons of its own.
class UIPassTip : public Component {
    COMPONENT(UIPassTip, Component)
    FIELDS(closeBtn, buyCashBtn, buyCashPrice, buyBtn, buyPrice, buyIcon, allRewardScroll, currentRewardScroll, rewardRef)

public:
    void Set(MallProductPtr data, const Amounts& allRewardDic, const Amounts& currentRewardDic);
    void SetBuyBtn(Action<NorvaneButton&> callback) { SetClickHandler(buyBtn, std::move(callback)); }
    void SetBuyCashBtn(Action<NorvaneButton&> callback) { SetClickHandler(buyCashBtn, std::move(callback)); }
    void OnCheckCurrencyPrice();

private:
    Ref<NorvaneButton> closeBtn, buyCashBtn, buyBtn;
    Ref<NorvaneText> buyCashPrice, buyPrice;
    Ref<Image> buyIcon;
    Ref<ScrollView> allRewardScroll, currentRewardScroll;
    Ref<ItemReward> rewardRef;
    MallProductPtr mallData;
};

// Hides itself if its pass is bought or unavailable.
class SubsPassProduct : public SubsCard {
    COMPONENT(SubsPassProduct, SubsCard)
    FIELDS(tipBtn, uiPassTip)

public:
    void Set(MallProductPtr data) override;
    void OnClickLevelPassTipBtn() { OpenTip(LevelPassRewards(anyPassGroup)); }
    void OnClickEventPassTipBtn() { OpenTip(EventPassRewards(groupId)); }

protected:
    void OnBought() override;

private:
    bool FindPass();  // returns whether it is still for sale
    void OpenTip(const PassRewards& rewards);

    Ref<NorvaneButton> tipBtn;
    Ref<UIPassTip> uiPassTip;
    ECareerQuestType passType{};
    int groupId = 0;
};

}  // namespace game
