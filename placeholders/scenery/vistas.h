// Stills of a small settlement in a landscape, for banners, chapter images and album scenes.
#pragma once
#include <string>

#include "runtime/draw/sprite.h"

namespace rt::models {

// The address selects the biome (see BiomeOf) and, by a word such as "temple" or else at random, the buildings. The sprite
// covers any rectangle, and is cropped to it.
SpritePtr MakeVista(const std::string& address);

}  // namespace rt::models
