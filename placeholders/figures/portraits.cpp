#include "placeholders/figures/portraits.h"

#include "game/tables/battle/battle_unit_table.h"
#include "placeholders/figures/figure.h"
#include "placeholders/figures/figure_rig.h"
#include "placeholders/models/rendered_sprite.h"
#include "placeholders/words.h"
#include "runtime/draw/painter.h"

namespace rt::models {
namespace {

// The point that the camera aims at, half the height of its view, and how far the figure is turned away from it.
struct Framing {
    Vector3 focus;
    float halfHeight, yaw;
};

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
            RenderedSprite::Paint(painter, to, tint);
            return;
        }
        // A bust is cut off at its edges, so it fills the rectangle.
        float side = std::max(to.width, to.height);
        painter.PushClip(to);
        RenderedSprite::Paint(painter, {to.Center().x - side / 2, to.Center().y - side / 2, side, side}, tint);
        painter.PopClip();
    }

private:
    Framing Frame(const Mesh& mesh) const {
        if (appearance.IsBuilding()) return {mesh.GetBounds().center, mesh.GetBounds().size.y * .56f, 20};
        Framing framing = FrameBust(appearance);
        if (kind == PortraitKind::Illustration) return {{0, 1.55f, 0}, 1.9f, framing.yaw};
        if (kind == PortraitKind::Avatar) framing.halfHeight *= .82f;
        return framing;
    }

    void Render(float seconds, Texture& target) const override {
        constexpr float fieldOfView = 20;
        auto mesh = FigureMesh(appearance, FigureDetail::CloseUp);
        if (!mesh) return;
        Framing framing = Frame(*mesh);
        float distance = framing.halfHeight * Cos(fieldOfView / 2) / Sin(fieldOfView / 2);
        AffineTransform world = Yaw(180 + framing.yaw);
        Vector3 focus = world.Point(framing.focus);
        float elevation = appearance.body == FigureBody::Ballista ? .45f : appearance.body <= FigureBody::Imp ? 0 : .08f;
        StageView view = StudioView(focus + Vector3(0, elevation, -1).Normalized() * distance, focus, fieldOfView);
        AffineTransform joints[FigureJoints];
        if (mesh->rig)
            mesh->rig->Pose(kind == PortraitKind::Skill ? "win" : "battle", kind == PortraitKind::Skill ? .84f : seconds, joints);
        view.meshes.push_back({.mesh = mesh.get(),
                               .world = world,
                               .joints = std::span(joints, mesh->rig ? std::size(joints) : 0),
                               .surface = {.shading = Shading::Toon}});
        if (kind == PortraitKind::Illustration) AddStageEffects(view.quads, seconds);
        RenderStage(view, target);
    }

    void AddStageEffects(EffectQuads& quads, float seconds) const {
        quads.ground.push_back({.center = {0, .02f, .5f},
                                .right = {1.05f, 0, 0},
                                .up = {0, .2f, 0},
                                .color = Color::Hex(0x0A1020, .45f),
                                .cover = 1,
                                .shape = EffectShape::Disc});
        for (int i = 0; i < 5 * appearance.ornaments; ++i) {
            float age = std::fmod(seconds * .22f + Chance(i, 1), 1.f);
            Vector3 at = Around(float(i) * 137, 1.1f + .35f * Chance(i, 2)) + Vector3(0, .1f + age * 2.9f, 0);
            quads.AddBillboard(at, .08f + .09f * Chance(i, 3), EffectShape::Star, Color::Hex(0xFFD870, Sin(age * 180)), 1);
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
    if (HasAny(words, "cg figure")) return MakePortrait(*appearance, PortraitKind::Illustration);
    if (HasAny(words, "skill")) return MakePortrait(*appearance, PortraitKind::Skill);
    return MakePortrait(*appearance, HasAny(words, "card") ? PortraitKind::Card : PortraitKind::Avatar);
}

}  // namespace rt::models
