// What is left of a boss.
#pragma once

namespace game {

struct MonsterData {
    int battleUnit = 0;
    float battleHp = 0;
};

}  // namespace game
