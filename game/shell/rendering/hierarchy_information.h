// Records where an object is in its hierarchy, so that the same object can be found in another copy.
#pragma once
#include "runtime/object/transform.h"

namespace game {

using namespace rt;

struct HierarchyInformation {
    HierarchyInformation() = default;
    explicit HierarchyInformation(Transform& source);

    Ref<Transform> root;
    std::string sourceName;
    std::string hierarchyPath;  // the ancestors below the root, each followed by "/"
    Vector3 localPosition, localEulerAngles;
    FIELDS(root, sourceName, hierarchyPath, localPosition, localEulerAngles)
};

}  // namespace game
