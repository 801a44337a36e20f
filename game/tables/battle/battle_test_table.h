// Battles for trying things out.
#pragma once
#include "game/tables/table.h"

namespace game {

struct BattleTestSlot {
    int hero = 0, weapon = 0, position = 0;
    FIELDS(hero, weapon, (position, "position_id"))
};

struct BattleTestData {
    int Index = 0, SceneIndex = 0;
    bool IsPVP = false;
    std::array<BattleTestSlot, 6> slots{};
    FIELDS((Index, "id"), (SceneIndex, "scene_id"), (IsPVP, "is_pvp"), (slots, "*_#"))
};

class BattleTestTable : public Table<&BattleTestData::Index> {
public:
    explicit BattleTestTable(Rows rows) : Table("BattleTestTable", std::move(rows)) {}
};

}  // namespace game
