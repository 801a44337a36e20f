// What one of the player's units did and suffered in a battle, over all its lives.
#pragma once
#include "game/common.h"
#include "runtime/base/date.h"
#include "runtime/base/fields.h"

namespace game {

struct UnitDamageRecord {
    int Id = 0;
    int Total = 0;  // damage dealt
    int Counter = 0;
    int Heal = 0;
    int DamageTaken = 0;
    int FinalSurviveTime = 0;    // seconds
    TimeSpan theLastSummonTime;  // since the battle's start
    TimeSpan theLastDeadTime;
    int lastSurviveTime = 0;  // seconds, of the finished lives
    FIELDS((Id, "id"), (Total, "total"), (Counter, "counter"), (Heal, "heal"), (DamageTaken, "damageTaken"),
           (FinalSurviveTime, "surviveTime"))
};

}  // namespace game
