// A sprite that shows a small 3D scene. It renders when it is first painted, so one that is never seen costs nothing. Where many
// new ones are painted at once, some fade in a few frames later.
#pragma once
#include "runtime/draw/sprite.h"
#include "runtime/draw/stage/stage_view.h"

namespace rt::models {

class RenderedSprite : public Sprite {
public:
    // Keeps its aspect ratio.
    void Paint(Painter& painter, Rect to, Color tint) const override;

protected:
    // Starts preparing what Render needs, and returns whether it is ready. In play, the image fades in as soon as it is.
    virtual bool Prepare() const { return true; }
    // An animated sprite moves only where it is shown large; its thumbnails are still images.
    RenderedSprite(Vector2 nativeSize, float pixelsPerUnit, bool animated = false);
    // Maps the clock to the times that are rendered. Each of them is rendered once, so an animation should repeat few.
    virtual float AnimationTime(double /*now*/) const { return 0; }
    virtual void Render(float seconds, Texture& target) const = 0;
    static StageView StudioView(Vector3 from, Vector3 to, float fieldOfView);  // on a transparent background

    Rect FitInto(Rect to) const;
    bool MovesAt(Vector2 shown) const;

private:
    void UpdateLive(Vector2 shown, bool mayWait) const;
    void RenderStill() const;
    void ShareStill() const;
    float StillScale(Vector2 shown) const;  // pixels per unit
    std::string StillKey(float scale) const;

    float pixelsPerUnit;
    bool animated;
    mutable Shared<Texture> still, live;
    mutable bool isFinal = true;
    mutable std::uint64_t renderedIn = 0;  // frame
    mutable float stillScale = 0;
    mutable float liveTime = -1;
    mutable double fadeStart = -1;
};

}  // namespace rt::models
