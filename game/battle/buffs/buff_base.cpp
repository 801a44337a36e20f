/*
 * Builds one buff from a table row, runs its commands and keeps its clock. The SetBy methods load
 * the row, work out the duration and hand over to ProcessBuffEffect, which stamps the times and
 * fills the empty command slots. Nothing is applied at that point: the owner's BuffController
 * first lists the buff, and its permanent commands are triggered afterwards. RefreshBuffTime is
 * the path for a buff that the unit already holds. Both paths end in ApplyCommandContent and then
 * refresh the owner's stats once.
 */
#include "game/battle/buffs/buff_base.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/effects/visual_effects.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_unit_base.h"

namespace game {
namespace {

// Falls back to 99 seconds when there is no BattleInfo to give a time limit.
float WholeBattleDuration() { return Game::BattleInfo ? Game::BattleInfo->QuestData()->TimeLimit : BuffBase::defaultDuration; }

// Adds the extra seconds that the source's buffs give to this skill's group. An instant buff still lasts a moment.
float WithTimeBonus(float duration, const SkillData* skill, const BattleUnitBase* source) {
    // Bonuses from several buffs add up: 5 seconds with matching bonuses of 2 and 3 become 10.
    // Group 0 is the default of SkillExtraTimeData, so it must not count as a match.
    if (skill && source && source->BuffControllerSystem)
        for (auto& buff : source->BuffControllerSystem->BuffList())
            if (auto [group, seconds] = buff->SkillExtraTimeData; group >= 1 && group == skill->SkillGroup)
                duration += float(seconds);
    return duration > 0 ? duration : 0.01f;
}

}  // namespace

// Needs a live BattleBuffManager, which the controller checks before it builds a buff. The row has
// to be set before anything reads buffData, so the SetBy methods call this first.
void BuffBase::SetRow(Shared<const BuffData> row) {
    buffData = std::move(row);
    BuffUid = Game::BattleBuffManager->GetBuffUIdx();
}

const SkillData* BuffBase::SourceSkill() const {
    return sourceSkillIdCache >= 1 ? GameTable::SkillData(sourceSkillIdCache).get() : nullptr;
}

float BuffBase::SkillDuration(const SkillData& skill) const { return isExtraBuff ? skill.ExtraBuffDuration : skill.BuffDuration; }

void BuffBase::SetBySkill(BattleUnitBase& target, BattleUnitBase* source, int buffId, bool isActiveSkill, bool isExtra,
                          int sourceSkillId, bool forceRemainDuration) {
    constexpr float durationWithoutSkill = 3;
    SetRow(GameTable::BuffData(buffId));
    isExtraBuff = isExtra;
    sourceSkillIdCache = sourceSkillId;
    IsActiveSkill = isActiveSkill;
    IsPositive = buffData->IsPositive();

    // SourceSkill and SkillDuration read sourceSkillIdCache and isExtraBuff, so both fields must
    // be set by now.
    auto* skill = SourceSkill();
    float duration = skill ? SkillDuration(*skill) : durationWithoutSkill;
    // A passive buff lasts for the whole battle unless the caller insists on the skill's own
    // duration.
    if (!isActiveSkill && !forceRemainDuration) duration = WholeBattleDuration();
    // Decided before the time bonus, which lifts the duration above 0. An active skill with a
    // duration of 0 gives an instant buff that still runs for 0.01 seconds.
    IsInstant = duration <= 0;
    ProcessBuffEffect(WithTimeBonus(duration, skill, source), target);
}

void BuffBase::SetByTransfer(BattleUnitBase& target, bool isActiveSkill, int buffId, int slot, float executionTime,
                             bool remainPositiveState) {
    SetRow(GameTable::BuffData(buffId));
    transferIndex = slot;
    IsActiveSkill = isActiveSkill;
    // With remainPositiveState the buff keeps its row's sign, otherwise the sign flips: a negative
    // row with false gives false == false, so the buff becomes positive. A whole row, slot -1,
    // keeps the default of true.
    if (slot > 0) IsPositive = buffData->IsPositive() == remainPositiveState;
    ProcessBuffEffect(executionTime, target);
}

void BuffBase::SetByCustomBuffData(BattleUnitBase& target, Shared<const BuffData> row) {
    SetRow(std::move(row));
    IsActiveSkill = false;
    ProcessBuffEffect(WholeBattleDuration(), target);
}

// Also runs on buffs already in the list, when RemoveBuff passes their remaining time. The expiry
// then stays where it was, while BaseStartTime moves to now.
void BuffBase::ProcessBuffEffect(float executionTime, BattleUnitBase& target) {
    double now = BattleBuffManager::Now();
    BaseStartTime = float(now);
    BaseExpireTime = now + executionTime;
    for (int slot = 1; slot <= slotCount; ++slot)
        if (transferIndex == -1 || transferIndex == slot) ProcessCommandEffect(slot, executionTime, target);
}

void BuffBase::ProcessCommandEffect(int slot, float executionTime, BattleUnitBase& target) {
    auto& row = buffData->commands[std::size_t(slot - 1)];
    auto& command = commandRuntimeDic[std::size_t(slot - 1)];
    // A live command is left alone, so calling this again neither restarts its time nor loses its
    // state.
    if (command || row.affectConditionType == CommandTriggerType::NoneCondition) return;
    command = MakeShared<CommandRuntimeInfo>(row, executionTime, target.BuffControllerSystem->BuffList());
    if (!IsTransfered()) return;
    // A transferred command ignores its row's trigger and target: as a permanent one on the owner
    // it fires as soon as the new holder lists the buff.
    command->affectConditionType = CommandTriggerType::Permanent;
    command->affectTarget = CommandTargetType::Owner;
}

// A refreshed passive buff takes its skill's duration, not the quest's time limit.
void BuffBase::RefreshBuffTime(BattleUnitBase& target, BattleUnitBase* source, const SkillData* triggerSkill) {
    auto* skill = SourceSkill();
    float duration = skill ? SkillDuration(*skill) : defaultDuration;
    if (duration <= 0) IsInstant = true;
    duration = WithTimeBonus(duration, skill, source);
    BaseExpireTime = BattleBuffManager::Now() + duration;

    auto& container = *target.BuffControllerSystem;
    container.OnBuffTimesChanged();
    for (int slot = 1; slot <= slotCount; ++slot) {
        // A copy, so that the command outlives its slot if that is emptied while the command runs.
        auto command = Command(slot);
        if (!command) continue;
        command->RefreshTime(duration, container.BuffList());
        if (command->affectConditionType != CommandTriggerType::Permanent) continue;
        // A loop that is still running goes on with the new time; applying it again would start a
        // second one.
        if (!command->loopCoroutine.Alive()) ApplyCommandContent(target, source, command, triggerSkill);
        if (command->commandType == CommandContentType::DamageCutShield)
            ApplyCommandContent(target, source, command, triggerSkill);
    }
    container.OnBuffTriggered(target, *this);
    target.UpdateBuffAndStats();  // commands in add mode have stacked
}

void BuffBase::TriggerCommand(BattleUnitBase& owner, BattleUnitBase* other, const SkillData* triggerSkill,
                              CommandTriggerType trigger, int onlySlot) {
    for (int slot = 1; slot <= slotCount; ++slot) {
        auto command = Command(slot);
        // Slots start at 1, so an onlySlot of 0 matches nothing.
        if (!command || command->affectConditionType != trigger || (onlySlot >= 0 && onlySlot != slot)) continue;
        ApplyCommandContent(owner, other, command, triggerSkill);
        owner.BuffControllerSystem->OnBuffTriggered(owner, *this);
    }
    owner.UpdateBuffAndStats();
}

bool BuffBase::CheckExpireCommand() {
    for (auto& command : commandRuntimeDic)
        if (command && command->expireTime < BattleBuffManager::Now()) command = nullptr;
    return Commands().empty();
}

void BuffBase::ClearCoroutines() {
    for (auto& command : Commands()) command->loopCoroutine.Stop();
}

// The field is cleared before the call, so a second call finds null and does nothing.
void BuffBase::RecycleKnockupEffect() {
    if (auto effect = std::exchange(KnockupEffect, nullptr)) effect->Recycle();
}

// Denied commands count here too; HasAcceptedCommand is the check that leaves them out.
bool BuffBase::HasTrigger(CommandTriggerType trigger) const {
    return std::ranges::any_of(commandRuntimeDic,
                               [=](auto& command) { return command && command->affectConditionType == trigger; });
}

bool BuffBase::HasCommand(CommandTriggerType trigger, CommandContentType content) const {
    return std::ranges::any_of(
        Commands(), [=](auto& command) { return command->affectConditionType == trigger && command->commandType == content; });
}

bool BuffBase::HasAcceptedCommand(CommandContentType content) const {
    return std::ranges::any_of(Commands(), [=](auto& command) { return !command->IsDenied && command->commandType == content; });
}

bool BuffBase::AreAllCommandsDenied() const {
    return std::ranges::all_of(Commands(), [](auto& command) { return command->IsDenied; });
}

}  // namespace game
