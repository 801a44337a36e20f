// The two arenas in which the player bets on the battles of others.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"

namespace game {

ENUM(EBetType, None, Camp1, Camp2, Draw)

struct MonsterArenaData {
    std::vector<int> camp1;  // the units of each side
    std::vector<int> camp2;
    EBetType bet{};
    EBetType result{};
    FIELDS(camp1, camp2, bet, result)
};

struct PlayerMonsterArena {
    std::vector<Shared<MonsterArenaData>> ArenaList;  // bet number 1 first
    FIELDS((ArenaList, "arenaList", InPlace))

    void UpdateArenaList(int betNumber, Shared<MonsterArenaData> source);  // ignores null
};

struct PlayerSoldierWar {
    std::vector<Shared<MonsterArenaData>> ArenaList;
    FIELDS((ArenaList, "arenaList", InPlace))

    void UpdateArenaList(int betNumber, Shared<MonsterArenaData> source);  // ignores null
};

}  // namespace game
