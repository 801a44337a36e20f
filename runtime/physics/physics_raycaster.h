// Add it to a camera so that colliders receive pointer events like canvas graphics do.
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

    std::uint32_t eventMask = ~0u;  // layers that receive events

protected:
    void OnEnable() override { EventSystem::AddSource(*this); }
    void OnDisable() override { EventSystem::RemoveSource(*this); }
};

}  // namespace rt
