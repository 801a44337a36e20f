/*
 * Keeps the entries in order of use, so that Add can drop the oldest from the front when the total
 * exceeds maxBytes.
 */
#include "placeholders/images/image_cache.h"

namespace rt {

TexturePtr ImageCache::Find(const std::string& name) {
    auto found = std::ranges::find(entries, name, &Entry::name);
    if (found == entries.end()) return nullptr;
    std::rotate(found, found + 1, entries.end());
    return entries.back().image;
}

void ImageCache::Add(const std::string& name, const TexturePtr& image) {
    entries.push_back({name, image});
    bytes += entries.back().Size();
    // An image larger than maxBytes pushes out everything, itself included.
    for (; bytes > maxBytes; entries.pop_front()) bytes -= entries.front().Size();
}

void ImageCache::Clear() {
    entries.clear();
    bytes = 0;
}

}  // namespace rt
