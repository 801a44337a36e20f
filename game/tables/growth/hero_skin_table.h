// The costumes of the heroes.
#pragma once
#include <set>
#include "game/tables/table.h"

namespace game {

// A skin belongs to a hero through UnitGroupIndex, and a hero may have several skins.
struct HeroSkinData {
    int Index = 0;
    std::string Name;
    int UnitGroupIndex = 0, BuffId = 0, UnlockItemId = 0, UnlockItemQuantity = 0;
    std::string CardIcon, Tip, CgName, SpineName, BgName, BgVfxName, ModulePostfix, Vfx_quality01_Purple, Vfx_quality02_Purple,
        Vfx_quality03_Purple, Vfx_quality01_Gold, Vfx_quality02_Gold, Vfx_quality03_Gold;
    // Not a column itself: AfterRead fills it with the dialogs that are not empty, so it holds
    // from 0 to 3 entries.
    std::vector<std::string> SkinDialogList;  // the hero's lines in this costume
    FIELDS((Index, "id"), (Name, "skin_name"), (UnitGroupIndex, "hero_group_id"), (BuffId, "buff_id"), (UnlockItemId, "item_id"),
           (UnlockItemQuantity, "qty"), (CardIcon, "pic"), (Tip, "tip"), (CgName, "cg"), (SpineName, "spine_name"),
           (BgName, "hero_bg"), (BgVfxName, "bg_effect"), (ModulePostfix, "module_postfix"),
           (Vfx_quality01_Purple, "anchor_quality_01"), (Vfx_quality02_Purple, "anchor_quality_02"),
           (Vfx_quality03_Purple, "anchor_quality_03"), (Vfx_quality01_Gold, "anchor_quality_01_g"),
           (Vfx_quality02_Gold, "anchor_quality_02_g"), (Vfx_quality03_Gold, "anchor_quality_03_g"), (dialogs, "dialog_skin_##"))
    void AfterRead();

private:
    // The raw columns, read through FIELDS. They are private because other code should use
    // SkinDialogList.
    std::array<std::string, 3> dialogs{};
};

using Entity_HeroSkin = RowList<&HeroSkinData::Index, "HeroSkin">;

// A missing id is handled with LogWarning here, not with an exception that carries the id.
class HeroSkinTable : public Table<Entity_HeroSkin> {
public:
    explicit HeroSkinTable(Entity_HeroSkin rows);
    // Searches the rows on each call and returns a new list, empty if the hero has no skins.
    std::vector<RowPtr> GetByGroup(int heroGroupId) const;

    std::set<int> ExchangeItemIds;  // items that unlock a skin
};

}  // namespace game
