/*
 * Runs a camp whose line-up comes from prepared records. Creating the generators places the
 * undelayed units at once, StartBattle releases the delayed ones, and each annihilated squad is
 * checked for the camp's defeat. When the battle ends, the waiting spawns are cancelled and the
 * quest conditions about destroyed buildings and killed enemies are judged from the camp's own
 * losses.
 */
#include "game/battle/camps/enemy_battle_camp.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_squad.h"

namespace game {

EnemyBattleCamp::EnemyBattleCamp(const BattleCampInfo& campInfo, EnemyGenerator::LineUp enemyGenerationData,
                                 DefeatHandler campDefeatedHandler)
    : BattleCampBase(campInfo, std::move(campDefeatedHandler)), enemyGenerationData(std::move(enemyGenerationData)) {
    auto& quest = *Game::BattleInfo->QuestData();
    if (!Game::IsEvEBattle(quest.QuestType)) conditionData = GameTable::QuestConditionData(quest.ThreeStarId);
}

void EnemyBattleCamp::CreateUnitGenerator() {
    // The generator summons through this camp while it is being constructed. The remaining units
    // are then set from the full line-up, so delayed records are included before they reach the
    // field.
    battleSquadGenerator = MakeShared<EnemyGenerator>(enemyGenerationData, *this);
    SetRemainingUnits(EnemyGenerator::UnitIdsOf(enemyGenerationData));
}

void EnemyBattleCamp::CreateBuildingGenerator(const std::vector<BuildingGenerationData>& buildingGenerationDatas) {
    // An attacking camp leaves the pointer null, which is why later uses test it.
    if (campInfo.campType == EBattleCampType::Defence)
        buildingGenerator = MakeShared<BuildingGenerator>(buildingGenerationDatas, *this);
}

void EnemyBattleCamp::StartBattle() {
    battleSquadGenerator->RunProcessor();
    if (buildingGenerator) buildingGenerator->RunProcessor();
}

void EnemyBattleCamp::OnOneBattleUnitDead(BattleSquad& battleSquad) {
    Game::EventManager().SendEvent(EBattleUnitEvent::EnemyUnitDead, battleSquad);
}

void EnemyBattleCamp::OnBattleSquadAnnihilated(BattleSquad& battleSquad) {
    RemoveSquad(battleSquad);
    auto& quest = *Game::BattleInfo->QuestData();
    bool fallsWithLastUnit =
        quest.BattleMode == EBattleMode::Defense || Game::IsEvEBattle(quest.QuestType) || quest.QuestType == EQuestType::WorldWar;
    // Losing the castle defeats the camp in any mode. In the modes listed above, losing the last
    // unit is enough as well.
    if (battleSquad.UnitType() == EBattleUnitType::Castle || (fallsWithLastUnit && HasAllUnitsCleared())) Defeat();
}

void EnemyBattleCamp::OnBattleEnd() {
    BattleCampBase::OnBattleEnd();
    battleSquadGenerator->Dispose();
    if (buildingGenerator) buildingGenerator->Dispose();
    // Both conditions ask for a minimum, so they can be judged as failed only once no more losses
    // can follow.
    CheckConditionFailed(EQuestCondition::DestroyBuilding);
    CheckConditionFailed(EQuestCondition::KillEnemy);
}

void EnemyBattleCamp::CheckConditionFailed(EQuestCondition condition) const {
    // An argument of 0 asks for all of them.
    auto require = [&](const UnitStatsList& destroyed, const UnitStatsList& all) {
        // With 4 of 5 buildings destroyed, a target of 3 is met, while a target of 0 becomes 5 and
        // fails.
        ReportFailedConditions(condition,
                               [&](int target) { return std::ssize(destroyed) < (target ? target : std::ssize(all)); });
    };
    if (condition == EQuestCondition::DestroyBuilding) require(destroyedBuildingBattleUnits, buildingBattleUnits);
    if (condition == EQuestCondition::KillEnemy) require(deadBattleUnits, summonedBattleUnits);
}

}  // namespace game
