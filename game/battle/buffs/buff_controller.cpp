/*
 * Keeps the buffs of one unit: adds, refreshes, dispels and expires them, and answers questions
 * about them. The Add methods either refresh a matching buff or build a new one, which passes the
 * immunity checks in AddBuffIntoList before its permanent commands run. The manager's update event
 * drives CheckBuffExpire, which ends single commands and hands finished buffs to RemoveBuff. Both
 * expiry and dispelling go through RemoveCommandProccess to undo what a command did to the unit.
 * Commands can change buffList while they run, so the methods collect uids or hold a Shared before
 * they act.
 */
#include "game/battle/buffs/buff_controller.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/states/battle_state_base.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(BuffController)

namespace {

// Returns an owning pointer, so the buff stays alive even if the list drops it while the caller
// works on it.
template <class Test> Shared<BuffBase> FindBuff(const BuffController::Buffs& buffs, Test test) {
    auto found = std::ranges::find_if(buffs, [&](auto& buff) { return test(*buff); });
    return found == buffs.end() ? nullptr : *found;
}

void TransferIfAble(BattleUnitBase& unit, EBattleState state) {
    if (unit.HasBattleState(state)) unit.TransferState(state);
}

Routine ReturnFromBanishment(UnitRef unit, float delay) {
    co_await Seconds(delay);
    // The unit may have died or left the battle during the delay.
    if (!IsInBattle(unit)) co_return;
    unit->GetObject().SetActive(true);
    unit->ColliderSensor->isTrigger = true;
    unit->TransferState(unit->CampType() == EBattleCampType::Offence ? EBattleState::Chase : EBattleState::Default);
}

}  // namespace

void BuffController::Init(BattleUnitBase& unit) {
    baseUnit = &unit;
    // OnDestroy has to remove this same pair of object and method, or the manager would go on
    // calling a controller that is gone.
    if (Game::BattleBuffManager) Game::BattleBuffManager->AddUpdateEvent({this, &BuffController::CheckBuffExpire});
}

void BuffController::OnDestroy() {
    if (Game::BattleBuffManager) Game::BattleBuffManager->RemoveUpdateEvent({this, &BuffController::CheckBuffExpire});
}

// One id for each buff, so a row that is held twice appears twice.
std::vector<int> BuffController::BuffIdList() const {
    std::vector<int> ids;
    for (auto& buff : buffList) ids.push_back(buff->BuffTableData().Index);
    return ids;
}

void BuffController::AddBaseBuffBySkill(BattleUnitBase* source, int skillId, bool isActiveSkill, bool forceRemainDuration) {
    AddBuffBySkill(source, skillId, SkillBuff::Base, isActiveSkill, forceRemainDuration);
}

void BuffController::AddExtraBuffBySkill(BattleUnitBase* skillInvoker, int skillId) {
    // The buff goes to the invoker's own controller, which need not be this one, with the invoker
    // as its source.
    if (IsInBattle(skillInvoker) && skillInvoker->BuffControllerSystem)
        skillInvoker->BuffControllerSystem->AddBuffBySkill(skillInvoker, skillId, SkillBuff::Extra, /*isActiveSkill=*/true,
                                                           /*forceRemainDuration=*/false);
}

void BuffController::AddBuffBySkill(BattleUnitBase* source, int skillId, SkillBuff kind, bool isActiveSkill,
                                    bool forceRemainDuration) {
    // A buff takes its uid and its clock from the manager, so without one nothing can be added.
    if (!Game::BattleBuffManager) return;
    bool isExtraBuff = kind == SkillBuff::Extra;
    auto skill = GameTable::SkillData(skillId);
    // The base and the extra buff of one skill are held side by side, each refreshed on its own.
    // Transferred buffs never match, and neither do ids below 1, which name no skill.
    auto isSame = [=](auto& buff) {
        return buff.SourceSkillId() == skillId && skillId >= 1 && !buff.IsTransfered() && buff.IsExtraBuff() == isExtraBuff;
    };
    if (auto held = FindBuff(buffList, isSame)) {
        // A held buff keeps its uid and its place in the list, and does not pass the checks of
        // AddBuffIntoList again.
        held->RefreshBuffTime(*baseUnit, source, skill.get());
        return;
    }
    auto buff = MakeShared<BuffBase>();
    buff->SetBySkill(*baseUnit, source, isExtraBuff ? skill->ExtraBuffId : skill->BuffId, isActiveSkill, isExtraBuff, skillId,
                     forceRemainDuration);
    AddAndTrigger(buff, source, skill.get());
}

