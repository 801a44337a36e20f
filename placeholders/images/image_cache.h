// The latest images that placeholders have rendered. They outlive their sprites, so a screen has them at once when it opens again
// in another scene.
#pragma once
#include <deque>
#include <string>
#include "runtime/base/static_reset.h"
#include "runtime/draw/texture.h"

namespace rt {

// Needs static storage duration.
class ImageCache {
public:
    explicit ImageCache(std::size_t maxBytes) : maxBytes(maxBytes) {}
    TexturePtr Find(const std::string& name);  // null if absent
    void Add(const std::string& name, const TexturePtr& image);

private:
    struct Entry {
        std::string name;
        TexturePtr image;
        std::size_t Size() const { return std::size_t(image->width) * std::size_t(image->height) * 4; }
    };
    void Clear();

    const std::size_t maxBytes;
    std::size_t bytes = 0;
    std::deque<Entry> entries;  // the least recently used first
    const StaticReset reset{Lifetime::Session, [this] { Clear(); }};
};

inline ImageCache stillImages(64 << 20);

}  // namespace rt
