/*
 * Builds a unit's stats from its camp's level, starts its HP at the resulting maximum, and passes
 * each later change of that maximum on to the HP.
 */
#include "game/battle/units/battle_unit_stats.h"

#include "game/battle/camps/battle_camp_info.h"
#include "game/battle/flow/battle_info.h"

namespace game {

namespace {

// The quest's level caps the units of both camps.
int RestrictedLevel(int level) {
    auto& scene = Game::SceneManager().SceneArgument();
    if (!scene || scene->NextSceneName() != BattleSceneArguments::SceneName || !Game::IsUseLevelRestrict()) return level;
    // The cap only lowers: with a quest level of 30, level 45 becomes 30 and level 12 stays 12.
    return std::min(level, Game::BattleInfo->QuestData()->Level);
}

}  // namespace

BattleUnitStats::BattleUnitStats(const BattleCampInfo& campInfo, Shared<const BattleUnitData> unitData,
                                 Shared<PlayerItemData> itemData, int plus)
    : FinalStats(RestrictedLevel(campInfo.level), std::move(unitData), std::move(itemData), plus), HpInfo(FinalStats.Hp, 1) {
    FinalStats.OnStateUpdated += {this, &BattleUnitStats::OnFinalStateUpdated};
}

}  // namespace game
