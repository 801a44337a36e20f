/*
 * Drives buffs during a battle from two timers: one advances the clock each frame and raises the
 * update event, the other fires the EverySeconds trigger once a second. Every trigger takes the
 * same path, from a unit's buff list through the slots of each buff to the owner, the other unit
 * or a whole camp. Units other than the owner receive a transferred copy of the buff and run the
 * command on that. Init creates the timers, so it must come before StartBattle.
 */
#include "game/battle/buffs/battle_buff_manager.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "runtime/base/random.h"

namespace game {

REGISTER(BattleBuffManager)

// One command that has passed its roll.
struct BattleBuffManager::Firing {
    // The references are valid only during TriggerCommand, whose Shared parameter keeps the buff
    // alive.
    BuffBase& buff;
    int slot;
    BattleUnitBase& owner;
    BattleUnitBase* other;
    const SkillData* skill;
    CommandTriggerType trigger;

    // Gives the unit its own copy of the command. The copy is permanent, so only a Permanent event applies it a second time.
    BuffController::Transfer TransferTo(BattleUnitBase& unit, BattleUnitBase* source, bool keepSign) const {
        auto transfer = unit.BuffControllerSystem->CheckTransferBuff(source, skill, buff.BuffTableData().Index, slot,
                                                                     buff.IsActiveSkill, keepSign);
        if (transfer.buff) transfer.buff->TriggerCommand(unit, source, skill, trigger, slot);
        return transfer;
    }
};

// Works in steps of 1/10000: 0.25 becomes 2500, so draws from 0 to 2499 pass. Anything below
// 0.0001 becomes 0 and never passes.
bool RollProbability(float probability) { return Random::battle.Range(0, 10000) < ToInt(RoundDown(probability * 10000.f)); }

// Returns the value stored by the last timer callback, so the time does not move between two
// callbacks.
double BattleBuffManager::Now() {
    auto* service = Game::BattleBuffManager.get();
    return service ? service->now : 0;
}

void BattleBuffManager::Init(Action<> onCompleted) {
    PlayerBuffCaculator::Instance().StartCalculate();
    battleBuffTimer = MakeShared<AppTimer>("battleBuffManager", EUpdateFrequency::PerFrame, false);
    battleBuffTimer->SetCallbacks({this, &BattleBuffManager::OnFrame}, {this, &BattleBuffManager::OnTimeLimit});
    triggerTimer = MakeShared<AppTimer>("BattleTriggerTimer", EUpdateFrequency::PerSecond, false);
    // Both timers run for the same time limit, but only the other one reports its end, so the
    // finish event has one source.
    triggerTimer->SetCallbacks({this, &BattleBuffManager::OnSecond}, {});
    onCompleted();
}

void BattleBuffManager::StartBattle(const BattleInfo& battleInfo) {
    battleBuffTimer->Run(battleInfo.QuestData()->TimeLimit);
    triggerTimer->Run(battleInfo.QuestData()->TimeLimit);
}

void BattleBuffManager::EndBattle() {
    RemoveTimers();
    Destroy();
}

void BattleBuffManager::OnDestroy() {
    RemoveTimers();
    BattleService::OnDestroy();
}

void BattleBuffManager::RemoveTimers() {
    for (auto& timer : {battleBuffTimer, triggerTimer}) {
        // The timers do not exist before Init.
        if (!timer) continue;
        timer->Clear();
        timer->Remove();
    }
}

void BattleBuffManager::OnFrame() {
    // The clock is stored before the event, so listeners that call Now() see the same time as
    // their argument.
    now = battleBuffTimer->ExecutionTime().TotalSeconds();
    onFrameUpdateEvent(float(now));
}

void BattleBuffManager::OnTimeLimit() {
    now = battleBuffTimer->ExecutionTime().TotalSeconds();
    onBattleFinishEvent();
}

void BattleBuffManager::OnSecond() {
    auto* service = Game::BattleUnitManager.get();
    if (!service || !service->PlayerCamp()) return;
    for (auto* camp : {service->PlayerCamp().get(), service->EnemyCamp().get()}) {
        // Commands can kill or summon units, so the loop walks a copy of the camp's list.
        tickUnits = camp->Units();
        // The unit is also its own other unit, so a They command on this trigger lands on the unit
        // itself.
        for (auto& unit : tickUnits) SendCommandEventToUnit(unit.get(), unit.get(), nullptr, CommandTriggerType::EverySeconds);
    }
}

// Walks the live list, so buffs that are added meanwhile are reached too.
void BattleBuffManager::SendCommandEventToUnit(BattleUnitBase* owner, BattleUnitBase* other, const SkillData* triggerSkill,
                                               CommandTriggerType trigger) {
    if (!owner || !owner->BuffControllerSystem) return;
    auto& buffs = owner->BuffControllerSystem->BuffList();
    for (std::size_t i = 0; i < buffs.size(); ++i)
        if (buffs[i]->HasTrigger(trigger)) TriggerCommand(buffs[i], *owner, other, triggerSkill, trigger);
}

// The buff is taken by value, so it stays alive even if one of its own commands removes it from
// the list.
void BattleBuffManager::TriggerCommand(Shared<BuffBase> buff, BattleUnitBase& owner, BattleUnitBase* other,
                                       const SkillData* triggerSkill, CommandTriggerType trigger) {
    // A command can end the battle, which destroys this service.
    for (int slot = 1; slot <= BuffBase::slotCount && Game::BattleBuffManager; ++slot) {
        auto* command = buff->Command(slot).get();
        // The roll comes last, so only a command with the right trigger draws from the random
        // stream. Another order would shift all later rolls.
        if (!command || command->affectConditionType != trigger || !RollProbability(command->affectProbability)) continue;
        Firing firing{*buff, slot, owner, other, triggerSkill, trigger};
        auto& units = Game::BattleUnitManager;
        switch (command->affectTarget) {
            case CommandTargetType::Owner: buff->TriggerCommand(owner, other, triggerSkill, trigger, slot); break;
            case CommandTargetType::They:  // after a kill, this is the dead unit
                if (other && other->BuffControllerSystem) firing.TransferTo(*other, &owner, false);
                break;
            case CommandTargetType::AllFriendsOfOwner:
                FireAtCamp(firing, *units->GetFriendCamp(owner.campInfo, owner.IsRebellion()));
                break;
            case CommandTargetType::AllEnemiesOfOwner: FireAtCamp(firing, *units->GetEnemyCamp(owner.campInfo, false)); break;
            default: break;
        }
    }
}

// An aura: the copies end when their owner dies, unless its death is what fired them.
void BattleBuffManager::FireAtCamp(const Firing& firing, BattleCampBase& camp) {
    bool isOnDeath = firing.trigger == CommandTriggerType::BeKilled;
    for (auto& unit : UnitList(camp.Units())) {
        if (!IsInBattle(unit)) continue;
        // The owner already carries the buff, so it runs the command without a copy, and not at
        // all when its own death fired it.
        if (unit.get() == &firing.owner) {
            if (!isOnDeath) firing.buff.TriggerCommand(*unit, &firing.owner, firing.skill, firing.trigger, firing.slot);
            continue;
        }
        auto transfer = firing.TransferTo(*unit, firing.other, true);
        // A copy that was already there has its handler from the first time. Adding one at each
        // refresh would pile them up.
        if (!transfer.isNew || isOnDeath) continue;
        auto* container = unit->BuffControllerSystem.get();
        firing.owner.DeadHandler += {container, [container, uid = transfer.buff->BuffUid] { container->RemoveBuff(uid); }};
    }
}

}  // namespace game
