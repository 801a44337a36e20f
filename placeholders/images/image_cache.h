// The latest images that placeholders have rendered. They outlive their sprites, so a screen has them at once when it opens again
// in another scene.
#pragma once
#include <string>
#include "runtime/draw/texture.h"

namespace rt {

TexturePtr FindCachedImage(const std::string& name);  // null if absent
void CacheImage(const std::string& name, const TexturePtr& image);

}  // namespace rt
