/*
 * Renders a camera into textures and derives others from them on the CPU: blurred, resized or
 * filled with one color. A blurred screenshot passes through rendering, blurring and wrapping into
 * a sprite. Pixels are handled as rows of four bytes, with alpha last. Source textures are read
 * and not modified; each operation returns a new one.
 */
#include "framework/core/utils/graphic_utils.h"

#include "runtime/base/number.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"

namespace Norvane {
namespace {

constexpr int channels = 4;

// A box blur along one line. The center pixel is weighted twice, and the line's first pixel is left out of the other pixels'
// averages; both are kept so that the blur's appearance does not change.
class LineBlur {
public:
    // Blurs in place, which works because all sums are taken before the first pixel is
    // overwritten. The stride is the distance in bytes between neighbors, so the same code serves
    // rows and columns. The radius must be at least 1, or the first pixel would have a count of 0
    // to divide by.
    void Apply(std::uint8_t* line, std::size_t stride, int length, int radius) {
        sums.resize(std::size_t(length) + 1);
        // Running totals make each average cost the same for any radius. Entry 0 is never written
        // and stays 0.
        for (int i = 0; i < length; ++i) sums[std::size_t(i) + 1] = sums[std::size_t(i)] + line[std::size_t(i) * stride];
        for (int i = 0; i < length; ++i) {
            // With radius 2 and length 5, pixel 2 takes pixels 2 and 3 here and 1 and 2 below, so
            // count is 4.
            int end = std::min(i + radius, length), count = end - i;
            unsigned sum = Sum(i, end);
            if (i > 0) {
                int begin = std::max(i - radius + 1, 1);
                sum += Sum(begin, i + 1);
                count += i + 1 - begin;
            }
            // Adding half the count rounds to nearest: a sum of 10 over 4 pixels gives 12 / 4 = 3.
            line[std::size_t(i) * stride] = std::uint8_t((sum + unsigned(count) / 2) / unsigned(count));
        }
    }

private:
    unsigned Sum(int from, int to) const { return sums[std::size_t(to)] - sums[std::size_t(from)]; }
    std::vector<unsigned> sums;
};

// Clamps after rounding, so fractions outside 0 to 1 do not wrap around in the byte; 0.5 becomes
// 128.
std::uint8_t Byte(float fraction) { return std::uint8_t(std::clamp(RoundHalfAway(fraction * 255.), 0., 255.)); }

// Calls colorAt once per pixel, row by row from y = 0, which is the order of the bytes in the
// texture.
template <class F> TexturePtr Make(int width, int height, F colorAt) {
    std::vector<std::uint8_t> pixels;
    pixels.reserve(std::size_t(width) * std::size_t(height) * channels);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            Color color = colorAt(x, y);
            for (float fraction : {color.r, color.g, color.b, color.a}) pixels.push_back(Byte(fraction));
        }
    return MakeShared<Texture>(width, height, std::move(pixels));
}

}  // namespace

TexturePtr GraphicUtils::GenerateScreenShot(const Camera& camera, float scaleSample) {
    // Both sides are scaled, so 0.5 renders about a quarter of the pixels.
    return GenerateScreenShot(camera, ToInt(ScreenPixels().x * scaleSample), ToInt(ScreenPixels().y * scaleSample));
}

TexturePtr GraphicUtils::GenerateScreenShot(const Camera& camera, int width, int height) {
    auto texture = MakeShared<Texture>(width, height);
    camera.Render(*texture);
    return texture;
}

SpritePtr GraphicUtils::GenerateBlurredScreenShot(const Camera& camera, float scaleSample) {
    return GenerateSprite(GenerateBlurredTexture(*GenerateScreenShot(camera, scaleSample)));
}

TexturePtr GraphicUtils::GenerateBlurredTexture(const Texture& source, int radius, int iterations) {
    int width = source.width, height = source.height;
    std::vector<std::uint8_t> pixels(source.Pixels().begin(), source.Pixels().end());
    std::size_t row = std::size_t(width) * channels;
    LineBlur blur;
    for (int i = 0; i < iterations; ++i)
        for (std::size_t color = 0; color < 3; ++color) {
            // Rows are blurred first and columns then work on that result, which spreads each
            // pixel over a rectangle at the cost of two line passes.
            for (int y = 0; y < height; ++y) blur.Apply(&pixels[std::size_t(y) * row + color], channels, width, radius);
            for (int x = 0; x < width; ++x) blur.Apply(&pixels[std::size_t(x) * channels + color], row, height, radius);
        }
    // Alpha was left out of the blur and is now set to opaque, whatever the source had.
    for (std::size_t alpha = 3; alpha < pixels.size(); alpha += channels) pixels[alpha] = 255;
    return MakeShared<Texture>(width, height, std::move(pixels));
}

SpritePtr GraphicUtils::GenerateSprite(const TexturePtr& texture, Vector2 pivot) {
    if (!texture) return nullptr;
    auto sprite = MakeShared<Sprite>(texture);
    sprite->pivot = pivot;
    return sprite;
}

TexturePtr GraphicUtils::CreateSolidColorTexture(Color colour, int width, int height) {
    return Make(width, height, [&](int, int) { return colour; });
}

TexturePtr GraphicUtils::GenerateNewSize(const Texture& source, int width, int height) {
    return Make(width, height, [&](int x, int y) {
        // Maps the target pixel back into the source. Enlarging from width 2 to 4, x = 1 gives u =
        // 0.5, an even mix of columns 0 and 1.
        float u = float(x) * float(source.width) / float(width), v = float(y) * float(source.height) / float(height);
        int left = int(u), low = int(v);
        auto across = [&](int row) { return Lerp(source.Pixel(left, row), source.Pixel(left + 1, row), u - float(left)); };
        return Lerp(across(low), across(low + 1), v - float(low));
    });
}

void GraphicUtils::SetAllSpriteSortingOrder(SpriteRenderer* spriteRenderer, int sortingOrder) {
    // Also ends the recursion: a child without a renderer is skipped together with everything
    // below it.
    if (!spriteRenderer) return;
    spriteRenderer->sortingOrder = sortingOrder;
    for (auto& child : spriteRenderer->GetObject().Children())
        SetAllSpriteSortingOrder(child->Get<SpriteRenderer>(), sortingOrder);
}

}  // namespace Norvane
