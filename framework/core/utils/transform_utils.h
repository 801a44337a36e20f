// Reparenting and search helpers for the scene hierarchy.
#pragma once
#include "framework/forward.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace Norvane {

class TransformUtils {
public:
    static void SetParentAndResetLocalStats(Transform& source, Transform& parent, bool resetScale = true);
    static void ResetLocalTransform(Transform& source, bool resetRotation = true, bool resetScale = true);

    // Matches the object's name up to " (": "Item" also finds "Item (2)". Active objects only.
    template <class T> static T* GetTypeInChildren(const Transform& parent, std::string_view name) {
        for (T* found : parent.GetObject().template GetAllInChildren<T>(false)) {
            std::string_view own = found->Name();
            if (own.substr(0, own.find(" (")) == name) return found;
        }
        return nullptr;
    }
    // The ancestors' names from the top down: "A/B/". The root is included only with includeRootPath.
    static std::string GetFullHierarchyPath(const Transform& source, bool includeRootPath = false);

    static void RemoveAllChild(const Ref<Transform>& source) {
        RemoveAllChild<Component>(source, [](Component*) {});
    }
    // Calls onDestroy before destroying each child, with its T or null.
    template <class T, class F> static void RemoveAllChild(const Ref<Transform>& source, F onDestroy) {
        while (Ref<Object> child = source ? source->GetObject().Child(0) : nullptr) {
            onDestroy(child->template Get<T>());
            if (child) child->Destroy();
        }
    }

    // Makes source the sibling directly before or after target.
    static void SetSiblingIndexBefore(Transform& source, const Transform& target);
    static void SetSiblingIndexAfter(Transform& source, const Transform& target);

    // Unused interface (docs/architecture.md)
    static Transform* FindChildRecursively(const Transform& source, std::string_view childName);
};

}  // namespace Norvane
