// Helpers for object hierarchies and layers.
#pragma once
#include "framework/forward.h"
#include "runtime/base/enumeration.h"
#include "runtime/object/layers.h"
#include "runtime/object/object.h"

namespace Norvane {

class PlaceableUtils {
public:
    // Returns the first T in the hierarchy, or adds one to the object.
    template <class T> static T& AddComponentIfNull(Object& source) {
        T* found = source.GetInChildren<T>();
        return found ? *found : source.AddComponent<T>();
    }
    static void SetLayerRecursively(Object& source, int layerIndex);
    // Uses the layer named like the enumeration member.
    template <Enumerated E> static void SetLayerRecursively(Object& source, E layerValue) {
        SetLayerRecursively(source, LayerOf(NameOf(layerValue)));
    }
    // Sizes a box collider to the first mesh in the hierarchy, standing on the object's origin. Throws if there is no renderer.
    static rt::BoxCollider& GenerateBoundingBoxCollider(Object& source, bool isTrigger = false);

    // Unused interface (docs/architecture.md)

    // Also outputs a component found on a descendant, but returns true only for the object's own.
    template <class T> static bool TryGetComponentIncludeDisabled(const Object& source, T*& result) {
        result = source.GetInChildren<T>();
        return result && &result->GetObject() == &source;
    }
    static void SetActiveAllChild(Object& source, bool enable);  // the direct children, then the object itself
};

class LayerMaskUtils {
public:
    // One bit per layer; an unknown name maps to layer 31.
    template <class Names = std::initializer_list<std::string_view>> static std::uint32_t GetLayerMask(const Names& layerNames) {
        std::uint32_t mask = 0;
        for (std::string_view name : layerNames) mask |= 1u << (LayerOf(name) & 31);
        return mask;
    }
    template <class Names = std::initializer_list<std::string_view>>
    static std::uint32_t GetLayerMaskExclude(const Names& layerNames) {
        return ~GetLayerMask(layerNames);
    }
};

}  // namespace Norvane
