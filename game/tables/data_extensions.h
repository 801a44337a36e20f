// Helpers that follow references between table rows, and format buff values for display.
#pragma once
#include "game/common.h"

namespace game {

struct DataExtensions {
    static std::string BuffValueToString(float value);  // 0.125 is "+12.5%"

    static const Shared<SceneData>& GetSceneData(const QuestData& quest);
    static Shared<const BattleUnitData> GetBattleUnitData(const QuestData& quest);  // the first enemy, or null
    static Shared<const BattleUnitData> GetBattleUnitData(const EnemyGenerationData& enemyGenerationData);
    static Shared<const BattleUnitData> GetBattleUnitData(const SceneData& scene);  // the castle

    static std::string GetWorldWarBossID(const BattleUnitData& battleUnit);  // id of the boss image on the world map
};

}  // namespace game
