#include "game/ui/common/tips/tip_equipment.h"
#include "game/ui/common/tips/tip_content.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(TipEquipment)

namespace {

// Null if the group has no such level.
Shared<const WeaponTalentRow> FindTalent(int groupId, int level) {
    auto group = GameTable::WeaponTalent->Find(groupId);
    auto* row = group ? group->DataDic.Find(level) : nullptr;
    return row ? *row : nullptr;
}

}  // namespace

void TipEquipment::Set(ItemRow item, bool canSwitchMax) {
    playerItemData = nullptr;
    Show(std::move(item), canSwitchMax);
}

void TipEquipment::Set(Shared<PlayerItemData> item, bool canSwitchMax) {
    playerItemData = std::move(item);
    Show(playerItemData->Data(), canSwitchMax);
}

void TipEquipment::Show(ItemRow item, bool canSwitchMax) {
    tableData = std::move(item);
    auto group = GameTable::Item->GetGroup(tableData->ItemGroup);
    auto last = std::ranges::find_if(group, [](auto& row) { return row->Info01 == 0; });  // Info01 is the next stage
    maxTableData = last == group.end() ? tableData : *last;
    SetContent(tableData, false);
    maxToggle->SetIsOnSilently(false);
    SetShown(maxToggle, canSwitchMax && tableData->Index != maxTableData->Index);
}

void TipEquipment::SetContent(const ItemRow& data, bool isMax) {
    equipmentName->SetText(data->NameMsg());
    card->Set(data, 0);
    quality->SetSprite(Game::GetBgItemDSprite(data->Color));
    tip->SetText(TalentLine(*data, isMax));

    auto& list = *buffScroll->content;
    ClearEntries(list);
    AddEntry(buffModel, list).Set(Game::GetMessage("503"), GeneralUtilities::ToPercent(data->CombatMultiplier));  // "Attack"
    AddEntry(buffModel, list).Set(Game::GetMessage("1216"), GeneralUtilities::ToPercent(data->HpMultiplier));
    if (data->BuffId > 0) {
        auto& row = AddEntry(buffModel, list);
        row.Set(Game::GetParsedBuffTip(*GameTable::BuffData(data->BuffId), false), "");
        row.SetColor(ETextColor::GradientGold, ETextColor::GradientGold);
    }
    ScrollToTop(*buffScroll);
}

std::string TipEquipment::TalentLine(const ItemData& data, bool isMax) const {
    auto* owned = playerItemData ? playerItemData->Talent() : nullptr;
    int level = isMax            ? TableUtils::GetTalentLevelMax(data.Rarity())
                : playerItemData ? (owned ? owned->groupLv : 0)
                                 : TableUtils::GetTalentLevelMin(data.Rarity());
    if (level < 1) return Game::GetMessage("1284");  // no talent
    auto talent = owned ? FindTalent(owned->groupId, level) : nullptr;
    if (!talent) talent = FindTalent(data.TalentGroup, level);
    auto line = Colored(Game::GetMessage("1296", level), ETextColor::Blue);  // "Talent Lv.{0}"
    if (talent) line += "  " + Game::GetParsedBuffTip(*GameTable::BuffData(talent->buff_id), false);
    else LogError(Format("Item {0} has no talent of level {1}", data.Index, level));
    return line;
}

}  // namespace game
