// Placeholder images for addresses without a file. The same address always gives the same image.
#pragma once
#include "placeholders/words.h"
#include "runtime/draw/sprite.h"

namespace rt {

// An address that the tables name shows its item or unit. Otherwise its words select a person, a landscape or a frame, and
// anything else is an emblem.
SpritePtr DrawPlaceholderImage(const std::string& address);

// An icon on a colored tile, or initials if no icon matches.
SpritePtr DrawEmblem(const std::string& address, const Words& words, bool round = false);
SpritePtr DrawLandscape(const std::string& address);
SpritePtr DrawStar();  // white, to be tinted

}  // namespace rt
