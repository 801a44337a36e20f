// What has an address: pictures, sounds, fonts, templates, records. It lives as long as somebody holds it.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/shared.h"

namespace rt {

struct Type;

class Content {
public:
    virtual ~Content() = default;
    std::string name;  // equals its address
};

// A real file on its way to become content.
struct ContentFile {
    std::string address, path;
    std::string Read() const;      // all its bytes
    std::string Settings() const;  // JSON that lies beside it: "head.png.json" for "head.png"; empty if there is none
};

struct ContentKind;
struct ContentNeed {
    const ContentKind* kind;
    std::string address;
};

// One kind of content. Its class has a static member of this type, called rtContent.
struct ContentKind {
    const char* name;     // as log lines call it: "picture"
    const char* endings;  // of its files: ".png .jpg"
    // Throws the reason if the file is damaged, or logs it and answers none. May run on any thread, unless "needs" is there.
    Shared<Content> (*read)(const ContentFile& file);
    // For what is made of other content: lists it, on any thread, so that it can be read ahead.
    void (*needs)(std::string_view text, std::vector<ContentNeed>& to);
    // Puts it into a field of a template, a Shared of the class.
    void (*give)(void* field, const Shared<Content>& content);
};
template <class T> constexpr ContentKind KindOf(const char* name, const char* endings,
                                                Shared<Content> (*read)(const ContentFile&),
                                                decltype(ContentKind::needs) needs = nullptr) {
    return {name, endings, read, needs, [](void* field, const Shared<Content>& content) {
                *static_cast<Shared<T>*>(field) = DynamicCast<T>(content);
            }};
}

// What lies at the address, inside the call: from memory, from its file, else a stand-in; none if nobody can make one.
// For what other content is made of. Screens and scenes use Load, which does not hold up a frame.
Shared<Content> GetContent(const ContentKind& kind, const std::string& address, const Type* wanted = nullptr);
template <class T> Shared<T> GetContent(const std::string& address) {
    return DynamicCast<T>(GetContent(T::rtContent, address));
}

// Whether a real file lies there, of whatever kind.
bool ContentExists(const std::string& address);
// What comes with the program, such as "DefaultRes/Engine": none without a real file.
template <class T> Shared<T> GetBuiltIn(const std::string& address) {
    return ContentExists(address) ? GetContent<T>(address) : nullptr;
}

// Makes what has no file, or only a damaged one. Of a template the class may be known that its user wants to find on it.
// Answering none passes the address on.
using PlaceholderGenerator = Shared<Content> (*)(const std::string& address, const Type* wanted);
// For addresses such as "*_camera", where a star stands for any text. The longest pattern that fits is asked first, of equal
// ones the last that was added. They stay until the program ends.
bool AddPlaceholders(const ContentKind& kind, const char* pattern, PlaceholderGenerator make);

// The folder with all content; "content" unless another one is set.
void SetContentFolder(std::string folder);
// For tests of failure: a load of this address fails.
void DeclareBroken(const std::string& address);
// Forgets what nobody holds any more, and frees the rest of its memory.
void DropUnusedContent();
void ClearContent();

}  // namespace rt
