// Objects described in JSON: screens, scenes, everything that is copied.
//
//  {"name": "title", "active": true, "tag": "", "layer": 5,
//   "RectTransform": {"anchorMin": [0, 1], ...}, "Label": {"text": "..."}, "UISample": {"titleText": "title/text"},
//   "children": [{"name": "text", ...}, ...]}
//
// A key that is none of name, active, tag, layer and children names a component; a second one of the same class stands as
// "Image 2". A reference is a path of names from the top of the file ("" or "." is the top itself); a single name that the
// top has no child of is looked for in the whole tree.
#pragma once
#include "runtime/content/content.h"
#include "runtime/object/object.h"

namespace rt {

// What is damaged or missing is logged with the address and the field, and left out; none only if the text cannot be read.
// The components' SetUp steps have run.
std::unique_ptr<Object> ReadTemplate(std::string_view json, const std::string& address);

// The content of such a file. The tree itself never enters a scene, its copies do: Instantiate(*load.Result()->object).
class Template : public Content {
public:
    static const ContentKind rtContent;
    explicit Template(std::unique_ptr<Object> object) : object(std::move(object)) {}
    const std::unique_ptr<Object> object;
};

// A call that a control makes as its template says: a method that the target lists in METHODS, with the control itself
// or a constant; without a constant it gets the value that the control has to tell.
struct TemplateCall {
    Ref<Object> target;
    std::string method, constant;
    FIELDS(target, method, constant)
    void operator()(Component* sender = nullptr, std::string_view value = {}) const;
    void operator()(Component& sender) const { (*this)(&sender); }
};
using TemplateCalls = std::vector<TemplateCall>;

}  // namespace rt