// The result tells three cases apart: true with a buff for a new one, false with a buff for a
// refreshed one, and an empty Transfer if nothing was added.
BuffController::Transfer BuffController::CheckTransferBuff(BattleUnitBase* source, const SkillData* triggerSkill, int buffId,
                                                           int slot, bool fromActiveSkill, bool remainPositiveState) {
    if (!Game::BattleBuffManager) return {};
    // The slot must be from 1 to 4, as Command throws for others. A held copy whose command in
    // this slot has gone does not match, so a new buff is made.
    auto isSame = [=](auto& buff) { return buff.IsTransfered() && buff.BuffTableData().Index == buffId && buff.Command(slot); };
    if (auto held = FindBuff(buffList, isSame)) {
        held->RefreshBuffTime(*baseUnit, source, triggerSkill);
        return {false, held};
    }
    auto buff = MakeShared<BuffBase>();
    buff->SetByTransfer(*baseUnit, fromActiveSkill, buffId, slot, BuffBase::defaultDuration, remainPositiveState);
    return AddAndTrigger(buff, source, triggerSkill) ? Transfer{true, buff} : Transfer();
}

void BuffController::AddBuffByBuffIndex(BattleUnitBase* source, int buffId) {
    // Added as not coming from an active skill, so RemoveBuffByCommand passes it over.
    AddWholeRow(source, buffId, nullptr, BuffBase::defaultDuration, false);
}

void BuffController::AddBuffByBuffIndexWithTime(BattleUnitBase* source, int buffId, const SkillData* triggerSkill,
                                                float seconds) {
    AddWholeRow(source, buffId, triggerSkill, seconds, true);
}

void BuffController::AddWholeRow(BattleUnitBase* source, int buffId, const SkillData* triggerSkill, float seconds,
                                 bool isActiveSkill) {
    if (!Game::BattleBuffManager) return;
    auto buff = MakeShared<BuffBase>();
    // Slot -1 takes all the commands of the row with their own triggers. No held buff is looked
    // for, so repeated calls add separate buffs.
    buff->SetByTransfer(*baseUnit, isActiveSkill, buffId, -1, seconds, false);
    AddAndTrigger(buff, source, triggerSkill);
}

void BuffController::AddBuffByCustomBuff(BattleUnitBase* source, Shared<const BuffData> row) {
    if (!Game::BattleBuffManager) return;
    auto buff = MakeShared<BuffBase>();
    buff->SetByCustomBuffData(*baseUnit, std::move(row));
    // Without a trigger skill the source counts as positive, so command immunities do not deny
    // these commands.
    AddAndTrigger(buff, source, nullptr);
}

bool BuffController::AddBuffIntoList(const Shared<BuffBase>& buff, BattleUnitBase* source) {
    // Positive buffs skip both checks. The checks are made only on entry: an immunity gained later
    // does not remove a negative buff that is already listed.
    if (!buff->IsPositive) {
        if (Any(&BuffBase::IsImmuneNegativeBuff)) {
            // The buff is not listed, but its commands are marked so that whoever handles
            // OnBuffImmuned sees them as denied.
            for (auto& command : buff->Commands()) command->IsDenied = true;
            OnBuffImmuned(*baseUnit, *buff);
            return false;
        }
        // Without a source there is no weapon to test, so invincibility does not stop the buff.
        if (source && IsInvincibleTo(source->UnitData()->Weapon)) return false;
    }
    buffList.push_back(buff);
    OnBuffTimesChanged();
    return true;
}

