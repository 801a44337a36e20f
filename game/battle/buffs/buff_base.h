// One instance of a buff row on one unit. It holds up to four live commands and the values that they have written; the
// values stay until the whole buff is removed. All times are seconds on the buff clock.
//
// Always owned by a Shared. A command can kill its owner and so empty the buff list: hold the buff while it runs.
#pragma once
#include <ranges>
#include "game/battle/buffs/buff_values.h"
#include "game/battle/buffs/command_runtime_info.h"
#include "game/tables/enums/units.h"

namespace game {

// The condition under which a buff forces hits or critical hits: the other side must carry one of the listed commands.
struct ConditionalCommandCheckData {
    bool needCheck = true;  // false: always forced
    bool considerPositive = false, checkPositive = false;
    std::vector<EWeapon> weaponLimitList;  // attacker weapons; empty allows all
    std::vector<CommandContentType> commandLimitList;
};

enum class EUnitAttribute { Race, City, Weapon, BodySize };

class BuffBase : public IBuff, public std::enable_shared_from_this<BuffBase> {
public:
    static constexpr int slotCount = 4;  // command slots are numbered from 1
    static constexpr float defaultDuration = 99;

    // Each buff is built once, by one of these three.
    void SetBySkill(BattleUnitBase& target, BattleUnitBase* source, int buffId, bool isActiveSkill, bool isExtraBuff,
                    int sourceSkillId, bool forceRemainDuration);
    // transferIndex is the single command slot to take over, or -1 for the whole row.
    void SetByTransfer(BattleUnitBase& target, bool isActiveSkill, int buffId, int transferIndex, float executionTime,
                       bool remainPositiveState);
    void SetByCustomBuffData(BattleUnitBase& target, Shared<const BuffData> row);

    // Sets the buff's start and expiry, and registers those commands of its row that it does not hold.
    void ProcessBuffEffect(float executionTime, BattleUnitBase& target);
    // Restarts the time and applies the permanent commands again.
    void RefreshBuffTime(BattleUnitBase& target, BattleUnitBase* source, const SkillData* triggerSkill);
    // Applies the commands with this trigger, in one slot or in all if the slot is negative, then refreshes the owner's stats.
    void TriggerCommand(BattleUnitBase& owner, BattleUnitBase* other, const SkillData* triggerSkill, CommandTriggerType trigger,
                        int slot);
    void ApplyCommandContent(BattleUnitBase& owner, BattleUnitBase* other, const Shared<CommandRuntimeInfo>& command,
                             const SkillData* triggerSkill);
    void ClearCoroutines();
    void RecycleKnockupEffect();

    bool IsTransfered() const { return transferIndex >= 0; }
    bool IsExtraBuff() const { return isExtraBuff; }
    int SourceSkillId() const { return sourceSkillIdCache; }  // 0 if no skill gave it
    const SkillData* SourceSkill() const;                     // may be null
    const BuffData& BuffTableData() const { return *buffData; }
    // The live commands in slot order.
    auto Commands() const {
        return commandRuntimeDic | std::views::filter([](auto& command) { return command != nullptr; });
    }
    const Shared<CommandRuntimeInfo>& Command(int slot) const { return commandRuntimeDic.at(std::size_t(slot - 1)); }
    bool HasTrigger(CommandTriggerType trigger) const;
    bool HasCommand(CommandTriggerType trigger, CommandContentType content) const;
    bool HasAcceptedCommand(CommandContentType content) const;  // one that is not denied
    bool AreAllCommandsDenied() const;                          // also true without commands

    // Hit and critical rules.
    bool IsMustDodge = false, IsMustHitted = false;
    float MustCritFloor = -1, MustCritCeil = 2;  // the target's HP ratio at or beyond which hits are critical
    int MustCritSkillGroup = 0;
    ConditionalCommandCheckData MustCritCheckData, MustHitCheckData;
    int ExtraSkillCounterWhileCrit = 0;

    // Conditional damage bonuses.
    struct CommandBonus {
        bool positive = false;  // the sign of the buff that must hold the command
        float rate = 0;
    };
    using UnitBonuses = OrderedMap<EUnitAttribute, OrderedMap<int, float>>;
    using CommandBonuses = OrderedMap<CommandContentType, CommandBonus>;
    UnitBonuses DmgOutputUnitConditionDic, DmgTakenUnitConditionDic;
    CommandBonuses DmgOutputCommandConditionDic, DmgTakenCommandConditionDic;
    std::vector<EWeapon> DmgTakenWeaponLimitList;

    // Reactions to a hit.
    int LifeStealBySkill = 0;  // a skill group; 0 for any
    struct {
        CommandContentType type{};  // must be active on the target; None for no condition
        int mode = 0;               // 0: in any buff, 1: in a positive one, otherwise in a negative one
    } LifeStealByCommand;
    int CounterStrikeSkill = 0;
    bool LockCounterStrike = false;
    struct {
        float threshold = 0, progress = 0;
    } AngerData;
    UnitRef TransferDamageTarget;
    float TransferDamageRate = 0, TransferDamageReduction = 0;
    float DamageCutBuff = 0;
    int DamageCutTimes = 0;

    // Immunities.
    std::vector<CommandContentType> ImmuneCommandTypeList;
    bool IsImmuneNegativeBuff = false, IsImmuneDamage = false, IsImmuneCrit = false;
    struct {
        bool active = false;
        std::vector<EWeapon> weapons;  // those that still get through
    } InvincibleData;
    struct {
        float tenacity = 0;
        std::vector<CommandContentType> types;
    } ConditionalTenacityData;

    // Skill changes: a skill group and its extra seconds or range.
    std::pair<int, int> SkillExtraTimeData, SkillExtraRangeData;
    float ExtraManaGeneratingSpeed = 0;

    // Control states.
    bool IsTaunted = false, IsSilenced = false, RetreatAfterSkill = false, HasBeenPolymorph = false;
    float BanishDelayTime = 0;
    int MarkId = 0;
    Ref<LoopedVisualEffect> KnockupEffect;

    float BaseStartTime = 0;
    double BaseExpireTime = 0;
    int BuffUid = 0;            // 0 is a real uid
    bool IsActiveSkill = true;  // false for passive, table and custom buffs
    bool IsPositive = true;
    bool IsInstant = false;  // its duration was 0 or less; screens do not list it
    bool IsValid = true;     // false if its effect did not take hold or was overridden
    std::array<Shared<CommandRuntimeInfo>, slotCount> commandRuntimeDic;  // null for an empty slot

private:
    void SetRow(Shared<const BuffData> row);
    void ProcessCommandEffect(int slot, float executionTime, BattleUnitBase& target);
    float SkillDuration(const SkillData& skill) const;

    friend class BuffController;
    bool isBeingRemoved = false;
    int transferIndex = -1;
    bool isExtraBuff = false;
    int sourceSkillIdCache = 0;
    Shared<const BuffData> buffData;

public:
    // Unused interface (docs/architecture.md)
    bool CheckExpireCommand();  // drops expired commands without end effects; true if none is left
};

}  // namespace game
