/*
 * Lets the player choose souls of one type and an amount of each, then sends them to the server to
 * be exchanged for a result item. Picking a tab runs OnClickType, which fills the selection and
 * empties the confirmation panel. A soul's toggle adds or removes a slider there; slider changes
 * update recycleDic, the uid-to-amount map that SetTexts totals and SendResolve sends. A
 * successful response rebuilds both panels for the same type.
 */
#include "game/ui/heroes/list/ui_hero_recycle.h"

namespace game {

using namespace heroes;

REGISTER(HeroRecycleToggle)
REGISTER(HeroRecycleSlider)
REGISTER(HeroRecycleConfirm)
REGISTER(HeroRecycleSelect)
REGISTER_SCREEN(UIHeroRecycle, UIHeroRecycle::AssetName)

void HeroRecycleToggle::Awake() {
    auto onItemUpdated = [this](const EventArguments& arguments) {
        if (auto item = FindChanged<PlayerItemData>(arguments, uid)) Set(*item);
    };
    events.Add(EPlayerDataEvent::UpdateItem, {this, onItemUpdated});
}

void HeroRecycleToggle::Set(const PlayerItemData& item) {
    uid = item.uid;
    SetCard(*item.Data());
    SetCount(item);
}

void HeroRecycleToggle::SetCard(const ItemData& row) {
    // An icon named soul_h012 gives h012 and so ic_h01201. A name under four characters gives an
    // empty text, which fails the check below and is logged.
    auto number = row.Icon.size() < 4 ? "" : row.Icon.substr(row.Icon.size() - 4);
    if (number.starts_with('h') && number.find_first_not_of("0123456789", 1) == number.npos)
        iconRaw->SetMaskSprite(Game::GetCardIcon("ic_" + number + "01"), 0.75f);
    else
        // "A soul's icon name must end in its hero's card number, like h001"
        LogError(Format("::{0}:: 騎士/英雄之魂道具icon[{1}]命名格式有誤，尾數4字元必須能對應到英雄卡號(例: h001、h002)",
                        GetType().name, row.Icon));
}

void HeroRecycleToggle::SetCount(const PlayerItemData& item) {
    count->SetText(ToText(item.amount));
    countBg->SetSpriteState(item.Data()->Type == EItemType::KnightSoul ? 0 : 1);
}

void HeroRecycleSlider::Awake() {
    auto onChanged = [this](float value) {
        // Rounds ties to the even number, so 2.5 becomes 2; before Set has supplied an item there
        // is nothing to report.
        if (itemData) OnValueChanged(itemData->uid, ToInt(RoundHalfEven(value)));
    };
    slider->onValueChanged += {this, onChanged};
}

void HeroRecycleSlider::Set(ItemPtr item, int initAmount) {
    itemData = std::move(item);
    itemName->SetText(itemData->Data()->NameMsg());
    itemIcon->Set(itemData->itemId);
    slider->Set(float(initAmount), float(itemData->amount), 1);
}

int HeroRecycleConfirm::GetResultItemId(EHeroRecycleType type) {
    return type == EHeroRecycleType::KnightSoul ? 54000 : type == EHeroRecycleType::HeroSoul ? 55000 : 0;
}

void HeroRecycleConfirm::Set(EHeroRecycleType type) {
    tipText->SetText(Game::GetMessage("3652", Game::GetEnumMessage(type)));  // "The chosen {0} turn into:"
    resultItemId = GetResultItemId(type);
    resultItemIcon->Set(resultItemId);
}

void HeroRecycleConfirm::Reset() {
    // Both maps are emptied before SetTexts, which then finds a total of 0 and hides the result.
    sliderDic.clear();
    recycleDic.clear();
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    SetTexts();
}

void HeroRecycleConfirm::Add(const ItemPtr& item) {
    auto& entry = AddEntry(sliderSample, *scroll->content);
    entry.GetObject().name = ToText(item->itemId);
    entry.Set(item, UIHeroRecycle::InitSliderCount);
    entry.OnValueChanged += {this, &HeroRecycleConfirm::OnValueChanged};
    sliderDic[item->itemId] = &entry;
    // The handler was attached after Set, so the starting amount has to be recorded here.
    OnValueChanged(item->uid, UIHeroRecycle::InitSliderCount);
}

void HeroRecycleConfirm::Remove(const PlayerItemData& item) {
    auto* entry = sliderDic.Find(item.itemId);
    // After Reset no slider is left, and turning a toggle off then does nothing.
    if (!entry) return;
    (*entry)->GetObject().Destroy();
    sliderDic.Erase(item.itemId);
    // An amount of 0 drops the item from recycleDic and refreshes the total.
    OnValueChanged(item.uid, 0);
}

void HeroRecycleConfirm::OnValueChanged(const std::string& uid, int amount) {
    // Only positive amounts are kept, so an empty map means nothing is chosen; OnResolve relies on
    // that.
    if (amount > 0) recycleDic[uid] = amount;
    else recycleDic.Erase(uid);
    SetTexts();
}

void HeroRecycleConfirm::SetTexts() {
    std::int64_t total = 0;
    // Counts only items priced in the shown result item: 3 of one at PriceCount 10 and 2 of
    // another at 5 make 40. The product is taken in 64 bits.
    for (auto& [uid, amount] : recycleDic)
        if (auto item = OwnedItems().Find(uid); item && item->Data()->PriceType == resultItemId)
            total += std::int64_t(item->Data()->PriceCount) * amount;
    confirmResult->SetActive(total > 0);
    SetShown(tipText, total > 0);
    resultItemAmount->SetText(ToText(ToInt(double(total))));
}

void HeroRecycleSelect::Set(EHeroRecycleType type) {
    ClearEntries(*selectScroll->content);
    ScrollToTop(*selectScroll);
    auto itemType = type == EHeroRecycleType::HeroSoul ? EItemType::HeroSoul : EItemType::KnightSoul;
    // A copy, so that erasing and sorting leave the player's own item list as it is.
    auto souls = OwnedItems().itemList;
    std::erase_if(souls, [=](auto& item) { return item->Data()->Type != itemType || item->amount < 1; });
    SortBy(souls, &PlayerItemData::itemId);
    for (auto& item : souls) {
        auto& entry = AddEntry(entrySample, *selectScroll->content);
        entry.GetObject().name = ToText(item->itemId);
        entry.Set(*item);
        entry.Toggle().BindToggleGroup(*toggleGroup);
        auto onToggled = [this, item](NorvaneToggle& toggle) {
            if (toggle.IsOn()) confirmPanel->Add(item);
            else confirmPanel->Remove(*item);
        };
        entry.Toggle().OnValueChanged += {this, onToggled};
    }
}

void HeroRecycleSelect::ResetToggles() {
    ScrollToTop(*selectScroll);
    // Silent, so the toggles' handlers do not run; ClearChoice empties the confirmation panel
    // itself with Reset.
    for (auto& toggle : toggleGroup->Toggles()) toggle->SetIsOnSilently(false);
}

void UIHeroRecycle::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIHeroRecycle::Close};
    cancelBtn->OnClick += {this, &UIHeroRecycle::ClearChoice};
    confirmBtn->OnClick += {this, &UIHeroRecycle::OnResolve};
    for (auto& tab : {knightToggle, heroToggle}) {
        auto onToggled = [this](NorvaneToggle& toggle) {
            if (toggle.IsOn())
                OnClickType(&toggle == heroToggle.get() ? EHeroRecycleType::HeroSoul : EHeroRecycleType::KnightSoul);
        };
        tab->OnValueChanged += {this, onToggled};
    }
}

