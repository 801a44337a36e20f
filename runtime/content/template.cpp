/*
 * Delivers a control's handler call to the first component of the target that has the named
 * method.
 */
#include "runtime/content/template.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace rt {
namespace {

const Method* MethodOf(const Object& target, std::string_view name, Component*& owner) {
    for (auto& c : target.Components())
        if (auto* method = FindMethod(c->GetType(), name)) {
            owner = c.get();
            return method;
        }
    return nullptr;
}

}  // namespace

REGISTER(TemplateCall)

void TemplateCall::operator()(Component* sender, std::string_view value) const {
    // A call without a target is silently ignored, while a missing method is logged.
    if (!target) return;
    Component* owner;
    // A constant set in the layout replaces the sender's value; an empty one lets the value
    // through.
    if (auto* called = MethodOf(*target, method, owner)) called->call(*owner, {sender, constant.empty() ? value : constant});
    else LogError(target->name + " has no method " + method);
}

}  // namespace rt