bool BuffController::AddAndTrigger(const Shared<BuffBase>& buff, BattleUnitBase* source, const SkillData* triggerSkill) {
    // Listing comes before triggering because a command can kill the unit, which clears the list;
    // added afterwards, the buff would end up on a dead unit. The caller's Shared keeps the buff
    // alive meanwhile.
    if (!AddBuffIntoList(buff, source)) return false;
    Game::BattleBuffManager->TriggerCommand(buff, *baseUnit, source, triggerSkill, CommandTriggerType::Permanent);
    return true;
}

void BuffController::OnBattleUnitDead() {
    // No end effects run here, so a dead unit is not sent back into a chase or default state.
    buffList.clear();
    baseUnit->UpdateBuffAndStats();
}

// Works in two passes, because end effects and RemoveBuff change the list that the first pass
// walks. Rows that are not removable and buffs that do not come from an active skill are exempt.
void BuffController::RemoveBuffByCommand(bool removePositive, bool removeNegative, const std::vector<CommandContentType>& types) {
    auto isListed = [&](auto& command) { return std::ranges::count(types, command->commandType) > 0; };
    std::vector<int> removed;
    std::vector<std::pair<Shared<CommandRuntimeInfo>, Shared<BuffBase>>> dispelled;
    for (auto& buff : buffList) {
        if (!buff->BuffTableData().IsRemovable() || !buff->IsActiveSkill) continue;
        // The test for emptiness is needed because all_of is true for a buff without commands.
        bool isWhollyListed = !buff->Commands().empty() && std::ranges::all_of(buff->Commands(), isListed);
        // A buff goes as a whole if its sign is being removed or if all its commands are listed.
        // Otherwise it loses only the listed ones: dispelling Stun from a buff with Stun and
        // MoveSpeed leaves MoveSpeed running.
        if (isWhollyListed || (buff->IsPositive ? removePositive : removeNegative)) {
            removed.push_back(buff->BuffUid);
            continue;
        }
        for (auto& command : buff->commandRuntimeDic)
            if (command && isListed(command)) dispelled.emplace_back(std::exchange(command, nullptr), buff);
    }
    // By now the slots of all dispelled commands are empty, so two stuns dispelled together do not
    // keep each other up through HasOtherActive.
    for (auto& [command, buff] : dispelled) {
        command->loopCoroutine.Stop();
        RemoveCommandProccess(*command, *buff);  // otherwise a dispelled stun would never end
    }
    for (int uid : removed) RemoveBuff(uid);
}

Shared<BuffBase> BuffController::FindByUid(int buffUid) const {
    return FindBuff(buffList, [=](auto& held) { return held.BuffUid == buffUid; });
}

void BuffController::RemoveBuff(int buffUid) {
    // An end effect can change the unit's state, which can ask for the same buff to be removed again.
    auto buff = FindByUid(buffUid);
    // The buff stays in the list while its end effects run, which is why HasOtherActive has to
    // leave the ending buff out. A nested call for the same uid finds the flag set and only does
    // the refresh below.
    if (buff && !std::exchange(buff->isBeingRemoved, true)) {
        for (int slot = 1; slot <= BuffBase::slotCount; ++slot)
            if (auto command = buff->Command(slot)) RemoveCommandProccess(*command, *buff);
        buff->ClearCoroutines();
        std::erase(buffList, buff);
    }
    // This registers the expired and dispelled commands of the other buffs again, without applying them.
    for (auto& other : buffList) other->ProcessBuffEffect(float(other->BaseExpireTime - BattleBuffManager::Now()), *baseUnit);
    // Reached even if the uid was not found, so the stats are brought up to date in either case.
    OnBuffTimesChanged();
    baseUnit->UpdateBuffAndStats();
}

