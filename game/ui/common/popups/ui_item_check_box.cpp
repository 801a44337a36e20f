/*
 * Fills a popup with reward slots and, when it closes, sends copies of them flying to the reward
 * anchor. The Set forms run BeginFill to reset the state, then add slots; with the tween switched
 * on, CloneEjectObj also puts one hidden template per slot into flyTemplates. Close runs the
 * confirm callback, raises the templates above the popup and hands them to a coroutine that
 * destroys them when it is done. Templates that never fly are destroyed by the next fill or with
 * the popup.
 */
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIItemCheckBox, UIItemCheckBox::AssetName)

namespace {

constexpr auto rewardsReceivedHint = "2026";

// Outlives the popup. Each template sends a burst of copies to the reward anchor, which is its parent.
Routine RunReceiveItemEffect(std::vector<Ref<Object>> templates) {
    constexpr int copies = 5;
    constexpr double interval = 0.3;
    for (int i = 0; auto& source : templates) {
        // A template destroyed during an earlier wait sends no copies, but still takes up its
        // index and its interval.
        for (int k = 0; source && k < copies; ++k) {
            auto& copy = Instantiate(*source, source->Parent());
            copy.name = Format("flyCard_{0}_{1}", i, k);
            UIUtils::PlayRewardFlyTween(copy, k);
            // The templates stay inactive, so each copy has to be switched on itself.
            copy.SetActive(true);
        }
        ++i;
        co_await Seconds(interval);
    }
    // With three templates the bursts start at 0, 0.3 and 0.6 s and the loop ends at 0.9 s; this
    // adds 2 * 0.3 + 0.4 = 1 s before the sources go. The size becomes an int before the
    // subtraction, because an unsigned 0 would wrap around instead of giving -1.
    co_await Seconds(std::max(int(templates.size()) - 1, 0) * interval + 0.4);
    for (auto& source : templates)
        if (source) source->Destroy();
}

}  // namespace

void UIItemCheckBox::Awake() {
    UIPopupBase::Awake();
    for (auto* button : {&confirmBtn, &closeBtn, &salaryConfirmBtn}) (*button)->OnClick += {this, &UIItemCheckBox::Close};
}

void UIItemCheckBox::Set(std::string_view title, const Items& itemDic, Action<> onConfirm, bool activeReceiveTween) {
    SetWithBonus(title, itemDic, {}, std::move(onConfirm), activeReceiveTween);
}

void UIItemCheckBox::Set(std::string_view title, std::string_view hint, const Items& itemDic, Action<> onConfirm,
                         bool activeReceiveTween) {
    SetWithBonus(title, hint, itemDic, {}, std::move(onConfirm), activeReceiveTween);
}

void UIItemCheckBox::SetWithBonus(std::string_view title, const Items& itemDic, const Items& itemBonusDic, Action<> onConfirm,
                                  bool activeReceiveTween) {
    SetWithBonus(title, Game::GetMessage(rewardsReceivedHint), itemDic, itemBonusDic, std::move(onConfirm), activeReceiveTween);
}

void UIItemCheckBox::SetWithBonus(std::string_view title, std::string_view hint, const Items& itemDic, const Items& itemBonusDic,
                                  Action<> onConfirm, bool activeReceiveTween) {
    BeginFill(false, std::move(onConfirm), activeReceiveTween);
    BeginList(title, hint);
    int columns = gridLayout->ConstraintCount(), count = int(itemDic.size() + itemBonusDic.size());
    scroll->vertical = count > 2 * columns;
    // With 5 columns, up to 5 rewards give a height of 568, 6 to 10 give 726, and 11 or more give
    // 795 with scrolling switched on.
    panel->SetSize(Axis::Vertical, count > 2 * columns ? 795 : count > columns ? 726 : 568);
    for (auto& [id, amount] : itemDic) AddReward(itemRef, id, amount);
    // Bonus slots follow the ordinary ones. An id found in both maps is added once from each, not
    // summed.
    for (auto& [id, amount] : itemBonusDic) AddReward(itemBonusRef, id, amount);
    ScrollToTop(*scroll);
}

void UIItemCheckBox::Set(std::string_view title, std::string_view hint, const std::vector<ItemCount>& itemList,
                         Action<> onConfirm, bool activeReceiveTween) {
    BeginFill(false, std::move(onConfirm), activeReceiveTween);
    BeginList(title, hint);
    scroll->vertical = true;
    for (auto& [id, amount] : itemList) AddReward(itemRef, id, amount);
}

void UIItemCheckBox::SetSalary(const Items& itemDic, Action<> onConfirm, bool activeReceiveTween) {
    BeginFill(true, std::move(onConfirm), activeReceiveTween);
    salaryRankType->RefreshMe();
    salaryRankText->SetText(GameTable::WorldWarRank->Get(Game::PlayerData()->worldwar->rank.rank)->NameMsg());
    // The empty test has to come first, because begin() of an empty map must not be dereferenced.
    // Without a known first item the rank still shows, but the slot is hidden and nothing will
    // fly.
    bool hasSalary = !itemDic.empty() && ItemReward::IsKnown(itemDic.begin()->first);
    SetShown(salaryItemReward, hasSalary);
    if (!hasSalary) return;
    salaryItemReward->Init(itemDic.begin()->first, itemDic.begin()->second);
    // The salary slot is a fixed part of the window and does not enter allRewards, which stays
    // empty after this fill.
    CloneEjectObj(*salaryItemReward);
}

