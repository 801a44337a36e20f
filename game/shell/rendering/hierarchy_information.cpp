/*
 * Takes a snapshot of a transform's name, path and local placement, and climbs the parents to find
 * its root; a transform without a parent is its own root.
 */
#include "game/shell/rendering/hierarchy_information.h"

#include "framework/core/utils/transform_utils.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(HierarchyInformation)

HierarchyInformation::HierarchyInformation(Transform& source)
    : root(&source),
      sourceName(source.Name()),
      hierarchyPath(Norvane::TransformUtils::GetFullHierarchyPath(source)),
      localPosition(source.LocalPosition()),
      localEulerAngles(source.LocalRotation().Degrees()) {
    while (auto* parent = root->Parent()) root = parent;
}

}  // namespace game
