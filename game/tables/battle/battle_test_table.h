// Line-ups for developer test battles.
#pragma once
#include "game/tables/table.h"

namespace game {

struct BattleTestData {
    int Index = 0, SceneIndex = 0;
    bool IsPVP = false;
    std::array<int, 6> UnitList{}, WeaponList{};
    OrderedMap<int, int> PositionMap;  // keyed by hero number, starting at 1
    FIELDS((Index, "id"), (SceneIndex, "scene_id"), (IsPVP, "is_pvp"), (UnitList, "hero_#"), (WeaponList, "weapon_#"),
           (positions, "position_id_#"))
    void AfterRead();

private:
    std::array<int, 6> positions{};
};

class BattleTestTable : public Table<&BattleTestData::Index> {
public:
    explicit BattleTestTable(Rows rows) : Table("BattleTestTable", std::move(rows)) {}
};

}  // namespace game
