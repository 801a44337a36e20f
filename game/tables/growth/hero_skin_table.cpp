/*
 * Loads the hero skins, gathers their dialog lines and unlock items, and finds the skins of a hero
 * group.
 */
#include "game/tables/growth/hero_skin_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(HeroSkinData)
TABLE_FILE(GameTable::HeroSkin)

const Shared<const HeroSkinData>& GameTable::HeroSkinData(int id) { return HeroSkin->Get(id); }

void HeroSkinData::AfterRead() {
    // Skips empty columns, so a line's position in the list need not match its column number.
    std::ranges::copy_if(dialogs, std::back_inserter(SkinDialogList), [](auto& id) { return !id.empty(); });
}

HeroSkinTable::HeroSkinTable(Entity_HeroSkin rows) : Table("HeroSkinTable", std::move(rows), IfMissing::LogWarning) {
    // Several skins may share an item; the set holds it once.
    for (auto& [id, skin] : DataMap) ExchangeItemIds.insert(skin->UnlockItemId);
}

std::vector<HeroSkinTable::RowPtr> HeroSkinTable::GetByGroup(int heroGroupId) const {
    return Where([&](auto& skin) { return skin.UnitGroupIndex == heroGroupId; });
}

}  // namespace game
