// Shows the rewards that the player has just received. Fill it with a Set form, then open it:
//
//   WithScreen<UIItemCheckBox>([=](UIItemCheckBox& popup) {
//       popup.Set(Game::GetMessage("2030"), items, onConfirm, true);
//       popup.Open();
//   });
//
// There is one instance per scene, so chain several popups through the callback of Open.
#pragma once
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/popups/ui_popup_base.h"
#include "runtime/motion/particles.h"

namespace game {

class UIItemCheckBox : public UIPopupBase {
    COMPONENT(UIItemCheckBox, UIPopupBase)
    FIELDS(titleText, hintText, panel, scroll, itemRef, itemBonusRef, gridLayout, confirmBtn, closeBtn, e81081, normalType,
           salaryType, salaryRankText, salaryConfirmBtn, salaryItemReward, salaryRankType)

public:
    static constexpr const char* AssetName = "ui_item_checkbox";
    using Items = OrderedMap<int, int>;  // item id to amount

    // onConfirm runs once, before the popup closes, however it closes. With activeReceiveTween the rewards then fly away.
    void Set(std::string_view title, const Items& itemDic, Action<> onConfirm, bool activeReceiveTween);
    void Set(std::string_view title, std::string_view hint, const Items& itemDic, Action<> onConfirm, bool activeReceiveTween);
    void SetWithBonus(std::string_view title, const Items& itemDic, const Items& itemBonusDic, Action<> onConfirm,
                      bool activeReceiveTween);
    void SetWithBonus(std::string_view title, std::string_view hint, const Items& itemDic, const Items& itemBonusDic,
                      Action<> onConfirm, bool activeReceiveTween);
    // Keeps repeated ids and the window's height; a longer list scrolls.
    void Set(std::string_view title, std::string_view hint, const std::vector<ItemCount>& itemList, Action<> onConfirm,
             bool activeReceiveTween);
    // The world war salary: the first item, beside the player's rank.
    void SetSalary(const Items& itemDic, Action<> onConfirm, bool activeReceiveTween);

    const std::vector<Ref<ItemReward>>& AllRewards() const { return allRewards; }

    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

protected:
    void Awake() override;
    void AfterOpen() override;
    void OnDestroy() override { DestroyFlyTemplates(); }

private:
    void BeginFill(bool isSalary, Action<> onConfirm, bool activeReceiveTween);
    void BeginList(std::string_view title, std::string_view hint);
    void AddReward(const Ref<ItemReward>& sample, int itemId, int amount);
    void CloneEjectObj(const ItemReward& slot);
    void DestroyFlyTemplates();
    void EnableButtons(bool on);

    Ref<NorvaneText> titleText, hintText, salaryRankText;
    Ref<RectTransform> panel;
    Ref<ScrollView> scroll;
    Ref<ItemReward> itemRef, itemBonusRef, salaryItemReward;
    Ref<GridLayoutGroup> gridLayout;
    Ref<NorvaneButton> confirmBtn, closeBtn, salaryConfirmBtn;
    Ref<ParticleSystem> e81081;
    Ref<Object> normalType, salaryType;
    Ref<RankType> salaryRankType;

    bool receiveTweenEnabled = false;
    std::vector<Ref<ItemReward>> allRewards;
    std::vector<Ref<Object>> flyTemplates;  // hidden under the reward anchor; Close hands them to the fly coroutine
    int serialNum = 0;
    Action<> onClickConfirm;

public:
    // Unused interface (docs/architecture.md)
    void MarkRewardAsExceedLimit(int itemId);
    Routine DelayEnable();  // freezes the grid after one frame
};

}  // namespace game
