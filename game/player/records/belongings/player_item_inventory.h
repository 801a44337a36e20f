// The player's items, currencies among them.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerItemInventory {
    static constexpr std::string_view MONEY_KEY = "101", DIAMONDFREE_KEY = "102", DIAMOND_KEY = "103", ORE_KEY = "104",
                                      FOOD_KEY = "105", WOOD_KEY = "106", ROCK_KEY = "107", ENERGY_KEY = "108", EXP_KEY = "109",
                                      HERO_EXP_KEY = "110";

    std::vector<std::shared_ptr<struct PlayerItemData>> itemList;
    OrderedMap<std::string, std::shared_ptr<PlayerItemData>> itemDic;  // the same items by uid
    FIELDS(itemList, (itemDic, Local))

    std::int64_t Money() const;

    void UpdateItems(const std::vector<std::shared_ptr<PlayerItemData>>& newItems);  // each with its new amount
};

}  // namespace game
