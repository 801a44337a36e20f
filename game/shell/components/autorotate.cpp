#include "game/shell/components/autorotate.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(Autorotate)

void Autorotate::Update() {
    auto& transform = GetTransform();
    auto rotation = Quaternion::Euler(rotationSpeed * float(Clock::Delta()));
    if (localSpace) transform.SetLocalRotation(transform.LocalRotation() * rotation);
    else transform.SetRotation(transform.Rotation() * rotation);
}

}  // namespace game
