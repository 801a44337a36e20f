// Everything that a player can hold: currencies, fragments, equipment, presents.
#pragma once
#include "game/tables/enums/items.h"
#include "game/tables/enums/qualities.h"
#include "game/tables/table.h"

namespace game {

// Rows hold the values as read, except Replace, which AfterRead derives from a private column.
// Where a method such as LimitAmount covers a field, it also handles the special cases.
struct ItemData {
    int Index = 0;
    std::string Icon, BigIcon, Model, MapIcon, Name;
    EItemType Type{};
    int ItemGroup = 0, Star = 0;
    EItemColor Color{};
    // Limit is the fixed limit from the data; for energy, LimitAmount can return another value.
    int Limit = 0, SubstituteItem = 0, PriceType = 0, PriceCount = 0, CoinCount = 0;
    float CombatMultiplier = 0, HpMultiplier = 0;
    int BuffId = 0, Info01 = 0, Info02 = 0, Info03 = 0, TalentGroup = 0;
    std::string Tip;
    int Achievement_Score = 0;
    // Converted from the float column so that prices multiply exactly: 1.1 times 10 rounds up to
    // 11, not 12.
    Decimal Replace;  // price in diamonds
    std::string Guide;
    int LordShowId = 0;  // inventory tab * 10 + position in the tab
    FIELDS((Index, "id"), (Icon, "icon"), (BigIcon, "gacha"), (Model, "tex_id"), (MapIcon, "map_icon"), (Name, "name"),
           (Type, "type"), (ItemGroup, "group"), (Star, "star"), (Color, "color"), (Limit, "limit"),
           (SubstituteItem, "substitute_item"), (PriceType, "price_type"), (PriceCount, "price_count"), (CoinCount, "coin_count"),
           (CombatMultiplier, "cp"), (HpMultiplier, "hp"), (BuffId, "buff_id"), (Info01, "info_01"), (Info02, "info_02"),
           (Info03, "info_03"), (TalentGroup, "talent"), (Tip, "tip"), (Achievement_Score, "achievement_integral"),
           (replace, "item_lack_replace"), (Guide, "item_guide"), (LordShowId, "show_in_list"))
    void AfterRead() { Replace = Decimal(replace); }

    // Relies on both enums using the same numbers. Color 3, for example, is shown as SSR.
    ERarity Rarity() const { return ERarity(Color); }
    bool IsWeapon() const { return Type == EItemType::Melee || Type == EItemType::Ranged || Type == EItemType::Magic; }
    std::int64_t LimitAmount() const;  // the limit of energy grows with the player's level

    std::string NameMsg() const { return MessageOf(Name); }
    // Empty for grey items, which have no rarity to show.
    std::string RarityMsg() const;

private:
    // Filled through FIELDS and read again only by AfterRead.
    float replace = 0;
};

using Entity_Item = RowList<&ItemData::Index, "Item">;

class ItemTable : public Table<Entity_Item> {
public:
    explicit ItemTable(Entity_Item rows) : Table("ItemTable", std::move(rows)) {}

    // Each returns a new list, sorted by id.
    std::vector<RowPtr> GetByType(EItemType type) const;
    // An unknown group gives an empty list rather than an exception.
    std::vector<RowPtr> GetGroup(int groupIndex) const;
    // The tab is LordShowId / 10 in whole numbers, so 11 and 19 are both in tab 1 and 20 is in tab
    // 2.
    std::vector<RowPtr> GetByLordGroup(ELordItemGroup lordGroup) const;  // in display order
};

}  // namespace game
