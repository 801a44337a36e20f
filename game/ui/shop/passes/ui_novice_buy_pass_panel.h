// The panel of the missions window in which a level pass or an event pass is bought.
#pragma once
#include "game/ui/shop/passes/pass_rewards.h"

namespace game {

class UINoviceBuyPassPanel : public Component {
    COMPONENT(UINoviceBuyPassPanel, Component)
    FIELDS(closeBtn, confirmBtn, buyHintText, itemIcon, allRewardScroll, currentRewardScroll, rewardRef)

public:
    // The caller shows the panel. refreshCb runs after a purchase.
    void Set(int mallId, bool hasBuyPass, const Amounts& allRewardDic, const Amounts& currentRewardDic, Action<> refreshCb);
    // These buy the product that the button's handlerId names.
    void BuyPassWithCoin(NorvaneButton& source);
    void BuyPassWithCash(NorvaneButton& source);

private:
    void Hide() { GetObject().SetActive(false); }

    Ref<NorvaneButton> closeBtn, confirmBtn;
    Ref<NorvaneText> buyHintText;
    Ref<ItemIcon> itemIcon;
    Ref<ScrollView> allRewardScroll, currentRewardScroll;
    Ref<ItemReward> rewardRef;
    Action<> refreshCbCache;
};

}  // namespace game
