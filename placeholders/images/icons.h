// Line icons on a 24-unit grid, looked up by keyword.
#pragma once
#include "placeholders/words.h"
#include "runtime/draw/sprite.h"

namespace rt {

struct Icon;

const Icon* FindIcon(const Words& words);  // the last word with an icon wins; null if there is no match
void PaintIcon(Painter& painter, const Icon& icon, Rect to, float thickness, Color color);
SpritePtr IconSprite(const Icon& icon);  // white, to be tinted by the image

}  // namespace rt
