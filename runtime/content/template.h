// A loaded object tree that is instantiated by copying, and the handler calls that a layout attaches to its controls.
#pragma once
#include "runtime/content/content.h"
#include "runtime/object/object.h"
#include "runtime/object/template_call.h"

namespace rt {

// A loaded template. Only copies of its tree enter a scene: Instantiate(*load.Result()->object).
class Template : public Content {
public:
    static const ContentKind rtContent;
    explicit Template(std::unique_ptr<Object> object) : object(std::move(object)) {}
    const std::unique_ptr<Object> object;
};

}  // namespace rt
