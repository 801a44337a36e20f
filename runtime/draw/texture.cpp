/*
 * Keeps an image in memory and its GL texture in step, copying when one side is asked for and is
 * out of date. Change sets needsUpload, which GlTexture answers with an upload; DrawInto sets
 * needsReadBack, which Pixels answers by fetching the rendered image. Memory holds plain colors
 * and the GPU premultiplied ones, so both directions convert. Once Change or DrawInto has set
 * `changes`, the texture is created without mipmaps.
 */
#include "runtime/draw/texture.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/mipmaps.h"
#include "runtime/object/scene.h"

#include <atomic>

namespace rt {
namespace {

std::atomic<std::uint64_t> lastNumber = 0;

}  // namespace

Texture::Texture(int w, int h, std::vector<std::uint8_t> p) : width(w), height(h), number(++lastNumber), pixels(std::move(p)) {}

Texture::~Texture() { gl::FreeTexture(handle, context); }

std::span<const std::uint8_t> Texture::Pixels() const {
    pixels.resize(std::size_t(width) * std::size_t(height) * 4);  // not before: most render targets are never read
    if (needsReadBack && gl::Ready() && context == gl::Context()) {
        gl::Read(handle, {0, 0, width, height}, pixels.data());
        // Undoes the premultiplication with rounding: 64 at alpha 128 becomes (64 * 255 + 64) /
        // 128 = 128. Alpha 0 would divide by zero, and 255 needs no change.
        for (std::size_t i = 0; i < pixels.size(); i += 4)
            if (int alpha = pixels[i + 3]; alpha > 0 && alpha < 255)
                for (std::size_t k = i; k < i + 3; ++k)
                    pixels[k] = std::uint8_t(std::min(255, (pixels[k] * 255 + alpha / 2) / alpha));
    }
    needsReadBack = false;
    return pixels;
}

Color Texture::Pixel(int x, int y) const {
    auto all = Pixels();
    if (all.empty()) return {};
    auto* p = &all[std::size_t(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)) * 4];
    return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, float(p[3]) / 255};
}

std::span<std::uint8_t> Texture::Change() {
    // Fetches a rendered image first, since the caller may overwrite just a part of it.
    Pixels();
    if (!std::exchange(changes, true)) gl::FreeTexture(std::exchange(handle, 0), context);  // drop the mipmaps
    needsUpload = true;
    ++World::changes;
    return pixels;
}

namespace {

bool IsOpaque(std::span<const std::uint8_t> pixels) {
    for (std::size_t i = 3; i < pixels.size(); i += 4)
        if (pixels[i] < 255) return false;
    return true;
}

}  // namespace

std::vector<std::uint8_t> Texture::CopyRegion(Part part) const {
    auto all = Pixels();
    std::vector<std::uint8_t> cut(std::size_t(part.width * part.height) * 4);
    auto* to = cut.data();
    for (int y = 0; y < part.height; ++y) {
        std::copy_n(&all[std::size_t((part.y + y) * width + part.x) * 4], std::size_t(part.width) * 4, to);
        for (int x = 0; x < part.width; ++x, to += 4)
            if (int alpha = to[3]; alpha < 255)
                for (int k = 0; k < 3; ++k) to[k] = std::uint8_t((to[k] * alpha + 127) / 255);
    }
    // Halving after the premultiplication keeps the color of transparent pixels from bleeding into
    // their neighbors.
    for (int i = 0; i < part.mipLevel; ++i) cut = Halve(cut, part.width, part.height);
    return cut;
}

void Texture::CreateGlTexture() const {
    gl::FreeTexture(handle, context);
    // Dynamic textures are rarely minified, so they get no mipmaps.
    handle = gl::MakeTexture(width, height, 1, !changes);
    context = gl::Context();
    needsUpload = true;
    needsReadBack = false;
}

unsigned Texture::GlTexture() const {
    // Must come before the test of needsUpload, because a new GL texture sets it again.
    if (!handle || context != gl::Context()) CreateGlTexture();
    if (!std::exchange(needsUpload, false)) return handle;
    auto all = Pixels();
    // Declared out here because `all` may point into it until the upload is done.
    std::vector<std::uint8_t> premultiplied;
    bool isOpaque = IsOpaque(all);
    if (!isOpaque) {  // videos and backgrounds need no copy
        premultiplied = CopyRegion({0, 0, width, height});
        all = premultiplied;
    }
    if (changes) gl::Write(handle, {0, 0, width, height}, all.data());
    else WriteMipmapped(handle, {0, 0, width, height}, all);
    if (isOpaque) gl::SetOpaque(handle);
    return handle;
}

unsigned Texture::DrawInto() {
    // The exchange runs first, so `changes` is set in every case. The first call thereby replaces
    // a mipmapped texture.
    if (!std::exchange(changes, true) || !handle || context != gl::Context()) CreateGlTexture();
    // Otherwise the next GlTexture would overwrite the rendered image with the pixels in memory.
    needsUpload = false;
    needsReadBack = true;
    return handle;
}

}  // namespace rt
