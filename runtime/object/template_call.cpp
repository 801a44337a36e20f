/*
 * Runs a TemplateCall: looks up the named method on the target's components and passes it the
 * sender with the constant or, failing that, the control's value.
 */
#include "runtime/object/template_call.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace rt {

REGISTER(TemplateCall)

namespace {

// The first component whose type has the method wins; owner stays unset when null is returned.
const Method* MethodOf(const Object& target, std::string_view name, Component*& owner) {
    for (auto& c : target.Components())
        if (auto* method = FindMethod(c->GetType(), name)) {
            owner = c.get();
            return method;
        }
    return nullptr;
}

}  // namespace

void TemplateCall::operator()(Component* sender, std::string_view value) const {
    if (!target) return;
    Component* owner;
    if (auto* called = MethodOf(*target, method, owner)) called->call(*owner, {sender, constant.empty() ? value : constant});
    else LogError(target->name + " has no method " + method);
}

}  // namespace rt
