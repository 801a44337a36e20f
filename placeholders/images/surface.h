// Backgrounds of panels and controls as sprites. Templates refer to them by address:
// "surface_panel", "surface_main" and so on, after the names in the theme.
#pragma once
#include "placeholders/images/style.h"
#include "runtime/draw/sprite.h"

namespace rt {

SpritePtr DrawSurface(const style::Surface& surface);

}  // namespace rt
