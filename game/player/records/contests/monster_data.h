// A boss's remaining HP.
#pragma once
#include "runtime/base/fields.h"

namespace game {

struct MonsterData {
    int battleUnit = 0;
    float battleHp = 0;
    FIELDS((battleUnit, "id", WriteAs("battleUnit")), (battleHp, "hp", WriteAs("battleHp")))
};

}  // namespace game
