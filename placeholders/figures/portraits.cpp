/*
 * Turns a unit's appearance into a sprite that shows its posed figure through a camera fitted to
 * the body. FindPortrait takes the appearance and the kind of picture from an address, and
 * Portrait does the rest. AnimationTime maps the clock to a moment of the animation, Render poses
 * the mesh and aims the camera with Frame and ViewOf, and Paint lays the image into a rectangle
 * with a background, a clip or sparkles.
 */
#include "placeholders/figures/portraits.h"

#include "game/tables/battle/battle_unit_table.h"
#include "placeholders/figures/figure.h"
#include "placeholders/figures/figure_rig.h"
#include "placeholders/models/rendered_sprite.h"
#include "placeholders/words.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/stage/stage_renderer.h"
#include "runtime/frame/clock.h"

namespace rt::models {
namespace {

// The point that the camera aims at, half the height of its view, and how far the figure is turned away from it.
struct Framing {
    Vector3 focus;
    float halfHeight, yaw;
};

// The focus is in the figure's own space, before it is turned; ViewOf turns it along with the
// figure. Yaw is in degrees. Bodies without a case share the default.
Framing FrameBust(const Appearance& appearance) {
    switch (appearance.body) {
        case FigureBody::Wolf: return {{0, 1.35f, .45f}, 1.15f, 32};
        case FigureBody::Unicorn: return {{0, 1.6f, .5f}, 1.3f, 38};
        case FigureBody::Golem:
        case FigureBody::Ogre: return {{0, 1.35f, 0}, 1.15f, 18};
        case FigureBody::Spark: return {{0, 1.5f, 0}, 1.3f, 14};
        case FigureBody::Dragon: return {{0, 1.55f, .2f}, 1.25f, 26};
        case FigureBody::Chicken: return {{0, 1.35f, .1f}, 1.3f, 28};
        case FigureBody::Ballista: return {{0, 1, 0}, 1.7f, 40};
        default: return {{0, 1.88f, 0}, 1.18f, 14};
    }
}

// The focus lies on the vertical axis, so turning does not move it. PaintSparkles can therefore
// use this framing with yaw 0 and still get the camera that Render uses for a figure other than a
// building.
constexpr Framing illustrationFraming{{0, 1.55f, 0}, 1.9f, 0};

class Sparkle final : public RenderedSprite {
public:
    Sparkle() : RenderedSprite({64, 64}, 1) {}

private:
    void Render(float, Texture& target) const override {
        StageView view = StudioView({0, 0, -2}, {}, 0);
        view.orthographicSize = 1;
        view.quads.air.push_back(
            {.right = {1, 0, 0}, .up = {0, 1, 0}, .color = Color::Hex(0xFFD870), .cover = 1, .shape = EffectShape::Star});
        RenderStage(view, target);
    }
};

class Portrait final : public RenderedSprite {
public:
    Portrait(const Appearance& appearance, PortraitKind kind)
        : RenderedSprite(kind == PortraitKind::Illustration ? Vector2{900, 1000} : Vector2{256, 256},
                         kind == PortraitKind::Illustration ? .9f : 1, kind == PortraitKind::Illustration),
          appearance(appearance),
          kind(kind) {}

    void Paint(Painter& painter, Rect to, Color tint) const override {
        if (kind == PortraitKind::Avatar || kind == PortraitKind::Skill) {
            Color top = Lerp(appearance.cloth, Color(), .55f), bottom = Lerp(appearance.cloth, Color::Hex(0x141C34), .3f);
            painter.Box(to, std::min(to.width, to.height) * .06f, top * tint, bottom * tint);
        }
        if (kind == PortraitKind::Illustration) {
            PaintSparkles(painter, to, tint, true);
            RenderedSprite::Paint(painter, to, tint);
            PaintSparkles(painter, to, tint, false);
            return;
        }
        // A bust is cut off at its edges, so it fills the rectangle.
        float side = std::max(to.width, to.height);
        // The image is a square with the longer side of the rectangle: in 200 by 300 it is 300
        // wide, and the clip cuts off 50 on the left and right.
        painter.PushClip(to);
        RenderedSprite::Paint(painter, {to.Center().x - side / 2, to.Center().y - side / 2, side, side}, tint);
        painter.PopClip();
    }

private:
    // Breathing out is breathing in backwards, in steps of about a pixel. The eyes close at the end of every other breath.
    float AnimationTime(double now) const override {
        constexpr float breath = .8f, loop = 3.2f, blink = 3.08f, steps = 16;
        if (appearance.IsBuilding()) return 0;
        auto time = float(std::fmod(now, loop));
        if (time > blink) return loop - .01f;
        // The smaller of phase and its mirror image runs up to .8 and back again, so 1.2 seconds
        // gives .4 and a depth of .5.
        float phase = std::fmod(time, 2 * breath), depth = SmoothStep(0, breath, std::min(phase, 2 * breath - phase));
        depth = std::round(depth * steps) / steps;
        // Gives a time from 0 to .8: depth 0 gives 0, .5 gives .4 and 1 gives .8. As depth is
        // rounded to sixteenths, there are at most 17 such times.
        return breath * (.5f - std::sin(std::asin(1 - 2 * depth) / 3));  // the inverse of SmoothStep
    }

