/*
 * Fills reward slots and the two wrappers around them. Init clears the marks, stores id and
 * amount, then calls Set, which draws icon, amount and extra line and binds the tip to the id. A
 * PvP score has no item id here, so it takes a path of its own with a fixed icon and message.
 * ItemRewardShining passes its data to an inner slot and then places itself above the screen's
 * sorting order.
 */
#include "game/ui/common/items/item_reward.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ItemReward)
REGISTER(ItemRewardCareer)
REGISTER(ItemRewardShining)

namespace {

// The family's first soldier that one of the player's buildings trains, or else its first soldier.
int SoldierOf(int armGroup) {
    auto& family = GameTable::Arm->GetGroup(armGroup);
    // The family is the outer loop, so its order decides which soldier wins, not the order of the
    // player's buildings.
    for (auto& arm : family)
        for (auto& building : Game::PlayerData()->buildings->buildingList)
            if (building->buildingId == arm->RequiredBuildingIndex) return arm->monster_ability;
    return family.at(0)->monster_ability;
}

}  // namespace

bool ItemReward::IsKnown(int id) {
    if (GameTable::Item->Find(id)) return true;
    LogError(Format("The reward {0} is not in the item table", id));
    return false;
}

ItemReward* ItemReward::AddTo(const Component& list, const Ref<ItemReward>& sample, int id, int amount) {
    // The check comes before AddEntry, so an unknown id leaves no empty slot in the list.
    if (!IsKnown(id)) return nullptr;
    auto& slot = AddEntry(sample, list);
    slot.Init(id, amount);
    return &slot;
}

void ItemReward::HideMarks() {
    SetShown(lightFrameImage, false);
    SetShown(itemAmountMaxText, false);
    for (auto* mark : {&lockIcon, &checkerIcon, &starIcon}) (*mark)->SetActive(false);
}

void ItemReward::Init(int id, int amount, bool) {
    // SetAmountText does not touch the maximum text, so without this a reused slot could show it
    // beside the new amount.
    HideMarks();
    itemId = id;
    itemAmount = amount;
    Set(id, amount);
}

void ItemReward::Set(int id, int amount) {
    SetItemIcon(id);
    SetAmountText(amount);
    SetExtraInfo(id);
    SetClickHandler(tipBtn, {this, [this, id] { OpenTip(id); }});
}

void ItemReward::InitPvPScore(int amount) {
    HideMarks();
    SetPvPScore(amount);
}

void ItemReward::SetPvPScore(int amount) {
    itemIconImage->SetSprite(Game::GetWeaponIcon("ic_item_18"));
    // The icon widgets may still show an earlier item, so each one is switched here.
    SetShown(itemIconImage, true);
    SetShown(weaponIconImage, false);
    SetShown(itemIconRawImage, false);
    frameImage->SetSprite(Game::GetBgItemCSprite(EItemColor::Green));
    SetAmountText(amount);
    SetClickHandler(tipBtn, [] { UITip::OpenMessage(ETipMessage::PVP_Score); });
}

void ItemReward::SetItemIcon(int id) {
    auto item = GameTable::ItemData(id);
    try {
        ShowIcon(*item);
    } catch (const std::exception& e) {
        // Adds the item's id, type and name to the message, while the original exception stays
        // nested inside the new one.
        std::throw_with_nested(std::runtime_error(Format("ItemReward.SetItemIcon itemId:{0},Type:{1}, NameMsg:{2} Exception:{3}",
                                                         id, item->Type, item->NameMsg(), e.what())));
    }
}

