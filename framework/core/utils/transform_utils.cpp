/*
 * Moves objects within the scene hierarchy, resets their local values and looks them up by name or
 * path. The functions take transforms but work through the objects that own them, since parents
 * and sibling order belong to the object.
 */
#include "framework/core/utils/transform_utils.h"

namespace Norvane {

void TransformUtils::SetParentAndResetLocalStats(Transform& source, Transform& parent, bool resetScale) {
    source.GetObject().SetParent(&parent.GetObject(), false);
    ResetLocalTransform(source, true, resetScale);
}

void TransformUtils::ResetLocalTransform(Transform& source, bool resetRotation, bool resetScale) {
    source.SetLocalPosition({});
    if (resetRotation) source.SetLocalRotation({});
    if (resetScale) source.SetLocalScale({1, 1, 1});
}

Transform* TransformUtils::FindChildRecursively(const Transform& source, std::string_view childName) {
    auto* found = source.GetObject().FindAnywhere(childName);
    return found ? &found->GetTransform() : nullptr;
}

std::string TransformUtils::GetFullHierarchyPath(const Transform& source, bool includeRootPath) {
    std::string path;
    // Starts at the parent, so the source's own name is not part of the path. For Root/A/B/source
    // the result is "A/B/", or "Root/A/B/" with the root; a source without a parent gives an empty
    // path.
    for (auto* above = source.GetObject().Parent(); above; above = above->Parent())
        if (above->Parent() || includeRootPath) path.insert(0, above->name + "/");
    return path;
}

namespace {

void PlaceBeside(Object& source, const Object& target, int distance) {
    source.SetParent(target.Parent(), false);
    // Both indices are read after the reparenting, so they count within the same list. With
    // siblings A B C D, placing A before D gives from 0 and to 3, hence index 2: B C A D. Placing
    // D after A gives from 3 and to 1: A D B C.
    int from = source.SiblingIndex(), to = target.SiblingIndex() + distance;
    source.SetSiblingIndex(from < to ? to - 1 : to);  // removing it shifts the later siblings
}

}  // namespace

void TransformUtils::SetSiblingIndexBefore(Transform& source, const Transform& target) {
    PlaceBeside(source.GetObject(), target.GetObject(), 0);
}
void TransformUtils::SetSiblingIndexAfter(Transform& source, const Transform& target) {
    PlaceBeside(source.GetObject(), target.GetObject(), 1);
}

}  // namespace Norvane
