// Moves and searches in the tree of a scene.
#pragma once
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace Norvane {

using namespace rt;

class TransformUtils {
public:
    static void SetParentAndResetLocalStats(Transform& source, Transform& parent, bool resetScale = true);
    static void ResetLocalTransform(Transform& source, bool resetRotation = true, bool resetScale = true);

    static Transform* FindChildRecursively(const Transform& source, std::string_view childName);
    // By the name of its object, or what stands there before " (": "Item" finds "Item (2)" too. Active ones only.
    template <class T> static T* GetTypeInChildren(const Transform& parent, std::string_view name) {
        for (T* found : parent.GetObject().template GetAllInChildren<T>(false)) {
            std::string_view own = found->Name();
            if (own.substr(0, own.find(" (")) == name) return found;
        }
        return nullptr;
    }
    // Whatever stands above it, from the top down: "A/B/". The topmost name counts only if it is asked for.
    static std::string GetFullHierarchyPath(const Transform& source, bool includeRootPath = false);

    static void RemoveAllChild(const Ref<Transform>& source) {
        RemoveAllChild<Component>(source, [](Component*) {});
    }
    // Told before each one goes: its component, none if it has none.
    template <class T, class F> static void RemoveAllChild(const Ref<Transform>& source, F onDestroy) {
        while (Ref<Object> child = source ? source->GetObject().Child(0) : nullptr) {
            onDestroy(child->template Get<T>());
            if (child) child->Destroy();
        }
    }

    // As siblings, directly one after the other.
    static void SetSiblingIndexBefore(Transform& source, const Transform& target);
    static void SetSiblingIndexAfter(Transform& source, const Transform& target);
};

}  // namespace Norvane
