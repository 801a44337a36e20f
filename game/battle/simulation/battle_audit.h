// Invariants of a battle that no single rule guarantees. The soak checks them on random battles.
#pragma once
#include "game/battle/simulation/battle_runner.h"

namespace game {

// Runs the battle to its end and lets the effects finish. Returns one line for each violation:
//  - a captain rests in Idle, or a unit stands in Skill without casting;
//  - the battle does not end, or leaves time stopped or sped up;
//  - an effect that no unit wears is still out of its pool.
std::vector<std::string> AuditBattle(BattleRunner& battle);

}  // namespace game
