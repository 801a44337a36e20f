// A loaded object tree that is instantiated by copying, and the handler calls that a layout attaches to its controls.
#pragma once
#include "runtime/content/content.h"
#include "runtime/object/object.h"

namespace rt {

// A loaded template. Only copies of its tree enter a scene: Instantiate(*load.Result()->object).
class Template : public Content {
public:
    static const ContentKind rtContent;
    explicit Template(std::unique_ptr<Object> object) : object(std::move(object)) {}
    const std::unique_ptr<Object> object;
};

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
