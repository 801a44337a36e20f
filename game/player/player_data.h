// What the server knows of the logged-in player, as far as the tables ask for it.
#pragma once
#include "game/player/player_card_data.h"
#include "game/player/records/player_stats.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerRecords {
    OrderedMap<int, std::vector<bool>> questMap;  // the stars of each quest that was won
    std::vector<int> initList;                    // tutorials that are done
};

struct PlayerItemInventory {
    OrderedMap<int, std::int64_t> amounts;

    std::int64_t GetItemAmount(int itemId) const {
        auto* amount = amounts.Find(itemId);
        return amount ? *amount : 0;
    }
    std::int64_t Money() const { return GetItemAmount(101); }
};

struct PlayerCardInventory {
    std::vector<std::shared_ptr<PlayerCardData>> cards;

    std::shared_ptr<PlayerCardData> GetCardDataByGroup(int group) const;  // the first one, or none
};

struct PlayerData {
    PlayerStats stats;
    PlayerCardInventory cards;
    PlayerItemInventory items;
    PlayerRecords records;
};

}  // namespace game
