// Particles, blob shadows, ground marks, lines and trails: all are quads in world space, rendered in a few draw calls.
#pragma once
#include <span>
#include <vector>
#include "runtime/base/enumeration.h"
#include "runtime/base/math.h"
#include "runtime/forward.h"

namespace rt {

// The built-in shapes. Most have a white core. A beam fades towards its upper end; a line is soft only at its sides.
ENUM(EffectShape, Glow, Disc, Star, Ring, Runes, Slash, Beam, Solid, Line)

struct EffectQuad {
    Vector3 center, right, up;  // the axes are half its size
    Color color;
    float cover = 0.35f;  // 0 is additive, 1 hides what is behind
    EffectShape shape = EffectShape::Glow;
    const Texture* texture = nullptr;  // replaces the shape; must stay alive until the frame is rendered
    Rect area{0, 0, 1, 1};             // of that texture
    int order = 0;                     // higher is drawn later
};

struct EffectQuads {
    AffineTransform camera;
    std::vector<EffectQuad> ground, air;  // drawn before and after the figures

    // Faces the camera, and is moved towards it by its radius so that it does not cut into its target.
    EffectQuad& AddBillboard(Vector3 at, float radius, EffectShape shape, Color color, float cover = 0.35f, float degrees = 0);
    // Lies flat, slightly above `at`.
    EffectQuad& AddGroundMark(Vector3 at, float radius, EffectShape shape, Color color, float cover = 0.75f, float degrees = 0);
    // A strip between two points that faces the camera.
    EffectQuad& AddStreak(Vector3 head, Vector3 tail, float halfWidth, Color color, EffectShape shape = EffectShape::Beam,
                          float cover = 0.45f);
};

// A mixin for components that draw quads. Call ShowQuads(*this) in OnEnable and HideQuads() in OnDisable.
class QuadSource {
public:
    // Called for each camera that renders the component's layer, and never in a headless frame.
    virtual void AddQuads(EffectQuads& quads) = 0;
    static void Collect(std::uint32_t layers, EffectQuads& quads);

protected:
    ~QuadSource() { HideQuads(); }
    void ShowQuads(Component& self);
    void HideQuads();

private:
    Component* owner = nullptr;
};

}  // namespace rt
