/*
 * Follows the indices stored in quests, scenes and enemy entries to the rows they refer to, using
 * the global tables. A quest leads to its scene, and the scene to its first enemy's unit.
 */
#include "game/tables/data_extensions.h"

#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/battle/scene_table.h"
#include "game/tables/game_table.h"
#include "runtime/base/log.h"

namespace game {

// The part after the semicolon formats negative values, so -0.05 gives "-5%".
std::string DataExtensions::BuffValueToString(float value) { return ToText(value, "+0.#%;-#.#%"); }

const Shared<SceneData>& DataExtensions::GetSceneData(const QuestData& quest) {
    return GameTable::SceneData(quest.SceneDataIndex);
}

Shared<const BattleUnitData> DataExtensions::GetBattleUnitData(const QuestData& quest) {
    auto& enemies = GetSceneData(quest)->EnemyGenerationData;
    return enemies.empty() ? nullptr : GetBattleUnitData(*enemies[0]);
}

Shared<const BattleUnitData> DataExtensions::GetBattleUnitData(const EnemyGenerationData& enemyGenerationData) {
    return GameTable::BattleUnitData(enemyGenerationData.BattleUnitIndex);
}

Shared<const BattleUnitData> DataExtensions::GetBattleUnitData(const SceneData& scene) {
    return GameTable::BattleUnitData(scene.CastleBattleUnitIndex);
}

std::string DataExtensions::GetWorldWarBossID(const BattleUnitData& battleUnit) {
    // Without a CgName the error is logged and the first four characters of ModelIndex serve
    // instead; a shorter ModelIndex is returned whole.
    if (!battleUnit.CgName.empty()) return battleUnit.CgName;
    LogError(Format("GetWorldWarBossID string.IsNullOrEmpty(battleUnitData.CgName)!!Index:{0}", battleUnit.Index));
    return battleUnit.ModelIndex.substr(0, 4);
}

}  // namespace game
