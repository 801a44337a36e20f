// A computer-controlled camp: the opponent of an ordinary battle, or either side of a watched battle.
#pragma once
#include "game/battle/camps/battle_camp_base.h"

namespace game {

class EnemyBattleCamp final : public BattleCampBase {
public:
    EnemyBattleCamp(const BattleCampInfo& campInfo, EnemyGenerator::LineUp enemyGenerationData,
                    DefeatHandler campDefeatedHandler);

    void CreateUnitGenerator() override;
    void CreateBuildingGenerator(const std::vector<BuildingGenerationData>& buildingGenerationDatas) override;
    void StartBattle() override;
    void OnBattleEnd() override;
    void CheckConditionFailed(EQuestCondition condition) const;

private:
    void OnOneBattleUnitDead(BattleSquad& battleSquad) override;
    void OnBattleSquadAnnihilated(BattleSquad& battleSquad) override;

    EnemyGenerator::LineUp enemyGenerationData;
    Shared<EnemyGenerator> battleSquadGenerator;
    Shared<BuildingGenerator> buildingGenerator;  // only for a defending camp
};

}  // namespace game
