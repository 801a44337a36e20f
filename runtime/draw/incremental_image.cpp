/*
 * Compares the quads of a batch with those of the previous call and redraws only the damaged parts
 * of the window's image. The lowest quads that stay the same are cached in a second texture, from
 * which each part is restored before the quads above are drawn. Nothing is cached while the
 * backdrop moves, and the backdrop itself then takes the cache's place.
 */
#include "runtime/draw/incremental_image.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/texture.h"

#include <bit>

namespace rt {

bool IncrementalImage::Render(Painter& painter, Vector2 size, Color background, const stage::Backdrop& backdrop) {
    Prepare(size);
    std::swap(looks, previous);
    looks.clear();
    painter.Describe(looks);
    auto color = std::bit_cast<std::array<std::uint64_t, 2>>(background);
    auto base = MixHash(MixHash(color[0], color[1]), backdrop.key);
    damage.Begin(width, height, base);
    bool isMoving = AddMotion(backdrop);
    for (auto& look : looks) damage.Add(look);
    FindUnchanged();  // also if nothing needs to be rendered, because a cached quad may change below others
    auto parts = damage.FindParts();
    if (parts.empty()) return false;

    auto count = isMoving ? 0 : CountResting();
    if (isMoving) base = 0;
    // The exchange comes first so that the count is stored even when the backdrop moves and the
    // cache is not redrawn.
    if ((std::exchange(restingCount, count) != count || restingBase != base) && !isMoving) {
        PixelBox whole{0, 0, width, height};
        if (backdrop.texture) gl::Copy(backdrop.texture, resting, width, height, whole);
        painter.DrawRange(0, count, looks, backdrop.texture ? std::nullopt : std::optional(background), resting, whole);
    }
    // Is 0 after a moving image, so that the cache is drawn anew once the backdrop rests.
    restingBase = base;
    for (auto& part : parts) {
        gl::Copy(isMoving ? backdrop.texture : resting, image, width, height, part);
        painter.DrawRange(count, looks.size(), looks, {}, image, part);
    }
    return true;
}

// Returns whether anything moves below the quads.
bool IncrementalImage::AddMotion(const stage::Backdrop& backdrop) {
    constexpr int columns = stage::Grid::columns, rows = stage::Grid::rows;
    if (!backdrop.texture) return false;
    // Without a key there is no telling whether the backdrop is the same, so all of it counts as
    // moving.
    if (!backdrop.key) damage.AddMoving({0, 0, width, height});
    bool isMoving = !backdrop.key;
    for (int i = 0; i < columns * rows; ++i) {
        if (!backdrop.moving.cells[std::size_t(i)]) continue;
        int x = i % columns, y = i / columns;
        // The division rounds down, so one more pixel is added to leave no gap at the far edges.
        damage.AddMoving({x * width / columns, y * height / rows, (x + 1) * width / columns + 1, (y + 1) * height / rows + 1});
        isMoving = true;
    }
    return isMoving;
}

void IncrementalImage::FindUnchanged() {
    auto changed = std::ranges::mismatch(looks, previous, {}, &QuadLook::hash, &QuadLook::hash).in1;
    leastUnchanged = std::min(leastUnchanged, std::size_t(changed - looks.begin()));
}

// How many of the lowest quads should be cached. It falls at once, and rises after a while.
std::size_t IncrementalImage::CountResting() {
    constexpr int imagesToRest = 30;
    // If 8 quads are cached and the fifth changes, the count falls to 4 at once. Only every 30th
    // counted image can raise it, to the lowest number seen since the last such image.
    if (++images < imagesToRest) return std::min(restingCount, leastUnchanged);
    images = 0;
    return std::exchange(leastUnchanged, looks.size());
}

void IncrementalImage::Prepare(Vector2 size) {
    // Textures belong to a context, so a new one needs new textures even at the same size. Free
    // must run before the old context is overwritten.
    if (width == int(size.x) && height == int(size.y) && context == gl::Context()) return;
    Free();
    width = int(size.x);
    height = int(size.y);
    context = gl::Context();
    image = gl::MakeWindowImage(width, height);
    resting = gl::MakeWindowImage(width, height);
    restingBase = 0;
    damage = {};
}

void IncrementalImage::Free() {
    gl::FreeTexture(image, context);
    gl::FreeTexture(resting, context);
}

void IncrementalImage::CopyTo(Texture* target) const {
    gl::Copy(image, target ? target->DrawInto() : 0, width, height, {0, 0, width, height});
}

}  // namespace rt
