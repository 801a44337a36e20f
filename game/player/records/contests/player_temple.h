// The temple: a ladder of quests against the decks of other players, fought for mana.
#pragma once
#include "game/common.h"
#include "game/player/records/progress/quest_stars.h"
#include "game/tables/enums/talents.h"
#include "game/tables/enums/units.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

// Maps are keyed by quest id unless noted.
struct PlayerTemple {
    Shared<PlayerItemData> mana;
    Shared<PVPMatchData> matchData;                      // the next opponent
    OrderedMap<int, Shared<PVPMatchData>> matchHistory;  // past opponents
    ETempleBuffColor buffColor{};
    std::vector<int> bufferList;  // buffs on offer; empty if no choice is pending
    std::vector<int> buffList;    // buffs that were chosen
    OrderedMap<int, int> purchaseMap;
    OrderedMap<int, QuestStars> starMap;
    OrderedMap<int, EWeapon> banMap;  // weapons that may not be used
    OrderedMap<int, int> manaMap;
    OrderedMap<int, std::int64_t> timeMap;
    std::int64_t deadlineTime = 0;  // the end of the temple's period
    FIELDS(mana, matchData, matchHistory, buffColor, bufferList, buffList, purchaseMap, starMap, banMap, manaMap, timeMap,
           deadlineTime)

    // Adds the mana regenerated since the server wrote the record. Call once after parsing.
    void OnParsed();
    bool IsClear() const;  // every quest of the temple was played today
    bool TryGetBan(int questId, EWeapon& weapon) const;

    void UpdateMana(Shared<PlayerItemData> to);
    void UpdateMatchData(Shared<PVPMatchData> to) { matchData = std::move(to); }
    void UpdateMatchHistory(OrderedMap<int, Shared<PVPMatchData>> to) { matchHistory = std::move(to); }
    void UpdateBuffColor(ETempleBuffColor to) { buffColor = to; }
    void UpdateBufferList(std::vector<int> to) { bufferList = std::move(to); }
    void UpdateBuffList(std::vector<int> to) { buffList = std::move(to); }
    void UpdatePurchaseMap(OrderedMap<int, int> to) { purchaseMap = std::move(to); }
    void UpdateStarMap(OrderedMap<int, QuestStars> to) { starMap = std::move(to); }
    void UpdateManaMap(OrderedMap<int, int> to) { manaMap = std::move(to); }
    void UpdateTimeMap(OrderedMap<int, std::int64_t> to) { timeMap = std::move(to); }
};

}  // namespace game
