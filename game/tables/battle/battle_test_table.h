// Line-ups for developer test battles.
#pragma once
#include "game/tables/table.h"

namespace game {

struct BattleTestData {
    int Index = 0, SceneIndex = 0;
    bool IsPVP = false;
    // Slots without a hero hold no positive unit number.
    std::array<int, 6> UnitList{}, WeaponList{};
    // Has a key for each of the six slots after AfterRead, with 0 for an empty one.
    OrderedMap<int, int> PositionMap;  // keyed by hero number, starting at 1
    FIELDS((Index, "id"), (SceneIndex, "scene_id"), (IsPVP, "is_pvp"), (UnitList, "hero_#"), (WeaponList, "weapon_#"),
           (positions, "position_id_#"))
    void AfterRead();

private:
    // The column values as read. Use PositionMap instead, where the positions of empty slots are
    // cleared.
    std::array<int, 6> positions{};
};

using Entity_BattleTest = RowList<&BattleTestData::Index, "BattleTest">;

class BattleTestTable : public Table<Entity_BattleTest> {
public:
    explicit BattleTestTable(Entity_BattleTest rows) : Table("BattleTestTable", std::move(rows)) {}
};

}  // namespace game