void BuffController::CheckBuffExpire() {
    double now = BattleBuffManager::Now();
    // Spares the walk through the list until the earliest known expiry is due.
    if (now < nextExpiry) return;
    auto status = Game::BattleInfo->BattleStatus();
    // Buffs do not run out before the battle starts or after it ends.
    if (status == EBattleStatus::Prepare || status == EBattleStatus::End) return;

    // By index, and holding each buff: an end effect may add or remove buffs.
    expiredUids.clear();
    for (std::size_t i = 0; i < buffList.size(); ++i) {
        auto buff = buffList[i];
        // Commands of a buff that is itself over are left to RemoveBuff, so that their end effects
        // run once.
        if (buff->BaseExpireTime > now) EndExpiredCommands(*buff, now);
        // A buff whose last command has ended goes as well, even if its own time is not up.
        if (buff->BaseExpireTime <= now || buff->Commands().empty()) expiredUids.push_back(buff->BuffUid);
    }
    for (int uid : expiredUids) RemoveBuff(uid);

    // Takes the earliest time among buffs and commands: with buffs ending at 12 and 15 and a
    // command at 10.5, the next walk is due at 10.5. An empty list gives infinity, and a buff
    // without commands gives 0, so that the next call deals with it.
    nextExpiry = std::numeric_limits<double>::infinity();
    for (auto& buff : buffList) {
        nextExpiry = std::min(nextExpiry, buff->Commands().empty() ? 0 : buff->BaseExpireTime);
        for (auto& command : buff->Commands()) nextExpiry = std::min(nextExpiry, command->expireTime);
    }
}

void BuffController::EndExpiredCommands(BuffBase& buff, double now) {
    // The slot is emptied before the end effect runs, so lookups made by that effect no longer
    // find the command.
    for (auto& slot : buff.commandRuntimeDic)
        if (slot && slot->expireTime < now) RemoveCommandProccess(*std::exchange(slot, nullptr), buff);
}

// Whether a valid negative buff from an active skill, other than the ending one, keeps the state up.
bool BuffController::HasOtherActive(CommandContentType type, const BuffBase& ending) const {
    return std::ranges::any_of(buffList, [&](auto& buff) {
        return buff.get() != &ending && !buff->IsPositive && buff->IsActiveSkill && buff->IsValid &&
               buff->BaseExpireTime > BattleBuffManager::Now() && buff->HasAcceptedCommand(type);
    });
}

// Undoes what a command did to the unit itself. Commands that only store values need no case,
// since Sum stops counting those once the buff has left the list.
void BuffController::RemoveCommandProccess(CommandRuntimeInfo& command, BuffBase& buff) {
    auto& unit = *baseUnit;
    auto type = command.commandType;
    bool isBuilding = !unit.UnitData()->IsNotBuilding();
    using enum CommandContentType;
    switch (type) {
        case Polymorph:
            if (!isBuilding && !unit.ExcludeBattle && !HasOtherActive(type, buff)) unit.RecoverPolymorph(false);
            break;
        case Taunt:
            if (!isBuilding) unit.TransferState(EBattleState::Default);
            break;
        // Clears the cache only if this buff wrote it, so the end of an older shield leaves a
        // newer one in place.
        case DamageCutShield: UpdateBuffCache(buff.BuffUid == buffCache.DamageCutUid ? game::BuffCache() : buffCache); break;
        case Stun:
            // With two stuns from active skills ending at 3 and 5 seconds, the first end finds the
            // other and the unit stays stunned until 5.
            if (!HasOtherActive(type, buff)) unit.SetCondition(EStatusCondition::Default, true);
            break;
        case Camouflage:
            unit.SetAlphaAppearance(false);
            // Units that have no chase state stay in the state they are in.
            TransferIfAble(unit, EBattleState::Chase);
            unit.ColliderSensor->isTrigger = true;
            break;
        case Root:
            if (isBuilding || HasOtherActive(type, buff)) break;
            unit.NavMeshAgent->updatePosition = true;
            // A unit held by a condition that forces a stop must not walk off just because the
            // root has ended.
            if (!unit.IsInState(EBattleState::Condition) || !unit.CurrentState->IsForceStopped())
                unit.NavMeshAgent->isStopped = false;
            break;
        case Rebellion:
            if (isBuilding) break;
            // A command that started the rebellion ends it, and the exchange makes sure it does so
            // only once. Any other command leaves the unit alone while it is still rebelling.
            if (std::exchange(command.hasRebelled, false) ? unit.SetRebellionState(false) : unit.IsRebellion()) break;
            unit.ClearAttackTarget();
            unit.JustClearRebellion = true;
            break;
        case Banishing:
            if (isBuilding) break;
            Game::EmitOneShotEffect(unit.Position(), unit.Rotation(), buff.BuffTableData().EndEffectName, "", 1);
            // The routine belongs to BattleInfo and not to the unit, whose object stays inactive
            // until the routine switches it on.
            StartRoutine(Game::BattleInfo.get(), "return from banishment", IfRunning::Parallel, StopWhen::Destroyed,
                         ReturnFromBanishment(&unit, buff.BanishDelayTime));
            break;
        case Knockup:
            // Each buff holds its own effect, so this one goes even if another knockup keeps the
            // unit up.
            buff.RecycleKnockupEffect();
            if (HasOtherActive(type, buff)) break;
            unit.SetCondition(EStatusCondition::Default, true);
            // An active root still holds the unit in place, so position updates stay off until the
            // root's own end.
            if (!isBuilding && !IsCommandActive(Root)) unit.NavMeshAgent->updatePosition = true;
            break;
        default: break;
    }
}

