#include "placeholders/models/rendered_sprite.h"

#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"

namespace rt::models {

RenderedSprite::RenderedSprite(Vector2 nativeSize, float pixelsPerUnit, bool animated)
    : pixelsPerUnit(pixelsPerUnit), animated(animated) {
    size = nativeSize;
}

StageView RenderedSprite::StudioView(Vector3 from, Vector3 to, float fieldOfView) {
    StageView view{.camera = LookingAt(from, to), .fieldOfView = fieldOfView};
    view.quads.camera = view.camera;
    return view;
}

static std::vector<std::uint8_t> CopyOf(std::span<const std::uint8_t> pixels) { return {pixels.begin(), pixels.end()}; }

void RenderedSprite::Paint(Painter& painter, Rect to, Color tint) const {
    constexpr float smallestAnimated = 480;
    constexpr double framesPerSecond = 30;
    Vector2 shown = size * std::min(to.width / size.x, to.height / size.y), corner = to.Center() - shown / 2;
    bool moves = animated && shown.y >= smallestAnimated;
    auto& target = moves ? live : still;
    double time = moves ? std::floor(Clock::Real() * framesPerSecond) / framesPerSecond : 0;
    bool stale = !target || (moves && time != liveTime);
    if (!target) target = MakeShared<Texture>(int(size.x * pixelsPerUnit), int(size.y * pixelsPerUnit));
    if (stale) {
        Render(float(time), *target);
        // Images that never change are shown smaller without aliasing.
        if (!moves) target = MakeShared<Texture>(target->width, target->height, CopyOf(target->Pixels()));
    }
    if (moves) {
        liveTime = time;
        RequestRedraw();
    }
    painter.Image(target, {corner.x, corner.y, shown.x, shown.y}, {0, 0, 1, 1}, tint);
}

}  // namespace rt::models
