// Controls consist of several parts. What a template leaves out is looked for where it usually is, once, when the template is
// loaded; if it is not there either, that is said in the log, and not under a player's finger. In place of a graphic there is one
// that nobody sees, for the code that uses it.
#pragma once
#include "framework/core/utils/transform_utils.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/graphic.h"

namespace Norvane {

using namespace rt;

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
