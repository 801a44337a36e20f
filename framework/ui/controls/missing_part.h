// Controls consist of several parts. What a template leaves out is looked for where it usually is, once, when the template is
// loaded; if it is not there either, that is said in the log, and not under a player's finger.
#pragma once
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace Norvane {

using namespace rt;

template <class T> void FindMissingPart(const Component& control, Ref<T>& part, const char* field) {
    if (!part) part = control.GetObject().template GetInChildren<T>();
    if (part) return;
    std::string path = control.Name();
    for (auto* above = control.GetObject().Parent(); above; above = above->Parent()) path = above->name + "/" + path;
    LogError(path + "." + control.GetType().name + " has no " + field);
}

}  // namespace Norvane
