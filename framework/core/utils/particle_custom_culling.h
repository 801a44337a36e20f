// Pauses an effect while it is outside the main camera's view. Part of the effect's template.
#pragma once
#include <optional>
#include "framework/forward.h"
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace Norvane {

class ParticleCustomCulling : public Component {
    COMPONENT(ParticleCustomCulling, Component)
    FIELDS(target, cullingRadius, cullingSphereOffset)

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    bool IsSeen() const;
    void Apply(bool seen);

    Ref<ParticleSystem> target;  // defaults to the first one in the hierarchy
    float cullingRadius = 1;
    Vector3 cullingSphereOffset;
    std::optional<Vector3> sphere;  // where the effect was first enabled; it does not follow
    bool visible = true;
};

}  // namespace Norvane
