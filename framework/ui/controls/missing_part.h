// Resolves an unbound part of a control when its template is loaded, by searching the control's children. A part that is still
// missing is logged then, not at first use. A missing graphic is replaced by a transparent one, so that code needs no null
// check.
#pragma once
#include "framework/core/utils/transform_utils.h"
#include "framework/forward.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/graphic.h"

namespace Norvane {

template <class T> void FindMissingPart(const Component& control, Ref<T>& part, const char* field) {
    if (!part) part = control.GetObject().template GetInChildren<T>();
    if (part) return;
    LogError(TransformUtils::GetFullHierarchyPath(control.GetTransform(), true) + control.Name() + "." + control.GetType().name +
             " has no " + field);
    if constexpr (std::is_base_of_v<Graphic, T>) {
        part = &control.GetObject().template AddComponent<T>();
        part->SetColor({1, 1, 1, 0});
    }
}

}  // namespace Norvane
