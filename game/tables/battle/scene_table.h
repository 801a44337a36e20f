// Where a battle is fought, and against whom. Battles against other players write their line-up into the row: whoever uses a
// scene resets or extends it first.
#pragma once
#include "game/battle/enemy_generation_data.h"
#include "game/tables/enums/quests.h"
#include "game/tables/table.h"

namespace game {

struct MonsterData;
struct PVPDefenseData;
struct PVPRankData;

struct SceneMonster {
    int position = 0, monster = 0, time = 0;
    FIELDS((position, "position_id"), (monster, "monster_id"), (time, "monster_time"))
};

struct SceneData {
    using LineUp = std::vector<Shared<game::EnemyGenerationData>>;

    int Index = 0;
    std::string Name;
    int Level = 0;  // of the enemies
    std::string BattleFieldDataIndex, Bgm;
    int CastleBattleUnitIndex = 0, CastleTime = 0;
    int TowerId01 = 0, TowerTime01 = 0, TowerId02 = 0, TowerTime02 = 0;
    int SceneEffectBuffId = 0;
    LineUp EnemyGenerationData, EnemyGenerationData2;  // the second one fights where two computer camps are watched
    FIELDS((Index, "id"), (Name, "name"), (Level, "level"), (Bgm, "bgm"), (BattleFieldDataIndex, "templet"),
           (CastleBattleUnitIndex, "castle_id"), (CastleTime, "castle_time"), (TowerId01, "fort_id_01"),
           (TowerTime01, "fort_time_01"), (TowerId02, "fort_id_02"), (TowerTime02, "fort_time_02"), (monsters, "*_##"),
           (SceneEffectBuffId, "scene_buff"))
    void AfterRead();

    std::vector<int> TowerBattleUnitIndices() const;
    std::vector<int> GetBuildingBattleUnitIndices() const;  // the castle and the towers that there are
    std::vector<int> GetEnemyBattleUnitIndices() const;     // of both line-ups, as often as they occur

    // The heroes with which another player defends.
    void ExtendData(const PVPRankData& rankData, const PVPDefenseData& defenseData, EQuestType questType);
    // The soldiers as well.
    void ExtendData(int questLevel, const PVPDefenseData& defenseData, EQuestType questType);
    void ExtendData(const std::vector<int>& camp1Units, const std::vector<int>& camp2Units);
    void ExtendData(const std::vector<MonsterData>& bossHpList);
    void ResetData() { EnemyGenerationData = loaded; }  // the first line-up alone

private:
    std::array<SceneMonster, 8> monsters{};
    LineUp loaded;
};

class SceneTable : public Table<&SceneData::Index, SceneData> {
public:
    explicit SceneTable(Rows rows) : Table("SceneTable", std::move(rows)) {}
};

}  // namespace game
