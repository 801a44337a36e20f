#include "placeholders/images/surface.h"

#include "runtime/draw/painter.h"

namespace rt {
namespace {

class SurfaceSprite : public Sprite {
public:
    explicit SurfaceSprite(const style::Surface& look) : look(look) {}

    void Paint(Painter& painter, Rect to, Color tint) const override {
        float radius = std::min({look.radius, to.width / 2, to.height / 2});
        auto below = [&](float by) { return Rect{to.x, to.y - by, to.width, to.height}; };
        if (look.shadow > 0) painter.Shadow(below(5), radius, look.shadow, style::shade.Faded(.43f * tint.a));
        if (look.step > 0) painter.Box(below(look.step), radius, style::shade.Faded(.5f * tint.a));
        painter.Box(to, radius, look.top * tint, look.bottom * tint, look.border, look.edge * tint);
    }

private:
    style::Surface look;
};

}  // namespace

SpritePtr DrawSurface(const style::Surface& surface) { return MakeShared<SurfaceSprite>(surface); }

}  // namespace rt
