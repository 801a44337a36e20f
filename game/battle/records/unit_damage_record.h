// Battle statistics of one of the player's units, summed over all its summons.
#pragma once
#include "game/common.h"
#include "runtime/base/date.h"
#include "runtime/base/fields.h"

namespace game {

struct UnitDamageRecord {
    explicit UnitDamageRecord(int battleUnitId = 0) : Id(battleUnitId) {}
    void RecordSummonTime();
    void RecordDeadTime();
    void RecordFinalSurviveTime(int spendTime);
    int TotalSurvieTime() const;  // seconds alive until now; i.e. survive
    bool IsAlive() const { return theLastSummonTime.milliseconds >= theLastDeadTime.milliseconds; }

    int Id = 0;
    int Total = 0;  // damage dealt
    int Counter = 0;
    int Heal = 0;
    int DamageTaken = 0;
    int FinalSurviveTime = 0;    // seconds
    TimeSpan theLastSummonTime;  // since the battle started
    TimeSpan theLastDeadTime;
    int lastSurviveTime = 0;  // seconds, summed over earlier summons
    FIELDS((Id, "id"), (Total, "total"), (Counter, "counter"), (Heal, "heal"), (DamageTaken, "damageTaken"),
           (FinalSurviveTime, "surviveTime"))
};

}  // namespace game
