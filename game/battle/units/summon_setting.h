// How a squad enters the battle: normally, summoned by a buff command, or swapped in with the HP and charge it had before.
#pragma once
#include "game/battle/forward.h"

namespace game {

struct SummonSetting {
    void SetAsSummonedUnit(bool setMoveable, bool setCanResummon, UnitRef setSummonerUnit, float setMaxLivingTime,
                           float setDelayTime, float setFeedbackHpRate) {
        IsSummonedUnit = true;
        CanMove = setMoveable;
        CanResummon = setCanResummon;
        SummonerUnit = std::move(setSummonerUnit);
        MaxLivingTime = setMaxLivingTime;
        DelayTime = setDelayTime;
        FeedbackHpRate = setFeedbackHpRate;
    }
    void SetInheritValue(float inputInheritHp, int inputInheritUltAmount) {
        InheritHp = inputInheritHp;
        InheritUltAmount = inputInheritUltAmount;
    }

    bool IsSummonedUnit = false;
    bool CanMove = true;
    bool CanResummon = false;
    UnitRef SummonerUnit;       // the summoned units die with it
    float MaxLivingTime = -1;   // seconds; 0 or less is unlimited
    float DelayTime = 0;        // seconds until the squad spawns
    float FeedbackHpRate = 0;   // fraction of a dying unit's maximum HP that heals its summoner
    float InheritHp = 0;        // 0 or less: full HP
    int InheritUltAmount = -1;  // negative: the normal starting charge
};

}  // namespace game
