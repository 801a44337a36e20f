// Invariants of a battle that no single rule guarantees. The soak checks them on random battles.
#pragma once
#include "game/battle/simulation/battle_runner.h"

namespace game {

// Runs the battle to its end and lets the effects finish. Returns one line for each violation:
//  - a captain rests in Idle, a unit stays in Skill without casting, or chases one target for 12 seconds;
//  - the battle does not end, or leaves time stopped or sped up;
//  - an effect that is attached to no unit is still out of its pool.
std::vector<std::string> AuditBattle(BattleRunner& battle);

}  // namespace game