void UIHeroRecycle::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    typeToggleGroup->ResetAllToggle();
    // The callback makes the tab's handler run, so OnClickType fills the panels on each opening.
    knightToggle->SetIsOn(true, /*useCallback=*/true);
}

void UIHeroRecycle::OnClickType(EHeroRecycleType to) {
    type = to;
    selectScroll->Set(type);
    confirmScroll->Set(type);
    // Has to follow Set, because Reset totals against the resultItemId that Set stores.
    confirmScroll->Reset();
    typeMsg = Game::GetEnumMessage(type);
    typeTitle->SetText(typeMsg);
}

void UIHeroRecycle::ClearChoice() {
    selectScroll->ResetToggles();
    confirmScroll->Reset();
}

void UIHeroRecycle::OnResolve() {
    if (confirmScroll->RecycleDic().empty()) return;
    // "Recycle the chosen {0}?"
    Game::ShowMessageBox("3653", Action<>(this, &UIHeroRecycle::SendResolve), Action<>([] {}), typeMsg);
}

void UIHeroRecycle::SendResolve() {
    constexpr int recycle = 1;
    UResolveItem command;
    command.Type(recycle);
    command.ItemMap(confirmScroll->RecycleDic());
    auto onResponse = [this](DResolveItem& response) {
        if (!LogOutcome(response, "Resolve Item")) return;
        // Rebuilds the selection from the current items, where souls with an amount below 1 drop
        // out; after a failure the choice stays as it was.
        OnClickType(type);
        // "Recycle", "The souls were recycled"
        OpenRewardPopup("3650", "3657", response.diffItems, false);
    };
    ServerAPI::RequestResolveItem(command, {this, onResponse});
}

}  // namespace game
