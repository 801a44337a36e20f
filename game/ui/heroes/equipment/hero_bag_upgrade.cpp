// The bag's upgrade view, in which weapons are fed to another of their kind.
#include "game/ui/common/news_box.h"
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/heroes/equipment/hero_bag.h"

namespace game {

using namespace heroes;

void HeroBag::BeginUpgrade(const std::string& uid) {
    upgradeBaseItem = uid;
    expBar->SetValue1(0);
    expBar->SetValue2(0);
    ShowUpgrade();
}

void HeroBag::ShowUpgrade() {
    auto weapon = BaseWeapon();
    if (!weapon) return;
    if (IsFullyUpgraded(*weapon)) {
        // An upgrade to the last level ends up here again, so dismissing the news also leaves the
        // view.
        ShowNews("1330", Action<>(this, &HeroBag::OnUpgradeReturn));  // "fully upgraded"
        return;
    }
    // Comes before the other steps because it clears the earlier picks, from which SetUpgrade
    // would otherwise compute.
    ShowUpgradeView(true);
    infoUpgradeOld->Set(weapon);
    GenerateMaterials(*weapon);
    SetUpgrade();
}

void HeroBag::ShowUpgradeView(bool show) {
    // These panels turn transparent instead of inactive, so whether each is shown at all stays as
    // SetCurrent and OnSelect left it.
    infoCurrent->SetVisual(!show);
    infoNew->SetVisual(!show);
    SetShown(infoUpgradeOld, show);
    SetShown(infoUpgradeNew, show);
    SetShown(openSellButton, !show);
    SetShown(scroll, !show);
    SetShown(typeToggleGroup, !show && isOverview);
    SetShown(materialScroll, show);
    SetShown(selectAllGroup, show);
    for (auto& toggle : selectAllGroup->Toggles()) toggle->SetIsOnSilently(false);
    ClearUpgradeMaterials();
}

void HeroBag::OnUpgradeReturn() {
    // With the uid gone, a late response finds no base weapon, and OnUpgraded stops once it has
    // updated the list.
    upgradeBaseItem.clear();
    ShowUpgradeView(false);
    infoUpgradeOld->Set(ItemPtr());
}

// A material is another weapon of the same kind that is disposable and has a talent; one whose
// level has reached its talent group's maximum is not offered.
bool HeroBag::OnFindMaterials(const PlayerItemData& base, const PlayerItemData& item) {
    return item.uid != base.uid && item.Data()->Type == base.Data()->Type && IsDisposable(item) && item.Talent() &&
           WeaponLevel(item) < GameTable::WeaponTalentGroup(item.Talent()->groupId)->MaxLevel;
}

void HeroBag::GenerateMaterials(const PlayerItemData& base) {
    markPool.ReturnAll();
    materialPool.ReturnAll();
    materialDic.clear();
    auto weapons = OwnedItems().itemList;
    std::erase_if(weapons, [&](auto& item) { return !OnFindMaterials(base, *item); });
    // Weapons with the least experience come first, then those with lower rarity, level and item
    // id. obtainTime is negated, so of two otherwise equal weapons with times 100 and 200 the one
    // with 200 leads. Selecting a whole rarity works from the front and so spends the least
    // developed weapons first.
    std::ranges::stable_sort(weapons, {}, [](auto& item) {
        return std::tuple(item->exp, item->Data()->Rarity(), WeaponLevel(*item), item->itemId, -item->obtainTime);
    });
    for (auto& weapon : weapons) {
        Ref<UpgradeMaterial> entry = &materialPool.Get();
        auto& toggle = entry->Toggle();
        toggle.Init();
        toggle.BindToggleGroup(*materialToggleGroup);
        // The marks went back to markPool above, so a reused entry must not hold on to one that
        // may now serve another entry.
        entry->SelectEfx = nullptr;
        entry->Set(weapon);
        entry->GetObject().SetAsLast();
        SetShown(entry, true);
        auto onToggled = [this, entry](NorvaneToggle& changed) {
            if (changed.IsOn()) OnSelectMaterial(*entry);
            else OnRemoveMaterial(*entry);
        };
        toggle.OnValueChanged += {this, onToggled};
        toggle.OnPress += {this, [weapon] { UITip::OpenEquipment(weapon); }};
        materialDic[weapon->Data()->Rarity()].push_back(entry);
    }
    ScrollToTop(*materialScroll);
}

void HeroBag::OnSelectMaterial(UpgradeMaterial& entry) {
    Game::PlayOneShotSFX("sou_009");
    materialList.push_back(entry.Data);
    if (!entry.SelectEfx) entry.SelectEfx = &markPool.Get();
    PlaceMarker(entry.SelectEfx->GetObject(), entry);
    SetUpgrade();
}

void HeroBag::OnRemoveMaterial(UpgradeMaterial& entry) {
    Game::PlayOneShotSFX("sou_003");
    Unpick(entry);
    SetUpgrade();
}

void HeroBag::Unpick(UpgradeMaterial& entry) {
    // Silent, because the toggle's handler would otherwise call OnRemoveMaterial and come back
    // here.
    entry.Toggle().SetIsOnSilently(false);
    std::erase(materialList, entry.Data);
    markPool.Return(std::exchange(entry.SelectEfx, nullptr));
}

void HeroBag::OnClickSelectAll(ERarity rarity, bool isOn) {
    auto entries = materialDic[rarity];
    if (isOn) {
        // The index plus one is the count: 2 keeps entries 0 to 2, and -1 keeps none.
        entries.resize(std::size_t(TrySetUpgrade(entries) + 1));
        for (auto& entry : entries) {
            // An entry that is already on is in materialList, and adding it again would count it
            // twice.
            if (!entry->Toggle().IsOn()) materialList.push_back(entry->Data);
            entry->Toggle().SetIsOnSilently(true);
        }
    } else {
        for (auto& entry : entries) Unpick(*entry);
    }
    SetUpgrade();
    Game::PlayOneShotSFX(isOn ? "sou_009" : "sou_003");
}

// Returns the index of the last entry worth picking, or -1.
int HeroBag::TrySetUpgrade(const std::vector<Ref<UpgradeMaterial>>& entries) const {
    auto weapon = BaseWeapon();
    // Starts from the experience up to the last level, less what the weapon holds and the picks
    // give. With 30 held, 50 picked and needs of 100 and 200, 220 is missing; entries worth 100
    // each lower it to 120, 20 and -80, so index 2 is returned.
    std::int64_t missing = -weapon->exp - MaterialValue(materialList);
    for (int level = WeaponLevel(*weapon); WeaponExpNeed(level) > 0; ++level) missing += WeaponExpNeed(level);
    int last = -1;
    for (std::size_t i = 0; i < entries.size() && missing > 0; ++i) {
        if (entries[i]->Toggle().IsOn()) continue;
        missing -= MaterialValue({entries[i]->Data});
        last = int(i);
    }
    return last;
}

// Each material brings its own price, whatever the base weapon: rows with an Info02 of 100 and 250
// cost 350 together.
int HeroBag::UpgradeCost() const {
    double cost = 0;
    for (auto& material : materialList) cost += material->Data()->Info02;
    return ToInt(cost);
}

void HeroBag::SetUpgrade() {
    auto weapon = BaseWeapon();
    int added = ToInt(double(MaterialValue(materialList))), firstNeed = WeaponExpNeed(WeaponLevel(*weapon));
    WeaponGrowth growth(*weapon, added);
    willBind = growth.binds;
    selectAllGroup->SetManualBlock(growth.full);
    materialToggleGroup->SetManualBlock(growth.full);
    // Clears the previous preview and supplies the weapon that SetExpAdd reads. When the early
    // return below is taken, the panel simply shows the weapon as it is.
    infoUpgradeNew->Set(weapon);
    KillTweens(expBar);
    if (firstNeed < 1) {
        expBar->SetValue1(1);
        expBar->SetValue2(1);
        expText->SetText("-/-");
        expAddText->SetText("");
        materialCountText->SetText("");
        moneyRequire->Set(Currency::Money, 0);
        btnUpgrade->Freeze();
        return;
    }
    expBar->PlayBar1(float(weapon->exp) / float(firstNeed), playExpBarTime);
    expBar->PlayBar2(float(growth.exp) / float(firstNeed), playExpBarTime);
    auto exp = ToText(growth.exp);
    expText->SetText(Format("{0}/{1}", materialList.empty() ? exp : Colored(exp, ETextColor::Yellow), growth.need));
    expAddText->SetText(added < 1 ? "" : Format("+{0}", added));
    materialCountText->SetText(Game::GetMessage("296", materialList.size()));  // "Materials: {0}"
    moneyRequire->Set(Currency::Money, UpgradeCost());
    infoUpgradeNew->SetExpAdd(added);
    // Experience that already covers the level allows an upgrade without materials: 120 held
    // against a need of 100 leaves the button usable.
    SetFrozen(*btnUpgrade, weapon->exp < firstNeed && materialList.empty());
}

Routine HeroBag::OnUpgrade() {
    auto wearer = BaseWeapon()->use;
    // Checked before the questions below, so the player is not asked to confirm an upgrade that
    // cannot go on.
    if (willBind && wearer.empty()) {
        Game::ShowMessageBox("485", Action<>([] {}));  // only an equipped weapon can be bound
        co_return;
    }
    bool usesRare = std::ranges::any_of(materialList, [](auto& material) { return material->Data()->Rarity() > ERarity::SR; });
    if (usesRare && !co_await Confirmation("297")) co_return;                        // "Use a weapon of SSR or higher?"
    if (willBind && !co_await Confirmation("486", CardName(wearer, ""))) co_return;  // "Bind the weapon to {0} permanently?"
    ConfirmCallback();
}

void HeroBag::ConfirmCallback() { Game::CheckItemReplace({{Currency::Money, UpgradeCost()}}, {this, &HeroBag::SendUpgrade}); }

void HeroBag::SendUpgrade() {
    std::vector<std::string> uids;
    for (auto& material : materialList) uids.push_back(material->uid);
    UUpgradeWeapon command;
    command.itemUid(upgradeBaseItem);
    command.MaterialList(uids);
    // The bond is noted at sending because the weapon may be bound by the time of the response;
    // OnUpgraded needs both states to announce only a new bond.
    auto onResponse = [this, wasBound = !BaseWeapon()->bind.empty()](DUpgradeWeapon& response) {
        if (LogOutcome(response, "Upgrade weapon")) OnUpgraded(response, wasBound);
    };
    ServerAPI::RequestUpgradeWeapon(command, {this, onResponse});
}

void HeroBag::OnUpgraded(const DUpgradeWeapon& response, bool wasBound) {
    auto weapon = BaseWeapon();
    ClearUpgradeMaterials();
    // Comes before the return below, since the materials are spent whether or not the view is
    // still open.
    RemoveEntries(response.Minus);
    if (!weapon) return;  // the view was left before the response arrived
    infoUpgradeNew->SetExpAdd(0);
    // A full second bar first plays the fill and rebuilds the view afterwards; otherwise the view
    // is rebuilt at once.
    if (expBar->Value2() >= 1) StartRoutine(this, "exp bar", IfRunning::Replace, StopWhen::Inactive, FillExpBar());
    else ShowUpgrade();
    Game::PlayOneShotSFX("sou_010");
    StartRoutine(this, "PlayUpgradeSlashEfx", IfRunning::Replace, StopWhen::Inactive, PlayUpgradeSlashEfx());
    WithScreen<UICombatPowerUp>([](UICombatPowerUp& popup) { popup.SpecialOpen(); });
    if (!wasBound && !weapon->bind.empty()) ShowNews("489", Action<>([] {}), CardName(weapon->use, ""));  // "bound to {0}"
}

Routine HeroBag::FillExpBar() {
    ScopedInputOff inputOff;  // the list still shows the consumed materials
    expBar->PlayBar1(1, playExpBarTime);
    co_await Seconds(playExpBarTime);
    KillTweens(expBar);
    inputOff.Release();
    // Sets the bars back to zero, so the next level's progress grows from an empty bar.
    BeginUpgrade(upgradeBaseItem);
}

Routine HeroBag::PlayUpgradeSlashEfx() {
    upgradeSlashEfx->SetActive(true);
    co_await Seconds(1.5);
    // Not reached if the bag goes inactive meanwhile, which is why OnDisable hides the effect as
    // well.
    upgradeSlashEfx->SetActive(false);
}

}  // namespace game
