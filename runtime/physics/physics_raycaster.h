// Beside a camera: what the camera shows in space is touched like what lies on a canvas.
#pragma once
#include <cstdint>
#include "runtime/input/event_system.h"
#include "runtime/object/component.h"

namespace rt {

class PhysicsRaycaster : public Component, public HitSource {
    COMPONENT(PhysicsRaycaster, Component)
    FIELDS(eventMask)

public:
    Hit HitAt(Vector2 pixel) override;

    std::uint32_t eventMask = ~0u;  // a bit for each layer that takes touches

protected:
    void OnEnable() override { EventSystem::AddSource(*this); }
    void OnDisable() override { EventSystem::RemoveSource(*this); }
};

}  // namespace rt
