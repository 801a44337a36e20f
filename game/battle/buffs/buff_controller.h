// A unit's buff container. It accepts, refreshes, expires and removes buffs, and undoes the states of commands that end.
#pragma once
#include "game/battle/buffs/buff_base.h"
#include "runtime/base/action.h"

namespace game {

// The damage-cut shield shown on the HP bar.
struct BuffCache {
    int DamageCutUid = 0;
    float DamageCutValue = 0;
    int DamageCutTimes = 0;
};

class BuffController : public Component {
    COMPONENT(BuffController, Component)
    FIELDS()

public:
    using Buffs = std::vector<Shared<BuffBase>>;
    struct Transfer {
        bool isNew = false;
        Shared<BuffBase> buff;  // null if refused
    };

    void Init(BattleUnitBase& unit);

    // In the order added. Walk a copy when the loop can apply commands or change HP.
    const Buffs& BuffList() const { return buffList; }
    std::vector<int> BuffIdList() const;
    Shared<BuffBase> FindByUid(int buffUid) const;
    const game::BuffCache& BuffCache() const { return buffCache; }

    // These add to this container's unit. The source may be null. A skill's buff is refreshed if the unit already has it.
    void AddBaseBuffBySkill(BattleUnitBase* source, int skillId, bool isActiveSkill, bool forceRemainDuration);
    static void AddExtraBuffBySkill(BattleUnitBase* skillInvoker, int skillId);  // adds to the invoker
    // Receives one command of another unit's buff.
    Transfer CheckTransferBuff(BattleUnitBase* source, const SkillData* triggerSkill, int buffId, int slot, bool fromActiveSkill,
                               bool remainPositiveState);
    // These three always add another buff.
    void AddBuffByBuffIndex(BattleUnitBase* source, int buffId);  // for 99 seconds
    void AddBuffByBuffIndexWithTime(BattleUnitBase* source, int buffId, const SkillData* triggerSkill, float seconds);
    void AddBuffByCustomBuff(BattleUnitBase* source, Shared<const BuffData> row);  // for the quest's time limit

    void RemoveBuff(int buffUid);
    void RemoveBuffByCommand(bool removePositive, bool removeNegative, const std::vector<CommandContentType>& types);
    void OnBattleUnitDead();  // drops all buffs without end effects
    void CheckBuffExpire();
    void OnBuffTimesChanged() { nextExpiry = 0; }

    void UpdateBuffCache(game::BuffCache shield);
    void UseDamageCutCharge();

    bool CheckCommandIsImmune(CommandContentType type, bool isSourcePositive) const;
    bool IsCommandActive(CommandContentType type) const { return FindActive(type) != nullptr; }
    bool GetCommandTriggerBuffTropism(CommandContentType type) const;  // whether the buff with that active command is positive
    bool Any(bool BuffBase::* flag) const;                             // Any(&BuffBase::IsTaunted)
    bool IsInvincibleTo(EWeapon weapon) const;
    float ExtraSkillRange(int skillGroup) const;
    IBuff Sum() const;  // the modifiers of all buffs; life steal is per buff and left out

    Event<const game::BuffCache&> OnBuffCacheChanged;
    Event<BattleUnitBase&, const BuffBase&> OnBuffTriggered, OnBuffImmuned;

protected:
    void OnDestroy() override;

private:
    enum class SkillBuff { Base, Extra };
    void AddBuffBySkill(BattleUnitBase* source, int skillId, SkillBuff kind, bool isActiveSkill, bool forceRemainDuration);
    void AddWholeRow(BattleUnitBase* source, int buffId, const SkillData* triggerSkill, float seconds, bool isActiveSkill);
    bool AddBuffIntoList(const Shared<BuffBase>& buff, BattleUnitBase* source);
    bool AddAndTrigger(const Shared<BuffBase>& buff, BattleUnitBase* source, const SkillData* triggerSkill);
    const BuffBase* FindActive(CommandContentType type) const;
    bool HasOtherActive(CommandContentType type, const BuffBase& ending) const;
    void EndExpiredCommands(BuffBase& buff, double now);
    void RemoveCommandProccess(CommandRuntimeInfo& command, BuffBase& buff);  // i.e. process

    Buffs buffList;
    UnitRef baseUnit;
    game::BuffCache buffCache;
    double nextExpiry = 0;         // nothing expires before this time
    std::vector<int> expiredUids;  // reused by CheckBuffExpire
};

}  // namespace game
