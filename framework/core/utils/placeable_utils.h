// Whole objects, with all that hangs below them; and the layers that they are on.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/object/layers.h"
#include "runtime/object/object.h"

namespace Norvane {

using namespace rt;

class PlaceableUtils {
public:
    // Its own, one of any object below it, or a new one of its own.
    template <class T> static T& AddComponentIfNull(Object& source) {
        T* found = source.GetInChildren<T>();
        return found ? *found : source.AddComponent<T>();
    }
    // Hands out the first one below the object too, but answers true only for the object's own.
    template <class T> static bool TryGetComponentIncludeDisabled(const Object& source, T*& result) {
        result = source.GetInChildren<T>();
        return result && &result->GetObject() == &source;
    }
    static void SetLayerRecursively(Object& source, int layerIndex);
    // The layer that has the member's name.
    template <Enumerated E> static void SetLayerRecursively(Object& source, E layerValue) {
        SetLayerRecursively(source, LayerOf(NameOf(layerValue)));
    }
    static void SetActiveAllChild(Object& source, bool enable);  // direct ones, and then itself
};

class LayerMaskUtils {
public:
    // A bit for each layer; a name that no layer has stands for the last one.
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
