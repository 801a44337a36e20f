// The opponent of boss and world war battles. A boss is fought over many battles, so the camp starts it at its remaining HP and
// counts this battle's damage on top of the stored total against the quest's reward milestones.
#pragma once
#include <deque>
#include "framework/core/update_manager.h"
#include "game/battle/camps/battle_camp_base.h"

namespace game {

// Raises, with these argument types:
//   EBattleInfoEvent::WorldBossHpUpdate           float remaining HP, float full HP
//   EBattleInfoEvent::WorldBossMilestoneProgress  float damage, std::int64_t next milestone, std::int64_t previous milestone
//   EUIEvent::WorldBossMilestone                  std::int64_t milestone
class WorldBossCamp final : public BattleCampBase, public IUpdateHandler {
public:
    WorldBossCamp(const BattleCampInfo& campInfo, EnemyGenerator::LineUp enemyGenerationData, DefeatHandler campDefeatedHandler,
                  float accumulationDamage, float bossDamageBonus);

    void CreateUnitGenerator() override;
    void StartBattle() override;
    void OnUpdate() override;
    void OnBattleEnd() override;
    const DamageRecords* UnitDamageRecords() const override { return &unitDamageRecords; }

    float GetBossMaxHp();
    float GetBossInitHP() const;
    float GetBossRemainingHP() const;

private:
    void OnOneBattleUnitDead(BattleSquad& battleSquad) override;
    void OnBattleSquadAnnihilated(BattleSquad& battleSquad) override;
    void SetUnitInitHp();

    const float accumulationDamage, bossDamageBonus;
    const DamageRecords unitDamageRecords;
    EnemyGenerator::LineUp enemyGenerationData;
    Shared<EnemyGenerator> battleSquadGenerator;
    std::vector<int> bossUnitIds;
    std::deque<std::int64_t> rewardConditionQueue;  // ascending
    std::int64_t prevRewardMilestone = 0;
    float bossMaxHp = 0;
};

}  // namespace game
