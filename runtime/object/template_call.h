// Method calls that templates and layouts attach to controls.
#pragma once
#include <string>
#include <vector>
#include "runtime/object/object.h"

namespace rt {

// A call that a template attaches to a control. It invokes a method from the target's METHODS with the control or a
// constant; without a constant, the method receives the control's value.
struct TemplateCall {
    Ref<Object> target;
    std::string method, constant;
    FIELDS(target, method, constant)
    void operator()(Component* sender = nullptr, std::string_view value = {}) const;
    void operator()(Component& sender) const { (*this)(&sender); }
};
using TemplateCalls = std::vector<TemplateCall>;

}  // namespace rt
