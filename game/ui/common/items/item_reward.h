// The slot for one reward or cost: frame, icon and amount, with a tip on tap.
#pragma once
#include "game/ui/common/cards/ui_default_mask.h"

namespace game {

class ItemReward : public Component {
    COMPONENT(ItemReward, Component)
    FIELDS(frameImage, itemIconImage, weaponIconImage, itemIconRawImage, itemAmountText, itemAmountMaxText, itemExtraInfoText,
           starAmountText, checkerIcon, lockIcon, starIcon, lightFrameImage, tipBtn, useTipGuide)

public:
    // Appends a filled copy of the sample to a list. An unknown item is logged and skipped, and null is returned.
    static ItemReward* AddTo(const Component& list, const Ref<ItemReward>& sample, int id, int amount);
    // Logs an error if the item has no row.
    static bool IsKnown(int id);

    // Throws for an unknown item. The flag has no effect: see MarkAsExceedLimit.
    void Init(int id, int amount, bool isExceedLimit = false);
    // Keeps the marks and the stored id. Replaces all handlers of the tip button.
    void Set(int id, int amount);
    void InitPvPScore(int amount);
    void SetPvPScore(int amount);

    void SetItemIcon(int id);
    void SetAmountText(int amount);  // 0 hides it; a negative amount is red
    void SetExtraInfo(int id);
    void MarkAsExceedLimit();
    void SetEnable(bool isEnable) { lockIcon->SetActive(!isEnable); }
    void SetCheckerActive(bool isActive) { checkerIcon->SetActive(isActive); }
    void SetStarIconActive(bool isActive, int starNumber);

    int ItemId() const { return itemId; }
    int ItemAmount() const { return itemAmount; }
    Image& ItemIcon() const { return *itemIconImage; }
    UIDefaultMask& ItemRawIcon() const { return *itemIconRawImage; }

    bool useTipGuide = true;  // whether the item tip has "go" buttons

private:
    void HideMarks();
    void ShowIcon(const ItemData& item);
    void OpenTip(int id) const;

    Ref<Image> frameImage, itemIconImage, weaponIconImage, lightFrameImage;
    Ref<UIDefaultMask> itemIconRawImage;
    Ref<NorvaneText> itemAmountText, itemAmountMaxText, itemExtraInfoText, starAmountText;
    Ref<Object> checkerIcon, lockIcon, starIcon;
    Ref<NorvaneButton> tipBtn;
    int itemId = 0, itemAmount = 0;

public:
    // Unused interface (docs/architecture.md)
    NorvaneButton& TipBtn() const { return *tipBtn; }
};

// A slot that can be marked as received.
class ItemRewardCareer : public Component {
    COMPONENT(ItemRewardCareer, Component)
    FIELDS(itemReward, amountText, receivedText)

public:
    void Init(int itemId, int itemAmount) { itemReward->Init(itemId, itemAmount); }
    void MarkReceived();

private:
    Ref<ItemReward> itemReward;
    Ref<NorvaneText> amountText, receivedText;
};

// A slot with effects, for result screens. baseSorting is the sorting order of the screen.
class ItemRewardShining : public Component {
    COMPONENT(ItemRewardShining, Component)
    FIELDS(Item, shiningEffect, sortingItem, bonusImage, bonusEffect, bonusEffectSortingGroup)

public:
    void Init(int itemId, int itemAmount, int baseSorting);
    void InitPvPScore(int amount, int baseSorting);
    void SetSortingOrder(int baseSorting);
    void SetShiningEffectActive(bool active) { shiningEffect->SetActive(active); }
    void SetBonusHintActive(bool active);

    Ref<ItemReward> Item;

private:
    Ref<Object> shiningEffect, bonusEffect;
    Ref<SortingGroup> sortingItem, bonusEffectSortingGroup;
    Ref<Image> bonusImage;
    std::optional<int> sortingOrder;  // the template's, read on first use
};

}  // namespace game
