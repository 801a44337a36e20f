#include "framework/core/utils/placeable_utils.h"

#include "runtime/base/log.h"
#include "runtime/object/scene.h"

namespace Norvane {

void PlaceableUtils::SetLayerRecursively(Object& source, int layerIndex) {
    if (layerIndex < 0 || layerIndex > 31) return LogError(source.name + " cannot be put on layer " + std::to_string(layerIndex));
    source.layer = layerIndex;
    ++World::changes;
    for (auto& child : source.Children()) SetLayerRecursively(*child, layerIndex);
}

void PlaceableUtils::SetActiveAllChild(Object& source, bool enable) {
    for (std::size_t i = 0; auto* child = source.Child(i); ++i) child->SetActive(enable);
    source.SetActive(enable);
}

}  // namespace Norvane