void UIItemCheckBox::BeginFill(bool isSalary, Action<> onConfirm, bool activeReceiveTween) {
    ++serialNum;
    // Templates of an earlier fill hang under the reward anchor, not in the list, so clearing the
    // list would leave them behind.
    DestroyFlyTemplates();
    allRewards.clear();
    receiveTweenEnabled = activeReceiveTween;
    onClickConfirm = std::move(onConfirm);
    normalType->SetActive(!isSalary);
    salaryType->SetActive(isSalary);
}

void UIItemCheckBox::BeginList(std::string_view title, std::string_view hint) {
    titleText->SetText(title);
    hintText->SetText(hint);
    // DelayEnable may have switched the grid off, and the new slots need it for their layout.
    gridLayout->SetEnabled(true);
    ClearEntries(*scroll->content);
}

void UIItemCheckBox::AddReward(const Ref<ItemReward>& sample, int itemId, int amount) {
    auto* slot = ItemReward::AddTo(*scroll->content, sample, itemId, amount);
    // Without a slot there is neither an entry in allRewards nor a template to fly.
    if (!slot) return;
    allRewards.push_back(slot);
    CloneEjectObj(*slot);
}

void UIItemCheckBox::CloneEjectObj(const ItemReward& slot) {
    if (!receiveTweenEnabled) return;
    auto& item = *GameTable::ItemData(slot.ItemId());
    // A weapon flies as its raw icon, a SoldierType item as the whole slot, and anything else as
    // its icon. The weapon test comes first and wins if both hold.
    const Component* source = &slot.ItemIcon();
    if (item.IsWeapon()) source = &slot.ItemRawIcon();
    else if (item.Type == EItemType::SoldierType) source = &slot;

    auto& copy = Instantiate(source->GetObject(), &UIRoot::Instance()->RewardGoalAnchor().GetObject());
    copy.name = std::to_string(serialNum);
    copy.SetActive(false);
    copy.GetTransform().SetLocalScale({1, 1, 1});
    copy.GetTransform().SetPosition({});
    // Keeps the flying cards from catching clicks meant for the UI under them.
    copy.GetOrAdd<CanvasGroup>().SetBlocksRaycasts(false);
    flyTemplates.push_back(&copy);
}

void UIItemCheckBox::DestroyFlyTemplates() {
    // The member is emptied before anything is destroyed, so a repeated call does nothing. After
    // Close has handed the templates over, the list is empty too, and OnDestroy cannot cut the
    // flight short.
    for (auto& source : std::exchange(flyTemplates, {}))
        if (source) source->Destroy();
}

void UIItemCheckBox::MarkRewardAsExceedLimit(int itemId) {
    // Marks the first slot with this id only, even if a list fill has added the id several times.
    auto found = std::ranges::find(allRewards, itemId, [](auto& slot) { return slot->ItemId(); });
    if (found != allRewards.end()) (*found)->MarkAsExceedLimit();
    else LogError(Format("找不到編號-{0}的道具。", itemId));  // no such item
}

Routine UIItemCheckBox::DelayEnable() {
    // A local reference, so that after the wait the coroutine touches only the grid and not the
    // popup, which may be gone.
    auto grid = gridLayout;
    co_await NextFrame();
    if (grid) grid->SetEnabled(false);
}

void UIItemCheckBox::Open(Action<> closed) {
    // The buttons stay off until AfterOpen, and the back button obeys the same state, so neither
    // can close a half-opened popup.
    EnableButtons(false);
    UIPopupBase::Open(std::move(closed));
    Unlock();
}

void UIItemCheckBox::AfterOpen() {
    UIPopupBase::AfterOpen();
    EnableButtons(true);
}

void UIItemCheckBox::EnableButtons(bool on) {
    for (auto* button : {&confirmBtn, &closeBtn, &salaryConfirmBtn}) (*button)->SetInteractable(on);
}

void UIItemCheckBox::GetBackButtonClick() {
    // EnableButtons switches the three buttons together, so confirmBtn can stand for all of them.
    if (confirmBtn->Interactable()) Close();
}

void UIItemCheckBox::Close() {
    if (!IsOpen()) return;
    Ref<UIItemCheckBox> self = this;
    // The callback is taken out before it runs. If it calls Close itself, the nested call finds it
    // empty, so it does not run twice.
    std::exchange(onClickConfirm, {})();
    // The callback may have destroyed or closed the popup. After a nested Close, IsOpen is false
    // and the rest must not run again.
    if (!self || !IsOpen()) return;

    EnableButtons(false);
    if (receiveTweenEnabled) {
        // The order is known only now: the popup is filled before it is opened.
        for (auto& source : flyTemplates) {
            // One above the popup's own order, so the cards fly in front of it. The copies inherit
            // this, as they are instantiated from the templates.
            source->GetOrAdd<SortingGroup>().SetSortingOrder(InitialOrderInLayer() + 1);
            auto& layer = source->GetOrAdd<CanvasLayer>();
            layer.SetOverrideSorting(true);
            layer.SetSortingOrder(InitialOrderInLayer() + 1);
        }
        e81081->Play();
        Game::PlayOneShotSFX("sou_005");
        // It has no owner and runs in parallel, so that neither the end of this popup nor a flight
        // started by the next one stops it.
        StartRoutine(nullptr, "fly rewards", IfRunning::Parallel, RunReceiveItemEffect(std::exchange(flyTemplates, {})));
    }
    UIPopupBase::Close();
}

}  // namespace game
