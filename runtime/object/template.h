// Object trees described in JSON: scenes and anything else that is instantiated.
//
//  {"name": "title", "active": true, "tag": "", "layer": 5,
//   "RectTransform": {"anchorMin": [0, 1], ...}, "Label": {"text": "..."}, "UISample": {"titleText": "title/text"},
//   "children": [{"name": "text", ...}, ...]}
//
// Any key other than name, active, tag, layer and children names a component; a second one of the same class is written
// "Image 2". A reference is a path from the root object ("" or "." is the root itself). A single name that is not a direct
// child of the root is searched for in the whole tree.
#pragma once
#include "runtime/content/content.h"
#include "runtime/object/object.h"

namespace rt {

// Invalid parts are logged with address and field, and skipped. Returns null only if the JSON cannot be parsed.
// SetUp has run on the result.
std::unique_ptr<Object> ReadTemplate(std::string_view json, const std::string& address);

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
