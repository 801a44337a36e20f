// The weapon bag. For a hero it lists the weapons that the hero can equip; without one it has a tab for each kind. Weapons are
// also locked, upgraded, dismantled and sold here.
#pragma once

#include "game/ui/common/popups/ui_popup_base.h"
#include "game/ui/heroes/equipment/bag_sell.h"
#include "game/ui/heroes/equipment/equipment_info.h"

namespace game {

// Names the equipped, picked and upgraded weapons by uid and looks them up at each use, so one
// that has left the player's items is not kept alive here. The list, the upgrade view and the sale
// share the screen, and each switch between them has to restore what the other hid.
class HeroBag : public UIPopupBase {
    COMPONENT(HeroBag, UIPopupBase)
    FIELDS(closeBtn, closeBtnText, normalModePanel, openSellButton, closeSellButton, scroll, itemToggle, itemToggleGroup,
           itemCount, materialScroll, materialToggle, materialToggleGroup, typeToggleGroup, typeToggleIcons, infoCurrent, infoNew,
           infoUpgradeOld, infoUpgradeNew, noEquipmentText, compareEquipmentText, currentUserIcon, newUserIcon, equipBtn,
           removeBtn, resolveBtn, currrentUpgradeBtn, newUpgradeBtn, upgradeConfirmBtn, upgradeCancelBtn, btnUpgrade,
           currentLockToggle, newLockToggle, expBar, expText, expAddText, materialCountText, moneyRequire, selectAllGroup,
           selectAllN, selectAllR, selectAllSR, resolve, sell, selectEquipmentEfx, selectMaterialEfx, upgradeSlashEfx)

public:
    static constexpr const char* AssetName = "ui_hero_bag";
    static void OpenFor(heroes::HeroPtr hero);

    void Set(heroes::HeroPtr card) { heroData = std::move(card); }
    void Open(Action<> closed = {}) override;
    void Close() override;
    void GetBackButtonClick() override;

    heroes::HeroPtr heroData;  // set it before every Open; null for the overview

protected:
    void Awake() override;
    void OnDisable() override;

private:
    // Times both the bar's animation and the wait in FillExpBar, which must match so that the view
    // is rebuilt only once the bar is full.
    static constexpr float playExpBarTime = 0.3f;

    void OnClickType(EWeapon weapon);
    void AddWeaponEntry(const heroes::ItemPtr& weapon);
    // Shared by dismantling and upgrading; it also drops the pick if that weapon was spent.
    void RemoveEntries(const ChangedItems& spent);
    void SetCount() { itemCount->SetText(heroes::ArmoryCountText()); }
    void SetCurrent(std::string uid);
    void OnSelect(const std::string& uid);
    void ClearSelection();
    void OnEquip();
    void SendEquip();
    void OnRemove();
    void OnLock(const std::string& uid, bool status);
    void OnResolve();
    void OnOpenSell() { ShowSale(true); }
    void OnCloseSell();
    void ShowSale(bool show);

    // In hero_bag_upgrade.cpp.
    void OnUpgradeCurrentEquipment() { BeginUpgrade(currentItem); }
    void OnUpgradeNewEquipment() { BeginUpgrade(newItem); }
    // Starts the bars from zero, whereas ShowUpgrade alone rebuilds the view and lets them move on
    // from where they stand.
    void BeginUpgrade(const std::string& uid);
    void ShowUpgrade();
    void ShowUpgradeView(bool show);
    // Close and OnDisable call this as well, so it has to work when no upgrade view is open.
    void OnUpgradeReturn();
    void GenerateMaterials(const PlayerItemData& base);
    static bool OnFindMaterials(const PlayerItemData& base, const PlayerItemData& item);
    void OnSelectMaterial(UpgradeMaterial& entry);
    void OnRemoveMaterial(UpgradeMaterial& entry);
    // Leaves SetUpgrade to the caller, so that clearing a whole rarity recalculates once and not
    // for each entry.
    void Unpick(UpgradeMaterial& entry);
    void ClearUpgradeMaterials() { materialList.clear(); }
    void OnClickSelectAll(ERarity rarity, bool isOn);
    int TrySetUpgrade(const std::vector<Ref<UpgradeMaterial>>& entries) const;
    // Recomputes the preview, bars, cost and button from materialList, so it must follow each
    // change to the picks.
    void SetUpgrade();
    int UpgradeCost() const;
    Routine OnUpgrade();
    void ConfirmCallback();
    void SendUpgrade();
    void OnUpgraded(const DUpgradeWeapon& response, bool wasBound);
    Routine FillExpBar();
    Routine PlayUpgradeSlashEfx();
    heroes::ItemPtr BaseWeapon() const { return heroes::OwnedItems().Find(upgradeBaseItem); }

    Ref<NorvaneButton> closeBtn, openSellButton, closeSellButton, equipBtn, removeBtn, resolveBtn,
        currrentUpgradeBtn,  // i.e. current
        newUpgradeBtn, upgradeConfirmBtn, upgradeCancelBtn, btnUpgrade;
    Ref<NorvaneText> closeBtnText, itemCount, expText, expAddText, materialCountText;
    Ref<Object> normalModePanel, noEquipmentText, compareEquipmentText, currentUserIcon, newUserIcon, selectEquipmentEfx,
        selectMaterialEfx, upgradeSlashEfx;
    Ref<ScrollView> scroll, materialScroll;
    Ref<ItemToggle> itemToggle;
    Ref<UpgradeMaterial> materialToggle;
    Ref<NorvaneToggleGroup> itemToggleGroup, materialToggleGroup, typeToggleGroup, selectAllGroup;
    std::vector<Ref<Image>> typeToggleIcons;
    Ref<EquipmentInfoWear> infoCurrent, infoNew;
    Ref<EquipmentInfo> infoUpgradeOld;
    Ref<EquipmentInfoUpgrade> infoUpgradeNew;
    Ref<NorvaneToggle> currentLockToggle, newLockToggle, selectAllN, selectAllR, selectAllSR;
    Ref<NorvaneDoubleBar> expBar;
    Ref<ItemRequireLayout> moneyRequire;
    Ref<HeroEquipmentResolve> resolve;
    Ref<BagSell> sell;

    // isOverview is fixed by Open; willBind is set by SetUpgrade and tells OnUpgrade to ask before
    // a permanent bond.
    bool isOverview = false, willBind = false;
    // The kind last listed, which OnCloseSell lists again.
    EWeapon type = EWeapon::Melee;
    std::string currentItem, newItem, upgradeBaseItem;  // uids of the equipped, the picked and the upgraded weapon
    // Leads from a weapon's uid to its entry; a key must go whenever its entry returns to
    // itemPool.
    OrderedMap<std::string, Ref<ItemToggle>> toggleDic;
    std::vector<heroes::ItemPtr> materialList;  // in picking order
    // Each rarity keeps the sorted order of GenerateMaterials, on which the cut-off in
    // OnClickSelectAll relies.
    OrderedMap<ERarity, std::vector<Ref<UpgradeMaterial>>> materialDic;
    PlaceablePool<ItemToggle> itemPool;
    PlaceablePool<UpgradeMaterial> materialPool;
    // A mark in use is held by its entry's SelectEfx; it goes back in Unpick, or with all the
    // others in GenerateMaterials.
    PlaceablePool<RectTransform> markPool;
};

}  // namespace game
