// The field and the enemies of a battle. PvP battles write the opponent's line-up into the row, so a caller must call
// ResetData or ExtendData before using it.
#pragma once
#include "game/battle/records/enemy_generation_data.h"
#include "game/common.h"
#include "game/tables/enums/quests.h"
#include "game/tables/table.h"

namespace game {

struct SceneMonster {
    int position = 0, monster = 0, time = 0;
    FIELDS((position, "position_id"), (monster, "monster_id"), (time, "monster_time"))
};

struct SceneData {
    using LineUp = std::vector<Shared<game::EnemyGenerationData>>;

    int Index = 0;
    std::string Name;
    int Level = 0;  // enemy level
    std::string BattleFieldDataIndex, Bgm;
    int CastleBattleUnitIndex = 0, CastleTime = 0;
    int TowerId01 = 0, TowerTime01 = 0, TowerId02 = 0, TowerTime02 = 0;
    int SceneEffectBuffId = 0;
    LineUp EnemyGenerationData, EnemyGenerationData2;  // the second is used in watched battles between two AI camps
    FIELDS((Index, "id"), (Name, "name"), (Level, "level"), (Bgm, "bgm"), (BattleFieldDataIndex, "templet"),
           (CastleBattleUnitIndex, "castle_id"), (CastleTime, "castle_time"), (TowerId01, "fort_id_01"),
           (TowerTime01, "fort_time_01"), (TowerId02, "fort_id_02"), (TowerTime02, "fort_time_02"), (monsters, "*_##"),
           (SceneEffectBuffId, "scene_buff"))
    void AfterRead();

    std::vector<int> TowerBattleUnitIndices() const;
    std::vector<int> GetBuildingBattleUnitIndices() const;  // the castle and towers, if present
    std::vector<int> GetEnemyBattleUnitIndices() const;     // both line-ups, including duplicates

    // Uses the heroes of another player's defense deck.
    void ExtendData(const PVPRankData& rankData, const PVPDefenseData& defenseData, EQuestType questType);
    // Uses the heroes and soldiers of another player's defense deck.
    void ExtendData(int questLevel, const PVPDefenseData& defenseData, EQuestType questType);
    void ExtendData(const std::vector<int>& camp1Units, const std::vector<int>& camp2Units);
    void ExtendData(const std::vector<MonsterData>& bossHpList);
    void ResetData() { EnemyGenerationData = loaded; }  // resets only the first line-up

private:
    std::array<SceneMonster, 8> monsters{};
    LineUp loaded;
};

using Entity_Scene = RowList<&SceneData::Index, "Scene", SceneData>;

class SceneTable : public Table<Entity_Scene> {
public:
    explicit SceneTable(Entity_Scene rows) : Table("SceneTable", std::move(rows)) {}
};

}  // namespace game
