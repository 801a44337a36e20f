#include "game/shell/components/autorotate.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(Autorotate)

void Autorotate::Update() {
    auto& place = GetTransform();
    auto turn = Quaternion::Euler(rotationSpeed * float(Clock::Delta()));
    if (localSpace) place.SetLocalRotation(place.LocalRotation() * turn);
    else place.SetRotation(place.Rotation() * turn);
}

}  // namespace game
