#include "runtime/draw/texture.h"

#include "runtime/draw/gl.h"
#include "runtime/object/scene.h"

#include <atomic>

namespace rt {
namespace {

std::atomic<std::uint64_t> lastNumber = 0;

}  // namespace

Texture::Texture(int w, int h, std::vector<std::uint8_t> p) : width(w), height(h), number(++lastNumber), pixels(std::move(p)) {
    pixels.resize(std::size_t(w) * std::size_t(h) * 4);
}

Texture::~Texture() { gl::FreeTexture(card, context); }

std::span<const std::uint8_t> Texture::Pixels() const {
    if (pixelsAreOld && gl::Ready() && context == gl::Context()) {
        gl::Read(card, {0, 0, width, height}, pixels.data());
        for (std::size_t i = 0; i < pixels.size(); i += 4)
            if (int alpha = pixels[i + 3]; alpha > 0 && alpha < 255)
                for (std::size_t k = i; k < i + 3; ++k)
                    pixels[k] = std::uint8_t(std::min(255, (pixels[k] * 255 + alpha / 2) / alpha));
    }
    pixelsAreOld = false;
    return pixels;
}

Color Texture::Pixel(int x, int y) const {
    auto all = Pixels();
    if (all.empty()) return {};
    auto* p = &all[std::size_t(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)) * 4];
    return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, float(p[3]) / 255};
}

std::span<std::uint8_t> Texture::Change() {
    Pixels();
    changes = cardIsOld = true;
    ++World::changes;
    return pixels;
}

std::vector<std::uint8_t> Texture::CutOut(Part part) const {
    int step = 1 << part.halvings, width = std::max(part.width / step, 1), height = std::max(part.height / step, 1);
    std::vector<std::uint8_t> cut(std::size_t(width * height) * 4);
    auto* to = cut.data();
    if (!part.halvings) {  // a film does this in every frame, and has no transparent pixels
        for (int y = 0; y < height; ++y) {
            std::copy_n(&pixels[std::size_t((part.y + y) * this->width + part.x) * 4], std::size_t(width) * 4, to);
            for (int x = 0; x < width; ++x, to += 4)
                if (int alpha = to[3]; alpha < 255)
                    for (int k = 0; k < 3; ++k) to[k] = std::uint8_t((to[k] * alpha + 127) / 255);
        }
        return cut;
    }
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x, to += 4) {
            unsigned sum[4] = {}, count = 0;
            for (int v = y * step; v < std::min((y + 1) * step, part.height); ++v)
                for (int u = x * step; u < std::min((x + 1) * step, part.width); ++u, ++count) {
                    auto* from = &pixels[std::size_t((part.y + v) * this->width + part.x + u) * 4];
                    for (int k = 0; k < 3; ++k) sum[k] += from[k] * from[3];
                    sum[3] += from[3] * 255u;
                }
            for (int k = 0; k < 4; ++k) to[k] = std::uint8_t((sum[k] + count * 127) / (count * 255));
        }
    return cut;
}

void Texture::MakeCard() const {
    gl::FreeTexture(card, context);
    // Pictures that change are seldom drawn much smaller than they are.
    card = gl::MakeTexture(width, height, 1, !changes);
    context = gl::Context();
    cardIsOld = true;
}

unsigned Texture::OnCard() const {
    if (!card || context != gl::Context()) MakeCard();
    if (!std::exchange(cardIsOld, false)) return card;
    gl::Write(card, {0, 0, width, height}, CutOut({0, 0, width, height}).data());
    if (!changes) gl::MakeSmaller(card);
    return card;
}

unsigned Texture::DrawInto() {
    if (!std::exchange(changes, true) || !card || context != gl::Context()) MakeCard();
    cardIsOld = false;
    pixelsAreOld = true;
    return card;
}

}  // namespace rt
