// Hero bonds: tiers that unlock with the total stars of three heroes. A hero without bonds has no row.
#pragma once
#include "game/tables/table.h"

namespace game {

struct HeroLinkItem {
    int index = 0;
    int star = 0;  // 0 marks an unused tier
    int buffId = 0, itemId = 0, itemAmount = 0;
    FIELDS((star, "star_count"), (buffId, "buff_id"), (itemId, "item_id"), (itemAmount, "item_count"))
};

struct HeroLinkData {
    int Index = 0;
    std::array<int, 3> HeroGroup{};
    std::string Title, Content;
    std::array<HeroLinkItem, 5> Items{};
    FIELDS((Index, "id"), (HeroGroup, "hero_group_#"), (Title, "title"), (Content, "tip"), (Items, "*_#"))
    void AfterRead();
};

using Entity_HeroLink = RowList<&HeroLinkData::Index, "HeroLink">;

class HeroLinkTable : public Table<Entity_HeroLink> {
public:
    explicit HeroLinkTable(Entity_HeroLink rows) : Table("HeroLinkTable", std::move(rows), IfMissing::LogWarning) {}
};

struct HeroLinkExtension {
    static int GetTotalStarCount(const HeroLinkData& link);  // the player's total gold stars for this bond
};

}  // namespace game
