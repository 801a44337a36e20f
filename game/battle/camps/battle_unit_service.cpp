/*
 * Runs the part of a battle that does not depend on how its camps were made: it picks the camp a
 * unit belongs to, starts and ends both camps with the battle status, and summons squads on behalf
 * of units. FollowBattle must come after the camps exist, because the status callback it registers
 * uses both without a check. The end status then undoes this work by removing the timer, the
 * waiting summons and the callback.
 */
#include "game/battle/camps/battle_unit_service.h"

#include "game/battle/flow/battle_info.h"
#include "runtime/navigation/nav_field.h"

namespace game {

REGISTER(BattleUnitService)

const Shared<BattleCampBase>& BattleUnitService::GetFriendCamp(const BattleCampInfo& campInfo, bool isRebellion) const {
    // The two flags cancel out when both are set: a rebellious unit of the player's camp gives
    // true != true, which is false, so its friends are the enemy camp.
    return BelongsToPlayerCamp(campInfo) != isRebellion ? playerCamp : enemyCamp;
}

const Shared<BattleCampBase>& BattleUnitService::GetEnemyCamp(const BattleCampInfo& campInfo, bool isRebellion) const {
    return GetFriendCamp(campInfo, !isRebellion);
}

void BattleUnitService::FollowBattle(EndHandler handler) {
    endBattleHandler = std::move(handler);
    battleInfo->AddBattleStatusCallback({this, &BattleUnitService::OnBattleStatusChanged});
    battleTimer = MakeShared<AppTimer>("battle_timer", EUpdateFrequency::PerSecond, false);
}

void BattleUnitService::OnBattleStatusChanged(EBattleStatus status) {
    if (status == EBattleStatus::Start) {
        // Action mode starts a second time with its first summon. That only restarts the clock.
        if (!std::exchange(hasStarted, true)) {
            playerCamp->StartBattle();
            enemyCamp->StartBattle();
            AddClockEvents();
        }
        if (HasTimeLimit()) battleTimer->Run(battleInfo->QuestData()->TimeLimit);
    } else if (status == EBattleStatus::End) {
        battleTimer->Remove();
        // Cancels summons still waiting in SummonAfterDelay, which would otherwise add a squad to
        // a finished battle.
        StopRoutines(this);
        playerCamp->OnBattleEnd();
        enemyCamp->OnBattleEnd();
        battleInfo->RemoveBattleStatusCallback({this, &BattleUnitService::OnBattleStatusChanged});
    }
}

// Timers outlive scenes, and a restart may leave in the middle of a battle.
void BattleUnitService::OnDestroy() {
    // The timer is null until FollowBattle has run.
    if (battleTimer) battleTimer->Remove();
    PermanentService::OnDestroy();
}

void BattleUnitService::SummonBattleSquadByCommand(const BattleCampInfo& campInfo, int summonUnitIndex, UnitRef buffOwnerUnit,
                                                   const SummonSetting& setting) {
    auto& summoned = *GameTable::BattleUnitData(summonUnitIndex);
    auto& owner = *buffOwnerUnit->UnitData();
    // Only a melee owner with a non-melee summon puts the newcomer at its back, shielding it.
    // Every other pairing places it in front.
    bool goesBehind = owner.Weapon == EWeapon::Melee && summoned.Weapon != EWeapon::Melee;
    // The sum of both radii makes the bodies touch without overlapping: 0.5 and 0.3 give 0.8. The
    // same value limits the search for walkable ground, and if none is found the squad appears on
    // its owner.
    float distance = BattleUnitBase::GetRadius(owner.BodySize) + BattleUnitBase::GetRadius(summoned.BodySize);
    Vector3 candidate = buffOwnerUnit->GetTransform().ToWorld({0, 0, goesBehind ? -distance : distance});
    Vector3 position = NavField::Sample(candidate, distance).value_or(buffOwnerUnit->Position());
    // The service owns the wait, because the owner may be dying.
    StartRoutine(this, "summon", IfRunning::Parallel, StopWhen::Destroyed,
                 SummonAfterDelay(GetFriendCamp(campInfo, false).get(), summonUnitIndex, position, setting));
}

// The setting is taken by value because the coroutine outlives the call that started it, and a
// reference would dangle after the wait.
Routine BattleUnitService::SummonAfterDelay(Ref<BattleCampBase> camp, int unitIndex, Vector3 position, SummonSetting setting) {
    // Even without a delay, the squad never appears inside the hit that summoned it.
    if (setting.DelayTime > 0) co_await Seconds(setting.DelayTime);
    else co_await NextFrame();
    camp->SummonBattleSquad(unitIndex, position, setting);
}

void BattleUnitService::WarnAboutValue(std::string_view name, bool exists) const {
    LogWarning(
        Format(exists ? "{0} GetValueByName use wrong type: {1}" : "{0} GetValueByName not found: {1}", GetType().name, name));
}

}  // namespace game
