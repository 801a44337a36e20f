// From one row to those that it refers to, and buff values as screens show them.
#pragma once
#include "game/common.h"

namespace game {

struct BattleUnitData;
struct EnemyGenerationData;
struct QuestData;
struct SceneData;

struct DataExtensions {
    static std::string BuffValueToString(float value);  // 0.125 is "+12.5%"

    static const Shared<SceneData>& GetSceneData(const QuestData& quest);
    static Shared<const BattleUnitData> GetBattleUnitData(const QuestData& quest);  // the first enemy, or none
    static Shared<const BattleUnitData> GetBattleUnitData(const EnemyGenerationData& enemyGenerationData);
    static Shared<const BattleUnitData> GetBattleUnitData(const SceneData& scene);  // the castle

    static std::string GetWorldWarBossID(const BattleUnitData& battleUnit);  // the picture of a boss on the world map
};

}  // namespace game