void ItemReward::ShowIcon(const ItemData& item) {
    // Soldiers and weapons use the masked image, and other types use the plain one. Exactly one of
    // the two is shown.
    bool isSoldier = item.Type == EItemType::SoldierType, masked = isSoldier || item.IsWeapon();
    SetShown(itemIconImage, !masked);
    SetShown(itemIconRawImage, masked);
    if (masked) itemIconRawImage->SetMaskSprite(isSoldier ? Game::GetCardIcon(item.Icon) : Game::GetWeaponIcon(item.Icon), 0.7f);
    else itemIconImage->SetSprite(Game::GetWeaponIcon(item.Icon));

    // The small weapon icon comes from the item's own type for a weapon, or from the unit in
    // Info02 for a card fragment. In other cases it stays empty and the icon is hidden.
    std::optional<EWeapon> weapon;
    if (item.IsWeapon()) weapon = EnumConvert::ToWeapon(item.Type);
    else if (item.Type == EItemType::CardFragment && item.Info02 >= 1) weapon = GameTable::BattleUnitData(item.Info02)->Weapon;
    SetShown(weaponIconImage, weapon.has_value());
    if (weapon) weaponIconImage->SetSprite(Game::GetBattleIconTypeI(*weapon));

    frameImage->SetSprite(Game::GetBgItemCSprite(item.Color));
}

void ItemReward::SetAmountText(int amount) {
    SetShown(itemAmountText, amount != 0);
    if (amount == 0) return;
    // The amount is widened to 64 bits first, because the absolute value of -2147483648 does not
    // fit in an int. The sign is dropped from the text, so -50 shows as a red 50.
    itemAmountText->SetText(ToText(std::abs(std::int64_t(amount))));
    itemAmountText->SetTextColor(amount < 0 ? ETextColor::Red : ETextColor::White);
}

void ItemReward::SetExtraInfo(int id) {
    auto& item = *GameTable::ItemData(id);
    bool isResource = item.Type == EItemType::Card_Resource;
    bool isSpeedUp = item.Type == EItemType::Card_Building || item.Type == EItemType::Card_Soldier;
    SetShown(itemExtraInfoText, isResource || isSpeedUp);
    if (isResource) itemExtraInfoText->SetText(GeneralUtilities::ToBigNumberString(item.Info02));
    if (isSpeedUp) itemExtraInfoText->SetText(Format("{0}{1}", item.Info01, Game::GetMessage("216")));  // minutes
}

// Call it after Init, which hides the maximum text again.
void ItemReward::MarkAsExceedLimit() {
    SetShown(itemAmountText, false);
    SetShown(itemAmountMaxText, true);
}

void ItemReward::SetStarIconActive(bool isActive, int starNumber) {
    starIcon->SetActive(isActive);
    starAmountText->SetText(ToText(starNumber));
}

void ItemReward::OpenTip(int id) const {
    auto item = GameTable::ItemData(id);
    if (item->IsWeapon()) UITip::OpenEquipment(item);
    else if (item->Type == EItemType::SoldierType)
        UITip::OpenCard(GameTable::BattleUnitData(SoldierOf(item->Info01)), Game::PlayerData()->stats->level);
    else UITip::OpenItem(item, useTipGuide);
}

void ItemRewardCareer::MarkReceived() {
    SetShown(amountText, false);
    SetShown(receivedText, true);
}

void ItemRewardShining::Init(int itemId, int itemAmount, int baseSorting) {
    Item->Init(itemId, itemAmount);
    SetSortingOrder(baseSorting);
}

void ItemRewardShining::InitPvPScore(int amount, int baseSorting) {
    Item->InitPvPScore(amount);
    SetSortingOrder(baseSorting);
}

void ItemRewardShining::SetSortingOrder(int baseSorting) {
    // The template's order is read once, before it is overwritten. With 5 in the template, a base
    // of 100 gives 105, and a later base of 200 gives 205 and not 305.
    if (!sortingOrder) sortingOrder = sortingItem->SortingOrder();
    sortingItem->SetSortingOrder(baseSorting + *sortingOrder);
    bonusEffectSortingGroup->SetSortingOrder(baseSorting + *sortingOrder);
}

void ItemRewardShining::SetBonusHintActive(bool active) {
    bonusImage->SetEnabled(active);
    if (bonusEffect) bonusEffect->SetActive(active);
}

}  // namespace game