// Changes to the shield go through here so that OnBuffCacheChanged is raised with each of them.
void BuffController::UpdateBuffCache(game::BuffCache shield) {
    buffCache = shield;
    OnBuffCacheChanged(buffCache);
}

void BuffController::UseDamageCutCharge() {
    // Only the cache loses a charge; the buff's DamageCutTimes stays. A shield of 3 drops to 2,
    // and a refresh of the buff writes 3 again from its arguments.
    UpdateBuffCache({buffCache.DamageCutUid, buffCache.DamageCutValue, buffCache.DamageCutTimes - 1});
}

bool BuffController::CheckCommandIsImmune(CommandContentType type, bool isSourcePositive) const {
    return !isSourcePositive &&
           std::ranges::any_of(buffList, [=](auto& buff) { return std::ranges::count(buff->ImmuneCommandTypeList, type) > 0; });
}

// Returns the first match in list order, passing over commands that are denied or have run out but
// are not yet removed. The list owns the buff, so the pointer must not be kept across changes to
// it.
const BuffBase* BuffController::FindActive(CommandContentType type) const {
    for (auto& buff : buffList)
        for (auto& command : buff->commandRuntimeDic)
            if (command && command->commandType == type && !command->IsDenied && command->expireTime > BattleBuffManager::Now())
                return buff.get();
    return nullptr;
}

// False means either a negative buff or none at all. If several buffs hold the type, the first one
// decides.
bool BuffController::GetCommandTriggerBuffTropism(CommandContentType type) const {
    auto* buff = FindActive(type);
    return buff && buff->IsPositive;
}

bool BuffController::Any(bool BuffBase::* flag) const {
    return std::ranges::any_of(buffList, [=](auto& buff) { return (*buff).*flag; });
}

// The listed weapons are those that get through, so an empty list blocks all. With several such
// buffs, a weapon has to be listed in each of them.
bool BuffController::IsInvincibleTo(EWeapon weapon) const {
    return std::ranges::any_of(buffList, [=](auto& buff) {
        return buff->InvincibleData.active && !std::ranges::count(buff->InvincibleData.weapons, weapon);
    });
}

// Ranges of several buffs add up. Group 0 is the default of a buff without a range change and must
// not match.
float BuffController::ExtraSkillRange(int skillGroup) const {
    float extra = 0;
    for (auto& buff : buffList)
        if (auto [group, range] = buff->SkillExtraRangeData; group >= 1 && group == skillGroup) extra += float(range);
    return extra;
}

IBuff BuffController::Sum() const {
    IBuff sum;
    for (auto& buff : buffList) sum += *buff;
    // Life steal is left out of the total, since each buff ties its rate to its own skill group
    // and target condition, which a plain sum would lose.
    sum.LifeStealRateBuff = 0;
    return sum;
}

}  // namespace game
