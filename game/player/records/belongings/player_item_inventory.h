// The player's items, including currencies.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerItemInventory {
    using ItemPtr = Shared<struct PlayerItemData>;

    static constexpr std::string_view MONEY_KEY = "101", DIAMONDFREE_KEY = "102", DIAMOND_KEY = "103", ORE_KEY = "104",
                                      FOOD_KEY = "105", WOOD_KEY = "106", ROCK_KEY = "107", ENERGY_KEY = "108", EXP_KEY = "109",
                                      HERO_EXP_KEY = "110";
    static constexpr int WORLD_WAR_DEFENCE = 111;  // regenerates like energy

    std::vector<ItemPtr> itemList;             // most recently changed last
    OrderedMap<std::string, ItemPtr> itemDic;  // the same items by uid
    FIELDS(itemList, (itemDic, Local))

    // Call once after parsing: builds the indexes. Items without a table row are logged and dropped.
    void OnParsed();

    ItemPtr Find(std::string_view uid) const;                // null if absent
    std::int64_t GetItemAmount(int itemId) const;            // a currency's balance, or the sum of all stacks
    std::int64_t GetItemAmount(std::string_view uid) const;  // 0 without such an item
    std::int64_t Money() const { return GetItemAmount(MONEY_KEY); }
    std::int64_t DiamondFree() const { return GetItemAmount(DIAMONDFREE_KEY); }
    std::int64_t Diamond() const { return GetItemAmount(DIAMOND_KEY); }  // paid diamonds
    std::int64_t DiamondAll() const { return Diamond() + DiamondFree(); }
    std::int64_t Energy() const { return GetItemAmount(ENERGY_KEY); }

    std::vector<ItemPtr> GetAllWeaponInventory() const;  // sorted by itemId
    bool IsWeaponInventoryFull() const;

    void UpdateItems(const std::vector<ItemPtr>& newItems);  // amounts are absolute
    void UpdateItem(const ItemPtr& newItem) { UpdateItems({newItem}); }

private:
    // Collects what a merge affects, so that each red dot is checked once.
    struct Changes {
        bool upgrade = false, equip = false, closet = false, worldWar = false;
        std::vector<int> summons;  // hero groups
    };
    void Merge(const ItemPtr& item, Changes& changes);
    void Take(const ItemPtr& item);

    OrderedMap<int, std::vector<ItemPtr>> stacks;  // the same items by itemId

public:
    // Unused interface (docs/architecture.md)
    std::int64_t Ore() const { return GetItemAmount(ORE_KEY); }
    std::int64_t Food() const { return GetItemAmount(FOOD_KEY); }
    std::int64_t Wood() const { return GetItemAmount(WOOD_KEY); }
    std::int64_t Rock() const { return GetItemAmount(ROCK_KEY); }
    std::int64_t Exp() const { return GetItemAmount(EXP_KEY); }
    std::int64_t HeroExp() const { return GetItemAmount(HERO_EXP_KEY); }
};

}  // namespace game
