/*
 * Draws weapon panels along one fixed path: Set stores the weapon through SetData, then SetUI
 * redraws the title, the talent line and the stat rows. The variants override single steps of that
 * path to compare two weapons, preview an upgrade, add controls or explain an empty slot. An
 * update event for the followed uid enters the same path, so a redraw can come without a caller.
 * playerItemData is the weapon itself and itemData the table row on display; the two part ways in
 * the upgrade preview.
 */
#include "game/ui/heroes/equipment/equipment_info.h"

#include "game/ui/common/tips/tip_content.h"

namespace game {

using namespace heroes;

REGISTER(EquipmentTitle)
REGISTER(EquipmentInfo)
REGISTER(EquipmentInfoCompare)
REGISTER(EquipmentInfoUpgrade)
REGISTER(EquipmentInfoWear)
REGISTER(HeroEquipmentInfo)

void EquipmentTitle::Set(const ItemData* item, std::string_view name) {
    eName->SetText(item ? item->NameMsg() : std::string(name));
    bg->SetSprite(Game::GetTitleWeaponSprite(item ? item->Color : EItemColor::Grey));
    if (rarity) rarity->SetText(item ? item->RarityMsg() : "");
    if (!rarityBg) return;
    SetShown(rarityBg, item != nullptr);
    if (item) rarityBg->SetSprite(Game::GetIcLevelBSprite(item->Rarity()));
}

void EquipmentInfo::Awake() {
    auto onItemUpdated = [this](const EventArguments& arguments) {
        if (auto item = FindChanged<PlayerItemData>(arguments, uid)) Set(item);
    };
    events.Add(EPlayerDataEvent::UpdateItem, {this, onItemUpdated});
}

void EquipmentInfo::Set(ItemPtr item) {
    SetData(std::move(item));
    SetUI();
}

void EquipmentInfo::SetVisual(bool visible) {
    canvasGroup->SetAlpha(visible ? 1 : 0);
    canvasGroup->SetBlocksRaycasts(visible);
}

void EquipmentInfo::SetData(ItemPtr item) {
    // A weapon with an amount of zero counts as gone, so an update that spends it empties the
    // panel and clears the uid it follows.
    playerItemData = item && item->amount > 0 ? item : nullptr;
    uid = playerItemData ? item->uid : "";
    itemData = playerItemData ? item->Data() : nullptr;
}

void EquipmentInfo::SetUI() {
    title->Set(itemData.get(), "");
    // SetTip reads playerItemData without a check, so it must not run for an empty panel.
    if (itemData) SetTip();
    else tip->SetText("");
    SetBuff();
}

std::string EquipmentInfo::TalentLine(bool colorLevel) const {
    int level = ShownLevel();
    if (level < 1) return Game::GetMessage("1284");  // no talent
    auto talent = (*GameTable::WeaponTalentGroup(playerItemData->Talent()->groupId))[level];
    auto levelText = Game::GetMessage("1296", level);  // "Talent Lv.{0}"
    return (colorLevel ? Colored(levelText, ETextColor::Blue) : levelText) + "  " +
           Game::GetParsedBuffTip(*GameTable::BuffData(talent->buff_id), false);
}

void EquipmentInfo::SetBuff() {
    ClearEntries(*buffScroll->content);
    if (!itemData) return;
    // Only levels above the UR maximum earn the bond bonus. With a maximum of 5, level 7 gives 2
    // bound levels, and a parameter of 0.05 becomes a bonus of 0.1.
    auto boundLevels = float(std::max(0, ShownLevel() - TableUtils::GetTalentLevelMax(ERarity::UR)));
    combat = &AddRow(Game::GetMessage("503"), GeneralUtilities::ToPercent(itemData->CombatMultiplier),  // "Attack"
                     Game::GetParameterTableValue("WEAPON_BIND_ATK") * boundLevels);
    hp = &AddRow(Game::GetMessage("1216"), GeneralUtilities::ToPercent(itemData->HpMultiplier),
                 Game::GetParameterTableValue("WEAPON_BIND_HP") * boundLevels);
    if (itemData->BuffId > 0) buff = &AddRow(Game::GetParsedBuffTip(*GameTable::BuffData(itemData->BuffId), false), "", 0);
}

EquipmentBuff& EquipmentInfo::AddRow(std::string_view name, std::string_view value, float extraValue) {
    auto& row = AddEntry(buffModel, *buffScroll->content);
    // Below this threshold the bonus counts as zero, and the row shows neither suffix nor icon.
    if (std::abs(extraValue) > 0.0001f) row.Set(name, value, extraValue);
    else row.Set(name, value);
    return row;
}

// The comparison stays stored, so a redraw after Set or an update still compares until another
// call replaces it.
void EquipmentInfoCompare::SetCompare(ItemPtr compare, ETextColor color) {
    if (!playerItemData) {
        LogInfo("尚未設定裝備資訊，請先執行Set");  // call Set first
        return;
    }
    compareData = std::move(compare);
    compareColor = color;
    SetUI();
}

bool EquipmentInfoCompare::TalentsDiffer() const {
    // A weapon without a talent is treated as default talent data, so two such weapons count as
    // equal.
    auto talentOf = [](const ItemPtr& weapon) { return weapon->Talent() ? *weapon->Talent() : WeaponTalentData(); };
    return playerItemData && compareData && talentOf(playerItemData) != talentOf(compareData);
}

void EquipmentInfoCompare::SetTip() {
    EquipmentInfo::SetTip();
    // GetTipMsg leaves the level uncoloured when the talents differ, so that this colour applies
    // to it as well.
    tip->SetTextColor(TalentsDiffer() ? compareColor : ETextColor::White);
}

void EquipmentInfoCompare::SetBuff() {
    EquipmentInfo::SetBuff();
    if (!itemData) return;
    if (compareData) {
        HighlightGains(*compareData->Data(), compareColor);
        return;
    }
    for (auto& row : {combat, hp, buff})
        if (row) row->SetColor(ETextColor::White, ETextColor::White);
}

// A multiplier is coloured only when strictly higher, but a buff as soon as it differs, because
// buffs have no ranking here.
void EquipmentInfoCompare::HighlightGains(const ItemData& other, ETextColor color) {
    if (itemData->CombatMultiplier > other.CombatMultiplier) combat->SetColor(ETextColor::White, color);
    if (itemData->HpMultiplier > other.HpMultiplier) hp->SetColor(ETextColor::White, color);
    if (buff && itemData->BuffId != other.BuffId) buff->SetColor(color, color);
}

// Without a uid the preview ignores item updates.
void EquipmentInfoUpgrade::SetData(ItemPtr item) {
    // The row is read first because the next line moves from item.
    itemData = item ? item->Data() : nullptr;
    playerItemData = std::move(item);
    expAdd = talentAdd = 0;
}

// Shows the weapon as this upgrade leaves it or, if the experience is too little for a level, as the next level will.
void EquipmentInfoUpgrade::SetExpAdd(int value) {
    expAdd = value;
    int level = WeaponLevel(*playerItemData);
    WeaponGrowth growth(*playerItemData, value);
    bool gainsLevel = growth.level > level;
    // Tops up to exactly the next level: with 30 of 100 held and 20 added, the preview uses 100 -
    // 30 = 70 instead of 20.
    if (!gainsLevel) growth = WeaponGrowth(*playerItemData, growth.need - playerItemData->exp);
    talentAdd = growth.level - level;
    // Only the row moves ahead; playerItemData remains the real weapon, which SetUI compares
    // against.
    itemData = growth.row;
    SetShown(nextLevelMark, !gainsLevel);
    SetUI();
}

int EquipmentInfoUpgrade::ShownLevel() const {
    auto* talent = playerItemData->Talent();
    if (!talent) return 0;
    // The group's size caps the preview: level 5 with 1 added stays at 5 in a group of 5 entries.
    return std::clamp(talent->groupLv + talentAdd, 0, int(GameTable::WeaponTalentGroup(talent->groupId)->DataDic.size()));
}

void EquipmentInfoUpgrade::SetUI() {
    EquipmentInfoCompare::SetUI();
    if (playerItemData) SetCompare(playerItemData, ETextColor::Green);
}

// Must not call the base version, which redraws through SetUI: SetUI calls this method, and the
// two would recurse without end. Nothing is stored as the base's comparison either, so the
// inherited drawing steps see none.
void EquipmentInfoUpgrade::SetCompare(ItemPtr compare, ETextColor color) {
    tip->SetTextColor(talentAdd >= 1 ? color : ETextColor::White);
    HighlightGains(*compare->Data(), color);
}

void EquipmentInfoWear::Awake() {
    EquipmentInfoCompare::Awake();
    bindTipBtn->OnClick += [] { UITip::OpenMessage("487", "488"); };  // explains binding
}

void EquipmentInfoWear::SetUI() {
    EquipmentInfoCompare::SetUI();
    auto* weapon = playerItemData.get();
    bool bound = weapon && !weapon->bind.empty();
    auto owner = bound ? OwnedCards().Find(weapon->bind) : nullptr;
    // A weapon offers either the upgrade or, once fully upgraded and disposable, the dismantling;
    // fully upgraded but not disposable, it offers neither.
    SetShown(upgradeBtn, weapon && !IsFullyUpgraded(*weapon));
    if (resolveBtn) SetShown(resolveBtn, weapon && IsFullyUpgraded(*weapon) && IsDisposable(*weapon));
    SetShown(lockToggle, weapon != nullptr);
    // Silent, so that showing the stored state does not count as a change by the player.
    if (weapon) lockToggle->SetIsOnSilently(weapon->protectStatus);
    SetShown(bindHero, bool(owner));
    if (owner) bindHero->Set(Game::GetCardIcon(CardIconOf(*owner->UnitData(), owner->skin)), 0.8f);
    SetShown(bindIcon, bound);
}

void HeroEquipmentInfo::SetUI() {
    // Runs first because it writes an empty title and tip, which would otherwise wipe out the
    // messages below.
    EquipmentInfo::SetUI();
    if (itemData) return;
    title->Set(nullptr, Game::GetMessage("1301"));  // no weapon
    tip->SetText(Game::GetMessage("1307"));         // "No weapon is equipped"
}

}  // namespace game
