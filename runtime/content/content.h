// Addressable content: images, sounds, fonts, templates and records. An asset stays in memory while it is referenced.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/shared.h"
#include "runtime/forward.h"

namespace rt {

class Content {
public:
    virtual ~Content() = default;
    std::string name;  // equals its address
};

// A file that is about to be parsed into content.
struct ContentFile {
    std::string address, path, settingsPath;
    std::string Read() const;      // all its bytes
    std::string Settings() const;  // the sidecar JSON, "head.png.json" for "head.png"; empty if absent
};

struct ContentDependency {
    const ContentKind* kind;
    std::string address;
};

// One kind of content. Its class has a static member of this type, called rtContent.
struct ContentKind {
    const char* name;        // for log lines: "sprite"
    const char* extensions;  // file extensions: ".png .jpg"
    // On a damaged file it throws, or logs and returns null. May run on any thread unless `needs` is set.
    Shared<Content> (*read)(const ContentFile& file);
    // Lists the content that this content depends on, for prefetching. May run on any thread.
    void (*dependencies)(std::string_view text, std::vector<ContentDependency>& to);
    // Assigns the content to a field of type Shared<T>.
    void (*assign)(void* field, const Shared<Content>& content);
};
template <class T> constexpr ContentKind KindOf(const char* name, const char* extensions,
                                                Shared<Content> (*read)(const ContentFile&),
                                                decltype(ContentKind::dependencies) dependencies = nullptr) {
    return {name, extensions, read, dependencies,
            [](void* field, const Shared<Content>& content) { *static_cast<Shared<T>*>(field) = DynamicCast<T>(content); }};
}

// Loads synchronously: from memory, from the file, or as a placeholder. Returns null if no generator matches.
// Meant for dependencies of other content. Screens and scenes use Load, which does not block the frame.
Shared<Content> GetContent(const ContentKind& kind, const std::string& address, const Type* wanted = nullptr);
template <class T> Shared<T> GetContent(const std::string& address) { return DynamicCast<T>(GetContent(T::rtContent, address)); }

// Whether a file of any kind has this address, or "labels.json" gives it the label "generated".
bool ContentExists(const std::string& address);
// For content that ships with the program, such as "DefaultRes/Engine". Returns null instead of a placeholder.
template <class T> Shared<T> GetBuiltIn(const std::string& address) {
    return ContentExists(address) ? GetContent<T>(address) : nullptr;
}

// Generates content whose file is missing or damaged. For a template, `wanted` may be the component the caller expects.
// Returning null passes the address to the next generator.
using PlaceholderGenerator = Shared<Content> (*)(const std::string& address, const Type* wanted);
// Registers a generator for a glob pattern such as "*_camera". The longest matching pattern is tried first; among equal
// lengths, the one added last. Generators stay registered until exit.
bool AddPlaceholders(const ContentKind& kind, const char* pattern, PlaceholderGenerator make);

// Sets the content root; the default is "content".
void SetContentFolder(std::string folder);
// For tests: makes loads of this address fail.
void DeclareBroken(const std::string& address);
// Removes the cache entries of content that is no longer referenced.
void DropUnusedContent();
void ClearContent();

}  // namespace rt
