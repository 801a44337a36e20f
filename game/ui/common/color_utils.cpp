/*
 * Converts colors between RGB, HSV and hex text, compares them, and paints the gradients of a
 * color picker. The functions keep no state; only ShowHue changes anything, namely the materials
 * of its two tracks.
 */
#include "game/ui/common/color_utils.h"

#include "runtime/base/number.h"

namespace game {

Color ColorFromHsv(float hue, float saturation, float value) {
    auto channel = [=](float offset) {
        // For hue 1/3 at full saturation and value, k is 1, 5 and 3 for red, green and blue, which
        // gives 0, 1, 0: pure green.
        float k = std::fmod(offset + hue * 6, 6.f);
        return value - value * saturation * std::clamp(std::min(k, 4 - k), 0.f, 1.f);
    };
    return {channel(5), channel(3), channel(1)};
}

std::array<float, 3> ColorToHsv(Color c) {
    float high = std::max({c.r, c.g, c.b}), range = high - std::min({c.r, c.g, c.b});
    // Greys have no hue and take 0. Leaving here also avoids dividing by zero, for black as well.
    if (range == 0) return {0, 0, high};
    float sector = high == c.r ? (c.g - c.b) / range : high == c.g ? 2 + (c.b - c.r) / range : 4 + (c.r - c.g) / range;
    // The sector is negative between magenta and red: -0.5 becomes 5.5, a hue of about 0.917.
    return {std::fmod(sector + 6, 6.f) / 6, range / high, high};
}

std::string ColorToHex(Color color) {
    std::string code;
    for (float channel : {color.r, color.g, color.b}) {
        // 0.5 * 255 = 127.5 rounds to the even 128, written as 80.
        int byte = ToInt(RoundHalfEven(std::clamp(channel, 0.f, 1.f) * 255));
        code += {"0123456789ABCDEF"[byte / 16], "0123456789ABCDEF"[byte % 16]};
    }
    return code;
}

std::optional<Color> ParseHtmlColor(std::string_view text) {
    std::string full(text);
    if (text.starts_with('#') && (text.size() == 4 || text.size() == 5)) {
        full = "#";
        // Doubles each digit, so "#F80" becomes "#FF8800".
        for (char digit : text.substr(1)) full.append(2, digit);
    }
    Color color;
    return Color::Read(full, color) ? std::optional(color) : std::nullopt;
}

bool IsSameColor(Color a, Color b) {
    float red = a.r - b.r, green = a.g - b.g, blue = a.b - b.b, alpha = a.a - b.a;
    // The squared limit allows a distance of 0.00001, far below one 8-bit step of about 0.004.
    return red * red + green * green + blue * blue + alpha * alpha < 1e-10f;
}

void ShowHue(const Image& saturationTrack, const Image& valueTrack, float hue) {
    auto setEnds = [](const Image& track, Color left, Color right) {
        track.GetMaterial()->SetColor("_LeftColor", left);
        track.GetMaterial()->SetColor("_RightColor", right);
    };
    setEnds(saturationTrack, ColorFromHsv(hue, 0, 1), ColorFromHsv(hue, 1, 1));
    setEnds(valueTrack, ColorFromHsv(hue, 1, 0), ColorFromHsv(hue, 1, 1));
}

}  // namespace game
