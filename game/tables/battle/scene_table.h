// Where a battle is fought, and against whom.
#pragma once
#include "game/tables/table.h"

namespace game {

struct SceneMonster {
    int position = 0, monster = 0, time = 0;
    FIELDS((position, "position_id"), (monster, "monster_id"), (time, "monster_time"))
};

struct SceneData {
    int Index = 0;
    std::string Name;
    int Level = 0;
    std::string BattleFieldDataIndex, Bgm;
    int CastleBattleUnitIndex = 0, CastleTime = 0, TowerId01 = 0, TowerTime01 = 0, TowerId02 = 0, TowerTime02 = 0;
    int SceneEffectBuffId = 0;
    std::array<SceneMonster, 8> monsters{};
    FIELDS((Index, "id"), (Name, "name"), (Level, "level"), (Bgm, "bgm"), (BattleFieldDataIndex, "templet"),
           (CastleBattleUnitIndex, "castle_id"), (CastleTime, "castle_time"), (TowerId01, "fort_id_01"),
           (TowerTime01, "fort_time_01"), (TowerId02, "fort_id_02"), (TowerTime02, "fort_time_02"), (monsters, "*_##"),
           (SceneEffectBuffId, "scene_buff"))
};

class SceneTable : public Table<&SceneData::Index, SceneData> {
public:
    explicit SceneTable(Rows rows) : Table("SceneTable", std::move(rows)) {}
};

}  // namespace game
