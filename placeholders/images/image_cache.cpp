#include "placeholders/images/image_cache.h"

#include "runtime/base/static_reset.h"

#include <deque>

namespace rt {
namespace {

struct CachedImage {
    std::string name;
    TexturePtr image;
    std::size_t Size() const { return std::size_t(image->width) * std::size_t(image->height) * 4; }
};
std::deque<CachedImage> cachedImages;  // the least recently used first
std::size_t cachedBytes = 0;

const StaticReset resetCachedImages(Lifetime::Session, [] {
    cachedImages.clear();
    cachedBytes = 0;
});

}  // namespace

TexturePtr FindCachedImage(const std::string& name) {
    auto found = std::ranges::find(cachedImages, name, &CachedImage::name);
    if (found == cachedImages.end()) return nullptr;
    std::rotate(found, found + 1, cachedImages.end());
    return cachedImages.back().image;
}

void CacheImage(const std::string& name, const TexturePtr& image) {
    constexpr std::size_t maxBytes = 64 << 20;
    cachedImages.push_back({name, image});
    cachedBytes += cachedImages.back().Size();
    for (; cachedBytes > maxBytes; cachedImages.pop_front()) cachedBytes -= cachedImages.front().Size();
}

}  // namespace rt
