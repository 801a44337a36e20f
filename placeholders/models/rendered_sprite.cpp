/*
 * Paints a sprite from textures that are rendered on demand and cached under the sprite's name.
 * Paint sends large animated sprites to UpdateLive, which needs a texture for each new animation
 * time. Otherwise it uses a still, taken from the cache or made by RenderStill; a small one is
 * replaced by a copy in ShareStill, usually a frame later. While the painter is continuous, limits
 * shared by these sprites can postpone the work, and Paint asks for another redraw to try again.
 */
#include "placeholders/models/rendered_sprite.h"

#include "placeholders/images/image_cache.h"
#include "runtime/base/format.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
#include "runtime/frame/clock.h"
#include "runtime/ui/canvas.h"

#include <chrono>

namespace rt::models {
namespace {

// Limits how much is rendered in one frame, so that a screen full of new images does not stall the game.
class RenderingTime {
public:
    bool IsUsedUp() {
        // The first question in a new frame clears the total. The limit is tested before a render
        // and not during it, so a render that begins at 3.9 ms may run past it.
        if (std::exchange(frame, Clock::Frame()) != Clock::Frame()) used = {};
        return used >= std::chrono::milliseconds(4);
    }
    template <class F> void Measure(F render) {
        auto begun = std::chrono::steady_clock::now();
        render();
        used += std::chrono::steady_clock::now() - begun;
    }

private:
    std::uint64_t frame = 0;
    std::chrono::nanoseconds used{};
} renderingTime;

ImageCache animationImages(64 << 20);

// Animated sprites render at most one new pose a frame, the first image of a sprite before others' next.
class PoseTurns {
public:
    bool Take(bool isFirst) {
        constexpr std::uint64_t longestWait = 4;
        auto now = Clock::Frame();
        // A first image that is refused in frame 100 holds back later poses through frame 104, so
        // that a running animation cannot starve a new sprite. It gives up its claim once it gets
        // a turn.
        bool isFree = rendered != now && (isFirst || now - waiting > longestWait);
        if (isFree) rendered = now;
        if (isFirst) waiting = isFree ? 0 : now;
        return isFree;
    }

private:
    std::uint64_t rendered = 0, waiting = 0;  // frames
} poseTurns;

}  // namespace

RenderedSprite::RenderedSprite(Vector2 nativeSize, float pixelsPerUnit, bool animated)
    : pixelsPerUnit(pixelsPerUnit), animated(animated) {
    size = nativeSize;
}

StageView RenderedSprite::StudioView(Vector3 from, Vector3 to, float fieldOfView) {
    StageView view{.camera = LookingAt(from, to), .fieldOfView = fieldOfView};
    view.quads.camera = view.camera;
    return view;
}

Rect RenderedSprite::FitInto(Rect to) const {
    Vector2 shown = size * std::min(to.width / size.x, to.height / size.y), corner = to.Center() - shown / 2;
    return {corner.x, corner.y, shown.x, shown.y};
}

bool RenderedSprite::MovesAt(Vector2 shown) const {
    constexpr float smallestAnimated = 480;
    return animated && shown.y >= smallestAnimated;
}

void RenderedSprite::Paint(Painter& painter, Rect to, Color tint) const {
    constexpr double fadeSeconds = 0.15;
    if (tint.a * painter.Opacity() <= 0) return;
    Rect area = FitInto(to);
    Vector2 shown = area.Size();
    auto paint = [&](const TexturePtr& image, float alpha) { painter.Image(image, area, {0, 0, 1, 1}, tint.Faded(alpha)); };
    if (MovesAt(shown)) {
        UpdateLive(shown, painter.IsContinuous());
        paint(live, 1);
        RequestRedraw();
        return;
    }
    // The scale starts at 0, so the first paint looks in the cache, as does a paint after the
    // shown size has moved to another scale.
    if (float scale = StillScale(shown); stillScale != scale) {
        still = name.empty() ? nullptr : stillImages.Find(StillKey(scale));
        stillScale = scale;
    }
    // Prepare comes first, so that loading begins even in a frame without rendering time left. The
    // fade start moves along while the image waits; one that never waited appears at full
    // strength.
    if (!still && painter.IsContinuous() && (!Prepare() || renderingTime.IsUsedUp())) {
        fadeStart = Clock::Real();
        RequestRedraw();
        return;
    }
    if (!still) renderingTime.Measure([&] { RenderStill(); });
    // In a later frame, reading it back does not wait for the renderer.
    if (!isFinal && (!painter.IsContinuous() || renderedIn != Clock::Frame())) ShareStill();
    double age = painter.IsContinuous() ? Clock::Real() - fadeStart : fadeSeconds;
    // Redraws end once the still is final and fully faded in.
    if (!isFinal || age < fadeSeconds) RequestRedraw();
    paint(still, float(std::min(age / fadeSeconds, 1.)));
}

void RenderedSprite::UpdateLive(Vector2 shown, bool mayWait) const {
    Vector2 pixels = size * std::min(pixelsPerUnit, shown.y * PixelsPerUnit() / size.y);
    int width = int(std::round(pixels.x)), height = int(std::round(pixels.y));
    float time = AnimationTime(Clock::Game());  // while the game is paused, as for a cut-in, one image is enough
    bool fits = live && live->height == height;
    if (fits && time == liveTime) return;
    auto key = Format("{0} {1} {2}", name, height, time);
    auto cached = name.empty() ? nullptr : animationImages.Find(key);
    // When refused, the previous pose and its time stay as they are, so the next paint tries
    // again. A cached pose needs no turn.
    if (!cached && mayWait && !poseTurns.Take(!live)) return;
    liveTime = time;
    live = cached;
    if (live) return;
    live = MakeShared<Texture>(width, height);
    Render(time, *live);
    if (!name.empty()) animationImages.Add(key, live);
}

// A large image is rendered at about the size that is shown.
float RenderedSprite::StillScale(Vector2 shown) const {
    constexpr float large = 400;  // pixels
    if (size.x * pixelsPerUnit <= large) return pixelsPerUnit;
    float needed = shown.x * PixelsPerUnit() / size.x;
    // Rounds up to half powers of two, so that resizing passes through few scales, each rendered
    // once: 2.5 pixels per unit becomes 2.83, and 3 becomes 4.
    return std::min(pixelsPerUnit, std::exp2(std::ceil(std::log2(needed) * 2) / 2));
}

std::string RenderedSprite::StillKey(float scale) const { return Format("{0} {1}", name, scale); }

void RenderedSprite::RenderStill() const {
    constexpr int largestShared = 256;
    still = MakeShared<Texture>(int(size.x * stillScale), int(size.y * stillScale));
    Render(0, *still);
    renderedIn = Clock::Frame();
    // A still with a side above 256 is kept as rendered and cached at once. A smaller one is
    // cached in ShareStill, so that the cache holds the copy.
    isFinal = std::max(still->width, still->height) > largestShared;
    if (isFinal && !name.empty()) stillImages.Add(StillKey(stillScale), still);
}

// Small images are copied into the atlas, and may be minified a lot.
void RenderedSprite::ShareStill() const {
    auto pixels = still->Pixels();
    still = MakeShared<Texture>(still->width, still->height, std::vector(pixels.begin(), pixels.end()));
    isFinal = true;
    if (!name.empty()) stillImages.Add(StillKey(stillScale), still);
}

}  // namespace rt::models
