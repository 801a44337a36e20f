#include "runtime/draw/incremental_image.h"

#include "runtime/draw/gl.h"
#include "runtime/draw/stage/stage_renderer.h"
#include "runtime/draw/texture.h"

#include <bit>

namespace rt {

bool IncrementalImage::Render(const Painter& painter, Vector2 size, Color background, std::uint64_t backdrop) {
    int width = int(size.x), height = int(size.y);
    if (!image || image->width != width || image->height != height) image = MakeShared<Texture>(width, height);
    auto base = std::bit_cast<std::array<std::uint64_t, 2>>(background);
    damage.Begin(width, height, std::uint64_t(gl::Context()), {base[0], base[1], backdrop});
    painter.Describe(damage);
    auto parts = damage.FindParts();
    for (auto& part : parts) {
        if (backdrop) stage::CopyBackdrop({image->DrawInto(), width, height}, part);
        painter.DrawOver(backdrop ? std::nullopt : std::optional(background), image.get(), &part);
    }
    return !parts.empty();
}

}  // namespace rt
