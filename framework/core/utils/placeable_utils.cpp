/*
 * Applies changes to object trees: layers for the whole tree, active flags for an object and its
 * direct children, and a box collider sized from a mesh.
 */
#include "framework/core/utils/placeable_utils.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/motion/skinned_mesh_renderer.h"
#include "runtime/object/scene.h"
#include "runtime/physics/collider.h"

namespace Norvane {

void PlaceableUtils::SetLayerRecursively(Object& source, int layerIndex) {
    // Layers are used as bit positions in 32-bit masks, hence 0 to 31. The children get the same
    // index, so a bad one is refused before anything changes.
    if (layerIndex < 0 || layerIndex > 31) {
        LogError(source.name + " cannot be put on layer " + std::to_string(layerIndex));
        return;
    }
    source.layer = layerIndex;
    ++World::changes;
    for (auto& child : source.Children()) SetLayerRecursively(*child, layerIndex);
}

BoxCollider& PlaceableUtils::GenerateBoundingBoxCollider(Object& source, bool isTrigger) {
    auto& collider = AddComponentIfNull<BoxCollider>(source);
    Ref<MeshRenderer> renderer = source.GetInChildren<MeshRenderer>();
    collider.size =
        (renderer->GetType().Is(SkinnedMeshRenderer::rtType) ? renderer->WorldBounds() : renderer->LocalBounds()).size;
    // Half the height puts the bottom of the box on the origin: a height of 2 gives y = 1.
    collider.center = {0, collider.size.y * 0.5f, 0};
    collider.isTrigger = isTrigger;
    return collider;
}

void PlaceableUtils::SetActiveAllChild(Object& source, bool enable) {
    for (std::size_t i = 0; auto* child = source.Child(i); ++i) child->SetActive(enable);
    source.SetActive(enable);
}

}  // namespace Norvane
