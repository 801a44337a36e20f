// The points of a unit model where effects attach. Any of them may be null.
#pragma once
#include "game/battle/forward.h"
#include "runtime/object/transform.h"

namespace game {

class BattleUnitAnchorMap : public Component {
    COMPONENT(BattleUnitAnchorMap, Component)
    FIELDS(top, ground, chest, back, dead, deadpoint, leftHand, rightHand, leftFoot, rightFoot, quality01, quality02, quality03)

public:
    Ref<Transform> top, ground, chest, back, dead, deadpoint, leftHand, rightHand, leftFoot, rightFoot;
    Ref<Transform> quality01, quality02, quality03;
};

}  // namespace game
