// What has an address: pictures, sounds, fonts, templates, records. It lives as long as somebody holds it.
#pragma once
#include <memory>
#include <string>

namespace rt {

class Content {
public:
    virtual ~Content() = default;
    std::string name;  // equals its address
};

// One kind of content. Its class has a static member of this type, called rtContent.
struct ContentKind {
    const char* name;  // as log lines call it: "picture"
    // What lies at the address: the file's content, else its stand-in. None only if no stand-in can be made.
    std::shared_ptr<Content> (*get)(const std::string& address);
    // Puts it into a field of a template, a std::shared_ptr of the class.
    void (*give)(void* field, const std::shared_ptr<Content>& content);
};
template <class T> constexpr ContentKind KindOf(const char* name, std::shared_ptr<Content> (*get)(const std::string&)) {
    return {name, get, [](void* field, const std::shared_ptr<Content>& content) {
                *static_cast<std::shared_ptr<T>*>(field) = std::dynamic_pointer_cast<T>(content);
            }};
}

}  // namespace rt