    Framing Frame(const Mesh& mesh) const {
        // Buildings are framed by their mesh, whatever the kind: one 10 high gets a half height of
        // 5.6, which leaves a margin.
        if (appearance.IsBuilding()) return {mesh.GetBounds().center, mesh.GetBounds().size.y * .56f, 20};
        Framing framing = FrameBust(appearance);
        if (kind == PortraitKind::Illustration) return {illustrationFraming.focus, illustrationFraming.halfHeight, framing.yaw};
        if (kind == PortraitKind::Avatar) framing.halfHeight *= .82f;
        return framing;
    }

    StageView ViewOf(const Framing& framing) const {
        constexpr float fieldOfView = 20;
        // The distance at which half the field of view spans halfHeight: 1.18 at 10 degrees needs
        // about 6.7.
        float distance = framing.halfHeight * Cos(fieldOfView / 2) / Sin(fieldOfView / 2);
        // The second test relies on the order of FigureBody: bodies up to Imp are seen level, the
        // later ones from slightly above.
        float elevation = appearance.body == FigureBody::Ballista ? .45f : appearance.body <= FigureBody::Imp ? 0 : .08f;
        Vector3 focus = Yaw(180 + framing.yaw).Point(framing.focus);
        return StudioView(focus + Vector3(0, elevation, -1).Normalized() * distance, focus, fieldOfView);
    }

    void Render(float seconds, Texture& target) const override {
        auto mesh = FigureMesh(appearance, FigureDetail::CloseUp);
        if (!mesh) return;
        Framing framing = Frame(*mesh);
        StageView view = ViewOf(framing);
        // The view refers to this array and to the mesh without owning them, so both must live
        // until RenderStage returns.
        AffineTransform joints[FigureJoints];
        if (mesh->rig)
            mesh->rig->Pose(kind == PortraitKind::Skill ? "win" : "battle", kind == PortraitKind::Skill ? .84f : seconds, joints);
        view.meshes.push_back({.mesh = mesh.get(),
                               .world = Yaw(180 + framing.yaw),
                               .joints = std::span(joints, mesh->rig ? std::size(joints) : 0),
                               .surface = {.shading = Shading::Toon}});
        if (kind == PortraitKind::Illustration)
            view.quads.ground.push_back({.center = {0, .02f, .5f},
                                         .right = {1.05f, 0, 0},
                                         .up = {0, .2f, 0},
                                         .color = Color::Hex(0x0A1020, .45f),
                                         .cover = 1,
                                         .shape = EffectShape::Disc});
        RenderStage(view, target);
    }

    // They rise around the figure. They are not part of its image, which repeats sooner than they do.
    void PaintSparkles(Painter& painter, Rect to, Color tint, bool behind) const {
        static const auto& sparkle = *new Sparkle;
        Rect area = FitInto(to);
        Vector2 half = area.Size() / 2;
        double seconds = MovesAt(area.Size()) ? Clock::Real() : 0;
        StageView view = ViewOf(illustrationFraming);
        stage::Frustum frustum(view, half.x / half.y);
        for (int i = 0; i < 5 * appearance.ornaments; ++i) {
            auto age = float(std::fmod(seconds * .22 + Chance(i, 1), 1.));
            Vector3 at = Around(float(i) * 137, 1.1f + .35f * Chance(i, 2)) + Vector3(0, .1f + age * 2.9f, 0);
            // The camera is on the negative z side. The z of a sparkle does not depend on its age,
            // so it stays on its side and is painted by just one of the two calls.
            if ((at.z > 0) != behind) continue;
            Vector3 seen = frustum.ToView(at);
            // Rectangle units per stage unit at the depth of this sparkle, which makes nearer ones
            // larger.
            float unit = half.y / frustum.HalfSizeAt(seen.z).y;
            Vector2 center = area.Center() + seen.XY() * unit;
            // The sine is 0 at both ends of the rise and 1 halfway, which hides the jump from the
            // top back to the bottom.
            sparkle.Paint(painter, Rect{center.x, center.y, 0, 0}.Expanded((.08f + .09f * Chance(i, 3)) * unit),
                          tint.Faded(Sin(age * 180)));
        }
    }

    Appearance appearance;
    PortraitKind kind;
};

}  // namespace

SpritePtr MakePortrait(const Appearance& appearance, PortraitKind kind) { return MakeShared<Portrait>(appearance, kind); }

SpritePtr FindPortrait(const std::string& address) {
    auto appearance = AppearanceOfImage(address);
    if (!appearance) return nullptr;
    Words words = SplitName(address);
    // The first match decides: an address with both "skill" and "card" gives a skill image.
    if (HasAny(words, "cg figure")) return MakePortrait(*appearance, PortraitKind::Illustration);
    if (HasAny(words, "skill")) return MakePortrait(*appearance, PortraitKind::Skill);
    return MakePortrait(*appearance, HasAny(words, "card") ? PortraitKind::Card : PortraitKind::Avatar);
}

}  // namespace rt::models
