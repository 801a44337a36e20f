// The grounds of panels and controls as pictures, so that any image can show them. Templates name them by address:
// "surface_panel", "surface_main" and so on, after the names in the theme.
#pragma once
#include "runtime/draw/sprite.h"
#include "placeholders/style.h"

namespace rt {

SpritePtr DrawSurface(const style::Surface& surface);

}  // namespace rt
