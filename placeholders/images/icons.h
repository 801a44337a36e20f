// Line drawings on a square of 24 units, one of which fits most names.
#pragma once
#include "runtime/draw/sprite.h"
#include "placeholders/words.h"

namespace rt {

struct Icon;

const Icon* FindIcon(const Words& words);  // the last word that has one decides; none if no word has
void PaintIcon(Painter& painter, const Icon& icon, Rect to, float thickness, Color color);
SpritePtr IconSprite(const Icon& icon);  // white: the image that shows it gives the colour

}  // namespace rt
