// Color conversions for emblems and their color pickers.
#pragma once
#include <array>
#include <optional>
#include <string>

#include "game/common.h"
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace game {

// Hue, saturation and value are all from 0 to 1. Alpha is dropped.
Color ColorFromHsv(float hue, float saturation, float value);
std::array<float, 3> ColorToHsv(Color color);

std::string ColorToHex(Color color);  // "FF8000"
// Takes what Color::Read does, and the short forms "#RGB" and "#RGBA".
std::optional<Color> ParseHtmlColor(std::string_view text);
// Tolerates the rounding errors of a conversion to HSV and back.
bool IsSameColor(Color a, Color b);

// Colors the tracks of a color picker's saturation and value bars for the hue. Each track needs a material of its own.
void ShowHue(const Image& saturationTrack, const Image& valueTrack, float hue);

}  // namespace game
