// The start of every generated template.
#pragma once
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace rt::models {

// An object with only a transform, outside every scene.
inline std::unique_ptr<Object> MakeTemplateRoot(std::string name) {
    auto root = std::make_unique<Object>(std::move(name));
    root->AddComponent<Transform>();
    return root;
}

}  // namespace rt::models
