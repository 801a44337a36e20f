/*
 * Lets the player break up one weapon for a reward or sell several for coins. In the sale, the
 * entries' toggles fill sellDic, Notify reports the chosen uids, and BagSell shows their count and
 * value. The same sellDic is then sent to the server, and after a successful sale the list is
 * built anew.
 */
#include "game/ui/heroes/equipment/bag_sell.h"

#include "game/ui/heroes/equipment/weapon_levels.h"

namespace game {

using namespace heroes;

REGISTER(HeroEquipmentResolve)
REGISTER(BagSellScroll)
REGISTER(BagSell)

void HeroEquipmentResolve::Awake() {
    int returnItemId = GameTable::ParameterDataInt("ITEM_RESOLVE_REWARD");
    int returnItemAmount = GameTable::ParameterDataInt("ITEM_RESOLVE_REWARD_QTY");
    itemReward->Init(returnItemId, returnItemAmount);
    confirmBtn->OnClick += {this, &HeroEquipmentResolve::OnConfirm};
    closeBtn->OnClick += {this, &HeroEquipmentResolve::Close};
}

void HeroEquipmentResolve::Open(std::string uid) {
    itemUid = std::move(uid);
    GetObject().SetActive(true);
    FadeTo(canvasGroup, 1, 0.2).From(0.0);
}

// The dialog closes on any answer, but listeners and the reward popup follow a success only.
void HeroEquipmentResolve::OnConfirm() {
    UResolveWeapon command;
    command.ItemUid(itemUid);
    auto onResponse = [this](DResolveWeapon& response) {
        Close();
        if (!response.Succeeded()) return;
        OnSuccess(response);
        OpenRewardPopup("1648", "", response.diffItems, true);  // "Notice"
    };
    ServerAPI::RequestResolveWeapon(command, {this, onResponse});
}

void BagSellScroll::GenerateList() {
    sellDic.clear();
    ClearEntries(*scroll->content);
    ScrollToTop(*scroll);
    // Reports the empty selection, so that the count and the confirm panel do not keep the old
    // one.
    Notify();
    // Refers to the entries just cleared, so it is rebuilt too. Weapons of a rarity without a key
    // here are still listed, but "select all" does not reach them.
    itemDic = {{ERarity::N, {}}, {ERarity::R, {}}, {ERarity::SR, {}}};
    auto weapons = OwnedItems().GetAllWeaponInventory();
    std::erase_if(weapons, [](auto& weapon) { return !IsDisposable(*weapon); });
    SortBestFirst(weapons);
    for (auto& weapon : weapons) {
        auto& entry = AddEntry(entrySample, *scroll->content);
        entry.GetObject().name = ToText(weapon->itemId);
        entry.Set(weapon, nullptr);
        entry.Toggle().BindToggleGroup(*toggleGroup);
        // The uid is copied, as the handler outlives this loop. The 1 is the amount to sell.
        auto onToggled = [this, uid = weapon->uid](NorvaneToggle& toggle) {
            if (toggle.IsOn()) sellDic[uid] = 1;
            else sellDic.Erase(uid);
            Notify();
        };
        entry.Toggle().OnValueChanged += {this, onToggled};
        if (auto* sameRarity = itemDic.Find(weapon->Data()->Rarity())) sameRarity->push_back(&entry);
    }
}

void BagSellScroll::Reset() {
    sellDic.clear();
    Notify();
    toggleGroup->ResetAllToggle();
}

void BagSellScroll::ClickSelectAll(ERarity rarity, bool isOn) {
    auto* entries = itemDic.Find(rarity);
    if (!entries) return;
    // Goes through the toggles, whose handlers update sellDic, so that marks and selection agree.
    for (auto& entry : *entries) entry->Toggle().SetIsOn(isOn);
    Game::PlayOneShotSFX(isOn ? "sou_009" : "sou_003");
}

void BagSellScroll::Notify() {
    std::vector<std::string> uids;
    for (auto& [uid, amount] : sellDic) uids.push_back(uid);
    OnValueChanged(uids);
}

void BagSell::Awake() {
    scroll->OnValueChanged += {this, &BagSell::ShowSelection};
    auto onClicked = [this] {
        scroll->Reset();
        allSelectToggleGroup->ResetAllToggle();
    };
    cancelButton->OnClick += {this, onClicked};
    confirmButton->OnClick +=
        {this, [this] { Game::ShowMessageBox("3660", Action<>(this, &BagSell::Sell), Action<>([] {})); }};  // "Sell them?"
    for (auto& selectAll : allSelectToggleGroup->Toggles())
        selectAll->OnValueChanged +=
            {this, [this](NorvaneToggle& toggle) { scroll->ClickSelectAll(ERarity(toggle.Index()), toggle.IsOn()); }};
}

void BagSell::Open() {
    GetObject().SetActive(true);
    scroll->GenerateList();
    allSelectToggleGroup->ResetAllToggle();
    SetCount();
}

// Two weapons worth 100 and 250 show 2 and 350. A uid no longer owned adds no money but still
// counts as selected.
void BagSell::ShowSelection(const std::vector<std::string>& uids) {
    std::int64_t money = 0;
    for (auto& uid : uids)
        if (auto weapon = OwnedItems().Find(uid)) money += weapon->Data()->CoinCount;
    sellCountText->SetText(Game::GetMessage("3659", uids.size()));  // "{0} selected"
    confirmPanel->SetActive(!uids.empty());
    resultText->SetText(GeneralUtilities::ToAmountString(money));
}

void BagSell::SetCount() { itemCount->SetText(ArmoryCountText()); }

void BagSell::Sell() {
    constexpr int sale = 2;
    UResolveItem command;
    command.Type(sale);
    command.ItemMap(scroll->SellDic());
    auto onResponse = [this](DResolveItem& response) {
        // After a failure the list and the selection stay as they are.
        if (!LogOutcome(response, "Resolve Item")) return;
        scroll->GenerateList();
        SetCount();
        // "Armory", "The weapons were sold"
        OpenRewardPopup("1306", "3661", response.diffItems, false);
    };
    ServerAPI::RequestResolveItem(command, {this, onResponse});
}

}  // namespace game
