/*
 * Runs a boss line-up that starts at its stored HP, and turns the HP it loses into reward
 * progress. The constructor splits the quest's milestones into those already passed and a queue of
 * pending ones. CreateUnitGenerator must run before StartBattle, because it makes the generator
 * and the id list that the remaining HP is summed by. From StartBattle to OnBattleEnd the camp is
 * an update handler that reports the HP and tests the damage against the front of the queue.
 */
#include "game/battle/camps/world_boss_camp.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_squad.h"

namespace game {

namespace {

// The damage thresholds of the quest's personal rewards, ascending.
std::vector<std::int64_t> RewardMilestones(const QuestData& quest) {
    constexpr int milestoneRewardType = 2;
    std::vector<std::int64_t> milestones;
    auto add = [&](const auto& rewards) {
        for (auto& reward : rewards) milestones.push_back(reward->Count);
    };
    if (quest.QuestType == EQuestType::ClanBoss) add(GameTable::ClanReward->GetPrivateRewardDatas(quest.Index, quest.QuestGroup));
    else add(GameTable::WorldBossReward->GetByQuest(quest.Index, milestoneRewardType));
    // The constructor relies on this order: the last passed milestone it meets is the highest, and
    // the queue's front is the lowest pending one.
    std::ranges::sort(milestones);
    return milestones;
}

// The remaining HP counts every member of a squad, so the initial and full HP must too.
float SquadSize(const EnemyGenerationData& record) {
    // A summon amount below one still counts as one member, so the unit does not vanish from the
    // HP sums.
    return float(std::max(1, GameTable::BattleUnitData(record.BattleUnitIndex)->SummonAmount));
}

}  // namespace

WorldBossCamp::WorldBossCamp(const BattleCampInfo& campInfo, EnemyGenerator::LineUp enemyGenerationData,
                             DefeatHandler campDefeatedHandler, float accumulationDamage, float bossDamageBonus)
    : BattleCampBase(campInfo, std::move(campDefeatedHandler)),
      accumulationDamage(accumulationDamage),
      bossDamageBonus(bossDamageBonus),
      enemyGenerationData(std::move(enemyGenerationData)) {
    // With stored damage 500 and milestones 200, 500 and 900, only 900 is queued and 500 becomes
    // the previous one: an exact match counts as passed.
    for (auto milestone : RewardMilestones(*Game::BattleInfo->QuestData())) {
        if (accumulationDamage < float(milestone)) rewardConditionQueue.push_back(milestone);
        else prevRewardMilestone = milestone;
    }
}

void WorldBossCamp::CreateUnitGenerator() {
    battleSquadGenerator = MakeShared<EnemyGenerator>(enemyGenerationData, *this);
    bossUnitIds = EnemyGenerator::UnitIdsOf(enemyGenerationData);
    SetRemainingUnits(bossUnitIds);
    SetUnitInitHp();
}

void WorldBossCamp::SetUnitInitHp() {
    for (auto& record : enemyGenerationData)
        for (auto& stats : allUnitStats) {
            // A stored HP of zero or less leaves the unit at the HP it already has.
            if (record->InitHp <= 0 || stats->UnitData()->Index != record->BattleUnitIndex) continue;
            stats->HpInfo.SetCurrentHP(record->InitHp);
            stats->HpInfo.UpdateContent();
        }
}

void WorldBossCamp::StartBattle() {
    battleSquadGenerator->RunProcessor();
    Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit);
}

void WorldBossCamp::OnBattleEnd() {
    BattleCampBase::OnBattleEnd();
    battleSquadGenerator->Dispose();
    Game::UpdateManager().RemoveUpdateHandler(this);
}

void WorldBossCamp::OnOneBattleUnitDead(BattleSquad& battleSquad) {
    Game::EventManager().SendEvent(EBattleUnitEvent::EnemyUnitDead, battleSquad);
}

void WorldBossCamp::OnBattleSquadAnnihilated(BattleSquad& battleSquad) {
    RemoveSquad(battleSquad);
    auto type = battleSquad.UnitType();
    bool isBoss = type == EBattleUnitType::UnMovableWorldBoss || type == EBattleUnitType::MovableWorldBoss;
    // A world war needs every unit cleared, while in other quests the loss of one boss squad ends
    // the battle even if other squads still stand.
    if (Game::BattleInfo->QuestType() == EQuestType::WorldWar ? HasAllUnitsCleared() : isBoss) Defeat();
}

float WorldBossCamp::GetBossMaxHp() {
    // Zero means not computed yet; the sum is made once and kept. A squad of 3 with 500 HP each
    // adds 1500.
    if (bossMaxHp != 0) return bossMaxHp;
    for (auto& record : enemyGenerationData) {
        auto unit = GameTable::BattleUnitData(record->BattleUnitIndex);
        bossMaxHp += SquadSize(*record) * FinalStats(campInfo.level, unit, nullptr, 0).Hp;
    }
    return bossMaxHp;
}

float WorldBossCamp::GetBossInitHP() const {
    float sum = 0;
    for (auto& record : enemyGenerationData) {
        auto placed =
            std::ranges::find(allUnitStats, record->BattleUnitIndex, [](auto& stats) { return stats->UnitData()->Index; });
        // An InitHp of -1 stands for full HP, which is read from the placed unit; a record without
        // a placed unit then adds nothing.
        if (record->InitHp != -1) sum += SquadSize(*record) * record->InitHp;
        else if (placed != allUnitStats.end()) sum += SquadSize(*record) * (*placed)->HpInfo.HpMax;
    }
    return sum;
}

float WorldBossCamp::GetBossRemainingHP() const {
    float sum = 0;
    for (auto& stats : allUnitStats)
        if (std::ranges::count(bossUnitIds, stats->UnitData()->Index)) sum += stats->HpInfo.Hp;
    return sum;
}

void WorldBossCamp::OnUpdate() {
    auto& events = Game::EventManager();
    float remaining = GetBossRemainingHP();
    events.SendEvent(EBattleInfoEvent::WorldBossHpUpdate, remaining, GetBossMaxHp());
    if (rewardConditionQueue.empty()) return;

    // With bonus 1.5, initial HP 1000, remaining HP 800 and stored damage 300, this gives 1.5 *
    // (200 + 300) = 750.
    float damage = bossDamageBonus * ((GetBossInitHP() - remaining) + accumulationDamage);
    auto next = rewardConditionQueue.front();
    events.SendEvent(EBattleInfoEvent::WorldBossMilestoneProgress, damage, next, prevRewardMilestone);
    // At most one milestone is reached per update. If a hit passes two, the second follows on the
    // next update, so each gets its own event.
    if (damage < float(next)) return;
    rewardConditionQueue.pop_front();
    events.SendEvent(EUIEvent::WorldBossMilestone, next);
    prevRewardMilestone = next;
}

}  // namespace game
