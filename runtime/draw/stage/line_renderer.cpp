/*
 * Turns lines, trails and sprites into quads when AddQuads is called with a view's list. A trail
 * only maintains the points of the line it derives from and lets LineRenderer draw them; a sprite
 * adds a single quad, after converting one without a texture to pixels.
 */
#include "runtime/draw/stage/line_renderer.h"

#include "runtime/base/type.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(LineRenderer)
REGISTER(TrailRenderer)
REGISTER(SpriteRenderer)

void LineRenderer::AddQuads(EffectQuads& quads) {
    if (points.size() < 2) return;
    Color tint = material ? material->GetColor("_Color") : Color();
    AffineTransform space = worldSpace ? AffineTransform() : GetTransform().World();
    // A loop has one more segment, from the last point back to the first: 4 points give 3 open or
    // 4 looped. Two points are the minimum, so this is at least 1 and can divide below.
    std::size_t segments = points.size() - !loop;
    // A quad has one width and one color, so a short gradient is subdivided.
    std::size_t steps = startWidth == endWidth && startColor == endColor ? 1 : std::max<std::size_t>(12 / segments, 1);
    for (std::size_t i = 0; i < segments; ++i) {
        Vector3 from = space.Point(points[i]), to = space.Point(points[(i + 1) % points.size()]);
        auto at = [&](std::size_t step) { return Lerp(from, to, float(step) / float(steps)); };
        for (std::size_t step = 0; step < steps; ++step) {
            // Samples the gradient at the middle of the piece: with one segment of 12 steps, the
            // first t is 0.5 / 12, about 0.04.
            float t = (float(i * steps + step) + 0.5f) / float(segments * steps);
            quads.AddStreak(at(step), at(step + 1), Lerp(startWidth, endWidth, t) / 2, Lerp(startColor, endColor, t) * tint,
                            EffectShape::Line, 0.85f);
        }
    }
}

void TrailRenderer::Clear() {
    points.clear();
    recordedAt.clear();
}

void TrailRenderer::OnDisable() {
    LineRenderer::OnDisable();
    Clear();
}

void TrailRenderer::AddQuads(EffectQuads& quads) {
    double now = Clock::Game();
    while (!recordedAt.empty() && now - recordedAt.back() > time) recordedAt.pop_back();
    // Both lists are newest first, so cutting the tail drops the expired points.
    points.resize(recordedAt.size());
    if (Vector3 here = GetTransform().Position(); points.empty() || Distance(points[0], here) > 0.02f) {
        points.insert(points.begin(), here);
        recordedAt.insert(recordedAt.begin(), now);
    }
    LineRenderer::AddQuads(quads);
}

void SpriteRenderer::AddQuads(EffectQuads& quads) {
    if (!sprite) return;
    // Pixels are copied again only when a different textureless sprite is set.
    if (!sprite->texture && std::exchange(rasterized, sprite) != sprite) pixels = CopyPixels(*sprite);
    auto& world = GetTransform().World();
    Vector2 half = sprite->size / pixelsPerUnit / 2;
    Vector3 right = (billboard ? quads.camera.right * world.right.Length() : world.right) * half.x;
    Vector3 up = (billboard ? quads.camera.up * world.up.Length() : world.up) * half.y;
    // Pivot 0.5 centers the quad on the object; pivot.y 0 moves it up by half its height.
    quads.air.push_back({.center = world.origin + right * (1 - 2 * sprite->pivot.x) + up * (1 - 2 * sprite->pivot.y),
                         .right = right,
                         .up = up,
                         .color = color,
                         .cover = 1,
                         .texture = sprite->texture ? sprite->texture.get() : pixels.get(),
                         .area = sprite->area,
                         .order = sortingOrder});
}

}  // namespace rt
