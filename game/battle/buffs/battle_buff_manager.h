// Battle service that owns the buff clock and turns battle events into buff commands: it matches their triggers, rolls their
// probabilities and picks the units that they apply to.
#pragma once
#include "framework/core/time/timers.h"
#include "game/battle/battle_service.h"
#include "game/battle/forward.h"
#include "game/tables/enums/buffs.h"

namespace game {

class BattleBuffManager : public BattleService<BattleBuffManager> {
    COMPONENT(BattleBuffManager, BattleService<BattleBuffManager>)
    FIELDS()

public:
    static constexpr std::string_view Name = "IBattleBuffManager";

    // Seconds on the buff clock, which runs on scaled time. 0 before the battle starts and after it ends.
    static double Now();
    const Shared<AppTimer>& BuffTimer() const { return battleBuffTimer; }
    int GetBuffUIdx() { return buffCounter++; }

    void Init(Action<> onCompleted = {});  // also recalculates the player's account-wide buffs
    void StartBattle(const BattleInfo& battleInfo);
    void EndBattle();  // destroys the service

    // Raised every frame with the seconds on the buff clock. Expiry is checked here and not in a frame hook, because a banished
    // unit is inactive and must still return.
    void AddUpdateEvent(Action<float> callback) { onFrameUpdateEvent += std::move(callback); }
    void RemoveUpdateEvent(const Action<float>& callback) { onFrameUpdateEvent -= callback; }

    // Fires the matching commands of all the owner's buffs. Any pointer may be null.
    void SendCommandEventToUnit(BattleUnitBase* owner, BattleUnitBase* other, const SkillData* triggerSkill,
                                CommandTriggerType trigger);
    void TriggerCommand(Shared<BuffBase> buff, BattleUnitBase& owner, BattleUnitBase* other, const SkillData* triggerSkill,
                        CommandTriggerType trigger);

    Event<> onBattleFinishEvent;  // the buff clock has reached the time limit

protected:
    void OnDestroy() override;

private:
    struct Firing;
    static void FireAtCamp(const Firing& firing, BattleCampBase& camp);
    void OnFrame();
    void OnTimeLimit();
    void OnSecond();
    void RemoveTimers();

    Shared<AppTimer> battleBuffTimer, triggerTimer;
    double now = 0;
    int buffCounter = 0;
    Event<float> onFrameUpdateEvent;
    UnitList tickUnits;  // reused by OnSecond
};

// Draws from the battle's random stream, even for a probability of 0 or 1.
bool RollProbability(float probability);

}  // namespace game
