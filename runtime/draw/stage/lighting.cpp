/*
 * Keeps the enabled scene lights and post-processing volumes in two lists, oldest first. For picks
 * the last entry whose object is on the given layers, or null, so disabling one hands over to the
 * next older match.
 */
#include "runtime/draw/stage/lighting.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace rt {

REGISTER(Lighting)
REGISTER(FogSettings)
REGISTER(SceneLighting)
REGISTER(PostProcessVolume)

namespace {

std::vector<const SceneLighting*> lightings;
std::vector<const PostProcessVolume*> volumes;

template <class T> const T* NewestOn(const std::vector<const T*>& all, std::uint32_t layers) {
    // Tests one bit, as >> binds tighter than &: layers 4 and layer 2 give 4 >> 2 & 1 = 1.
    auto found = std::find_if(all.rbegin(), all.rend(), [&](auto* one) { return layers >> one->GetObject().layer & 1; });
    return found == all.rend() ? nullptr : *found;
}

}  // namespace

const SceneLighting* SceneLighting::For(std::uint32_t layers) { return NewestOn(lightings, layers); }
void SceneLighting::OnEnable() { lightings.push_back(this); }
void SceneLighting::OnDisable() { std::erase(lightings, this); }

const PostProcessVolume* PostProcessVolume::For(std::uint32_t layers) { return NewestOn(volumes, layers); }
void PostProcessVolume::OnEnable() { volumes.push_back(this); }
void PostProcessVolume::OnDisable() { std::erase(volumes, this); }

}  // namespace rt
