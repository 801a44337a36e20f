// Pictures for addresses that have no file, drawn from the address alone: the same address always looks the same.
#pragma once
#include "runtime/draw/sprite.h"
#include "placeholders/words.h"

namespace rt {

// The words of the address choose what it shows: a person, a landscape, a frame, else an emblem.
SpritePtr DrawPicture(const std::string& address);

// An icon on a coloured tile; initials where no icon fits.
SpritePtr DrawEmblem(const std::string& address, const Words& words, bool round = false);
SpritePtr DrawBust(const std::string& address);    // head and shoulders of a hero, filling its frame
SpritePtr DrawFigure(const std::string& address);  // a hero who stands there with a sword
SpritePtr DrawLandscape(const std::string& address);
SpritePtr DrawStar();                              // white, for the image to colour

}  // namespace rt
