/*
 * Measures how long an effect can last, and prepares one for display above a screen by setting its
 * order, position, scale and clock before it is activated and played.
 */
#include "framework/core/utils/particle_utils.h"

#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"

namespace Norvane {

float ParticleUtils::GetDuration(const ParticleSystem& system) {
    float longest = 0;
    if (system.Visible()) longest = system.Delay().Range().most + system.Length() + system.Lifetime().Range().most;
    // Recursion continues only through children that carry a system themselves; systems below a
    // plain object are not counted.
    for (auto& child : system.GetObject().Children())
        if (auto* inner = child->Get<ParticleSystem>()) longest = std::max(longest, GetDuration(*inner));
    return longest;
}

void ParticleUtils::SetUIEffect(ParticleSystem& system, int baseSortingOrder, Vector3 scale, bool useUnscaledTime,
                                bool scaleIncludeSource) {
    auto& object = system.GetObject();
    object.GetOrAdd<SortingGroup>().SetSortingOrder(baseSortingOrder + 10);
    object.GetTransform().SetLocalPosition({});
    // A scale of 1 leaves the existing scales as they are instead of resetting them.
    if (scale != Vector3(1, 1, 1)) {
        if (scaleIncludeSource) object.GetTransform().SetLocalScale(scale);
        for (auto& child : object.Children()) child->GetTransform().SetLocalScale(scale);
    }
    system.unscaled = useUnscaledTime;
    object.SetActive(true);
    system.Play();
}

}  // namespace Norvane
