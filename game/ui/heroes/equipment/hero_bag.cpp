/*
 * Runs the weapon bag's list, its two description panels and its modes. Open decides between a
 * hero's bag and the overview, and OnClickType then builds the list from the owned weapons, one
 * pooled entry each. Switching an entry on leads to OnSelect, which fills the candidate's panel
 * and compares it with the equipped weapon; the buttons then act on newItem or currentItem by uid.
 * Equipping and removing wait for the server and only then replace heroData and call SetCurrent.
 * Sale and upgrade are modes laid over the same screen, and OnDisable undoes both.
 */
#include "game/ui/heroes/equipment/hero_bag.h"

#include "game/ui/common/row_lists.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/heroes/equipment/equip_slot.h"

namespace game {

using namespace heroes;

REGISTER_SCREEN(HeroBag, HeroBag::AssetName)

void HeroBag::OpenFor(HeroPtr hero) {
    WithScreen<HeroBag>([hero](HeroBag& bag) {
        bag.Set(hero);
        bag.Open();
    });
}

void HeroBag::Awake() {
    UIPopupBase::Awake();
    itemPool = {scroll->content->GetObject(), itemToggle->GetObject()};
    materialPool = {materialScroll->content->GetObject(), materialToggle->GetObject()};
    markPool = {*selectMaterialEfx->Parent(), *selectMaterialEfx};

    // The tabs and the icons must be laid out in this order; i is raised only at its last use, so
    // both belong to the same weapon kind.
    for (int i = 0; auto weapon : {EWeapon::Melee, EWeapon::Ranged, EWeapon::Magic}) {
        auto onToggled = [=, this](NorvaneToggle& tab) {
            if (tab.IsOn()) OnClickType(weapon);
        };
        (*typeToggleGroup)[i].OnValueChanged += {this, onToggled};
        typeToggleIcons.at(std::size_t(i++))->SetSprite(Game::GetBattleIconTypeB(weapon));
    }
    // The position gives the rarity: the three toggles stand for 0, 1 and 2, and each handler
    // fixes its own value when it is created.
    for (int i = 0; auto& selectAll : {selectAllN, selectAllR, selectAllSR})
        selectAll->OnValueChanged +=
            {this, [this, rarity = ERarity(i++)](NorvaneToggle& toggle) { OnClickSelectAll(rarity, toggle.IsOn()); }};
    closeBtn->OnClick += {this, &HeroBag::Close};
    equipBtn->OnClick += {this, &HeroBag::OnEquip};
    removeBtn->OnClick += {this, &HeroBag::OnRemove};
    resolveBtn->OnClick += {this, &HeroBag::OnResolve};
    currrentUpgradeBtn->OnClick += {this, &HeroBag::OnUpgradeCurrentEquipment};
    newUpgradeBtn->OnClick += {this, &HeroBag::OnUpgradeNewEquipment};
    // The handler reads currentItem when toggled, so it locks whichever weapon is equipped at that
    // moment.
    currentLockToggle->OnValueChanged += {this, [this](NorvaneToggle& toggle) { OnLock(currentItem, toggle.IsOn()); }};
    newLockToggle->OnValueChanged += {this, [this](NorvaneToggle& toggle) { OnLock(newItem, toggle.IsOn()); }};
    // Refuse keeps a second tap from starting another confirmation while one is still running.
    upgradeConfirmBtn->OnClick +=
        {this, [this] { StartRoutine(this, "confirm", IfRunning::Refuse, StopWhen::Inactive, OnUpgrade()); }};
    upgradeCancelBtn->OnClick += {this, &HeroBag::OnUpgradeReturn};
    openSellButton->OnClick += {this, &HeroBag::OnOpenSell};
    closeSellButton->OnClick += {this, &HeroBag::OnCloseSell};
}

void HeroBag::Open(Action<> closed) {
    UIPopupBase::Open(std::move(closed));
    isOverview = !heroData;
    closeBtnText->SetMessageIndex(isOverview ? "1306" : "1321");  // "Armory", "Change weapon"
    SetShown(typeToggleGroup, isOverview);
    SetShown(equipBtn, !isOverview);
    if (isOverview) SelectFirstTab(*typeToggleGroup);
    else OnClickType(heroData->Data->Weapon);
}

void HeroBag::Close() {
    if (!IsOpen()) return;
    UIPopupBase::Close();
    OnUpgradeReturn();
}

void HeroBag::GetBackButtonClick() {
    if (!Closeable()) return;
    // An open sale is left first, so back returns from it to the list instead of closing the bag.
    if (sell->GetObject().ActiveSelf()) OnCloseSell();
    else Close();
}

void HeroBag::OnDisable() {
    if (!sell) return;  // the screen is being destroyed
    // The uids of the equipped, picked and upgraded weapon are all cleared, here or by the calls
    // below, so a reopened bag starts without an earlier choice.
    currentItem.clear();
    ClearSelection();
    ShowSale(false);
    OnUpgradeReturn();
    SetShown(infoCurrent, false);
    upgradeSlashEfx->SetActive(false);
    resolve->Close();
}

void HeroBag::OnClickType(EWeapon weapon) {
    itemPool.ReturnAll();
    // The dictionary points at entries that have just gone back to the pool, so it must be emptied
    // with them.
    toggleDic.clear();
    type = weapon;
    auto weapons = OwnedItems().itemList;
    // Filters a copy of the list: other kinds go and, for a hero, weapons bound to someone else.
    // An unbound weapon stays even while another hero uses it.
    std::erase_if(weapons, [this, itemType = EnumConvert::ToItemType(weapon)](auto& item) {
        return item->Data()->Type != itemType || (heroData && !item->bind.empty() && item->bind != heroData->Uid);
    });
    SortBestFirst(weapons);
    // Brings the equipped weapon to the front and keeps the order of the rest: b, c, a with a
    // equipped becomes a, b, c.
    if (heroData) std::ranges::stable_partition(weapons, [this](auto& item) { return item->uid == heroData->Equipment(); });
    for (auto& item : weapons) AddWeaponEntry(item);
    if (TutorialManager::IsRunning() && !weapons.empty()) {
        auto& first = *toggleDic.At(weapons.front()->uid);
        first.GetObject().GetOrAdd<TutorialUiTag>().SetTag("hero_bag_weapon_0", &first.Toggle(), true);
    }
    ScrollToTop(*scroll);
    ClearSelection();
    // Runs after the entries exist, because it disables the equipped weapon's entry, and after
    // ClearSelection, so that no earlier pick is compared.
    SetCurrent(std::string(heroData ? heroData->Equipment() : ""));
    SetCount();
}

void HeroBag::AddWeaponEntry(const ItemPtr& weapon) {
    auto& entry = TakeRow(itemPool);
    entry.GetObject().name = Format("{0}_{1}", weapon->itemId, weapon->uid);
    entry.Set(weapon, heroData);
    auto& toggle = entry.Toggle();
    toggle.Init();
    toggle.BindToggleGroup(*itemToggleGroup);
    auto onToggled = [this, uid = weapon->uid](NorvaneToggle& changed) {
        if (!changed.IsOn()) return;
        OnSelect(uid);
        PlaceMarker(*selectEquipmentEfx, changed);
    };
    toggle.OnValueChanged += {this, onToggled};
    toggle.OnPress += {this, [uid = weapon->uid] { UITip::OpenEquipment(uid); }};
    toggleDic[weapon->uid] = &entry;
}

void HeroBag::RemoveEntries(const ChangedItems& spent) {
    for (auto& item : spent) {
        if (item->uid == newItem) ClearSelection();
        // The entry goes back before its key is erased, since the pointer leads into the
        // dictionary. A spent weapon that is not listed is simply passed over.
        if (auto* entry = toggleDic.Find(item->uid)) itemPool.Return(*entry);
        toggleDic.Erase(item->uid);
    }
    SetCount();
}

// The entry of the equipped weapon cannot be picked.
void HeroBag::SetCurrent(std::string uid) {
    if (auto* previous = toggleDic.Find(currentItem)) (*previous)->Toggle().SetInteractable(true);
    currentItem = std::move(uid);
    if (auto* entry = toggleDic.Find(currentItem)) {
        (*entry)->Toggle().SetIsOnSilently(false);
        (*entry)->Toggle().SetInteractable(false);
    }
    bool worn = !currentItem.empty();
    SetShown(infoCurrent, worn);
    infoCurrent->Set(currentItem);
    currentUserIcon->SetActive(worn);
    PlaceCandidatePanel(*infoNew, worn);
    compareEquipmentText->SetActive(false);
    noEquipmentText->SetActive(!isOverview && !worn && newItem.empty());
    if (!newItem.empty()) infoNew->SetCompare(OwnedItems().Find(currentItem), ETextColor::Green);
}

void HeroBag::OnSelect(const std::string& uid) {
    Game::PlayOneShotSFX("sou_001");
    newItem = uid;
    auto weapon = OwnedItems().Find(uid);
    SetShown(infoNew, true);
    infoNew->Set(weapon);
    // Needs the Set above, because SetCompare refuses to work on an empty panel. A null weapon
    // here ends any earlier comparison.
    infoNew->SetCompare(OwnedItems().Find(currentItem), ETextColor::Green);
    noEquipmentText->SetActive(false);
    newUserIcon->SetActive(!weapon->use.empty());
    compareEquipmentText->SetActive(!currentItem.empty());
}

void HeroBag::ClearSelection() {
    newItem.clear();
    SetShown(infoNew, false);
    compareEquipmentText->SetActive(false);
    selectEquipmentEfx->SetActive(false);
}

void HeroBag::OnEquip() {
    auto weapon = OwnedItems().Find(newItem);
    if (!weapon) return;
    if (weapon->use.empty()) SendEquip();
    else
        // "{0} is using this weapon. Take it?"
        Game::ShowMessageBox("1331", Action<>(this, &HeroBag::SendEquip), Action<>([] {}), CardName(weapon->use, "???"));
}

void HeroBag::SendEquip() {
    // The uid is fixed at sending, as the pick can change before the response arrives.
    auto onResponse = [this, uid = newItem](DChgEquipment& response) {
        if (!LogOutcome(response, "Change equipment")) return;
        heroData = FinishEquip(*heroData, true);
        // Goes first: with newItem still set, SetCurrent would compare the weapon with itself.
        ClearSelection();
        SetCurrent(uid);
    };
    ServerAPI::RequestChgEquipment(EquipCommand(*heroData, {newItem}, heroData->Wingman), {this, onResponse});
}

void HeroBag::OnRemove() {
    if (currentItem.empty()) {
        LogEmptySlot();
        return;
    }
    auto onResponse = [this](DChgEquipment& response) {
        if (!LogOutcome(response, "Remove equipment")) return;
        heroData = FinishEquip(*heroData, false);
        SetCurrent("");
    };
    ServerAPI::RequestChgEquipment(EquipCommand(*heroData, {}, heroData->Wingman), {this, onResponse});
}

void HeroBag::OnLock(const std::string& uid, bool status) {
    UChangeItemLock command;
    command.ItemUid(uid);
    command.Lock(status);
    auto onResponse = [status](DhangeItemLock& response) {
        // The sound waits for the server's success, so a refused lock stays silent.
        if (LogOutcome(response, "Lock equipment")) Game::PlayOneShotSFX(status ? "sou_009" : "sou_002");
    };
    ServerAPI::RequestChangeItemLock(command, {this, onResponse});
}

void HeroBag::OnResolve() {
    auto weapon = OwnedItems().Find(newItem);
    if (!weapon || !IsDisposable(*weapon) || !IsFullyUpgraded(*weapon)) {
        LogError("流程錯誤，此裝備處於不可分解狀態");  // this weapon cannot be dismantled
        return;
    }
    resolve->Open(newItem);
    resolve->OnSuccess = {this, [this](DResolveWeapon& response) { RemoveEntries(response.minus); }};
}

void HeroBag::OnCloseSell() {
    ShowSale(false);
    // Lists the last shown kind afresh, since the sale may have removed weapons, and drops the
    // pick.
    OnClickType(type);
}

void HeroBag::ShowSale(bool show) {
    if (show) sell->Open();
    else sell->Close();
    normalModePanel->SetActive(!show);
    SetShown(closeBtn, !show);
    SetShown(closeSellButton, show);
    SetShown(openSellButton, !show);
    SetShown(typeToggleGroup, !show && isOverview);
}

}  // namespace game
