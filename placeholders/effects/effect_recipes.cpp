#include "placeholders/effects/effect_recipes.h"

#include "placeholders/models/template_root.h"
#include "runtime/motion/particle_renderer.h"
#include "runtime/motion/particles.h"
#include "runtime/object/transform.h"

namespace rt::models {
namespace {

using enum EffectShape;
using EmitterShape::Rim;
using EmitterShape::Sphere;
using enum ParticleAlignment;

enum class Fade { Out, InOut, Hold };

struct EffectLayer {
    EffectShape shape = Glow;
    ParticleAlignment alignment = Billboard;
    int burst = 0;
    float rate = 0;
    ParticleValue life = .5f, size = 1;
    float growth = 1;
    EmitterShape emitter = Sphere;
    float radius = 0;
    ParticleValue velocity;
    float drag = 0, gravity = 0;
    Vector3 drift;
    float orbit = 0;
    ParticleValue rotation, spin;
    Vector3 at;
    float delay = 0, length = .6f;
    Fade fade = Fade::Out;
    float alpha = 1, cover = .6f, stretch = .08f;
    std::optional<Color> color;  // replaces the effect's
    bool trails = false;
};
using EffectLayers = std::vector<EffectLayer>;

constexpr Color smoke = Color::Hex(0x4A4460), dust = Color::Hex(0xF4EFE4), starlight = Color::Hex(0xFFD84A);
const ParticleValue anyAngle{0, 360};

// clang-format off
EffectLayer Flash(float size, float height = 0, float delay = 0) {
    return {.burst = 1, .life = .28f, .size = size * .6f, .growth = 1.8f, .at = {0, height, 0}, .delay = delay};
}
EffectLayer Sparks(int count, float speed, float height = 0, float delay = 0) {
    return {.shape = Beam, .alignment = Stretched, .burst = count, .life = {.25f, .45f}, .size = .24f, .radius = .2f,
            .velocity = {speed * .5f, speed}, .drag = 4, .at = {0, height, 0}, .delay = delay, .fade = Fade::Hold, .stretch = .14f};
}
EffectLayer Shockwave(float size, float delay = 0) {
    return {.shape = Ring, .alignment = Ground, .burst = 1, .life = .55f, .size = size / 5, .growth = 5, .delay = delay, .cover = .8f};
}
EffectLayer MagicCircle(float size, float life) {
    return {.shape = Runes, .alignment = Ground, .burst = 1, .life = life, .size = size * .8f, .growth = 1.25f, .spin = 70,
            .fade = Fade::Hold, .cover = .85f};
}
EffectLayer RisingRays(float radius, float rate, float length) {
    return {.shape = Beam, .alignment = Stretched, .rate = rate, .life = {.35f, .55f}, .size = .32f, .emitter = Rim, .radius = radius,
            .drift = {0, 5, 0}, .at = {0, 1, 0}, .length = length, .fade = Fade::InOut, .alpha = .85f, .stretch = .28f};
}
EffectLayer Twinkles(float radius, float rate, float length) {
    return {.shape = Star, .rate = rate, .life = {.6f, .9f}, .size = {.35f, .75f}, .growth = .4f, .emitter = Rim, .radius = radius,
            .drift = {0, 2.8f, 0}, .orbit = 90, .length = length, .fade = Fade::InOut};
}
EffectLayer Clouds(int count, float size, float speed, Color color) {
    return {.shape = Disc, .burst = count, .life = {.5f, .85f}, .size = {size * .6f, size}, .growth = 1.7f, .emitter = Rim,
            .radius = .4f, .velocity = {speed * .5f, speed}, .drag = 4, .drift = {0, .9f, 0}, .at = {0, .35f, 0}, .alpha = .75f,
            .cover = 1, .color = color};
}
// Overlapping short lives make one steady particle.
EffectLayer Steady(EffectShape shape, float size, float alpha = 1) {
    return {.shape = shape, .rate = 20, .life = .12f, .size = size, .fade = Fade::Hold, .alpha = alpha};
}

EffectLayers LayersOf(EffectStyle style) {
    switch (style) {
        case EffectStyle::Hit:
            return {Flash(1.7f), Sparks(7, 8),
                    {.shape = Star, .burst = 1, .life = .22f, .size = 2.2f, .growth = .5f, .rotation = anyAngle, .fade = Fade::Hold}};
        case EffectStyle::Scratch:  // soldiers land dozens a second, so it is a single layer
            return {{.shape = Star, .burst = 1, .life = .3f, .size = 1.1f, .growth = 1.5f, .rotation = anyAngle}};
        case EffectStyle::Slash:
            return {{.shape = Slash, .burst = 1, .life = .3f, .size = 2.2f, .growth = 1.35f, .rotation = anyAngle, .spin = -420,
                     .fade = Fade::Hold, .cover = .7f},
                    Flash(1.3f), Sparks(6, 8)};
        case EffectStyle::Muzzle: return {{.burst = 1, .life = .25f, .size = .8f, .growth = 1.8f, .at = {0, 1.4f, .9f}}};
        case EffectStyle::Cast: return {MagicCircle(4.4f, 1.1f), RisingRays(1.7f, 22, .6f), Twinkles(1.5f, 18, .5f)};
        case EffectStyle::Explosion:
            return {Shockwave(8), Clouds(8, 1.3f, 9, dust),
                    {.burst = 12, .life = {.35f, .6f}, .size = {1, 1.7f}, .growth = .5f, .radius = .5f, .velocity = {4, 9}, .drag = 5,
                     .drift = {0, 2, 0}, .at = {0, .8f, 0}, .fade = Fade::Hold, .cover = .8f},
                    Flash(3.6f, .8f), Sparks(16, 17, .8f)};
        case EffectStyle::Heal: {
            EffectLayers layers{Twinkles(.9f, 20, .55f), RisingRays(.8f, 14, .5f), Flash(2.6f)};
            layers[0].at.y = -1;
            layers[1].at.y = 0;
            return layers;
        }
        case EffectStyle::Beam:
            return {{.shape = Beam, .alignment = Stretched, .rate = 45, .life = .42f, .size = {.9f, 1.9f}, .radius = .25f,
                     .drift = {0, 0, 30}, .at = {0, 1.5f, 4}, .length = .55f, .fade = Fade::Hold, .cover = .7f, .stretch = .11f},
                    {.shape = Star, .rate = 50, .life = .5f, .size = {.4f, .9f}, .radius = 1.1f, .drift = {0, 0, 22}, .at = {0, 1.5f, 1}},
                    {.rate = 16, .life = .25f, .size = {1.8f, 2.6f}, .at = {0, 1.5f, 1.1f}}, MagicCircle(4.4f, 1.1f)};
        case EffectStyle::Summon:
            return {MagicCircle(5, 1.1f), RisingRays(1.5f, 45, .45f), Twinkles(1.8f, 20, .5f), Shockwave(7, .3f), Flash(3, 1, .3f)};
        case EffectStyle::Death:
            return {Clouds(9, 1.2f, 4.5f, dust), Flash(2.4f, .6f), Shockwave(3.6f),
                    {.rate = 40, .life = .8f, .size = .9f, .growth = .3f, .drift = {0, 4.2f, 0}, .at = {0, .6f, 0}, .length = .14f}};
        case EffectStyle::Ultimate:
            return {MagicCircle(5.4f, 2.2f), Shockwave(9, .45f), Shockwave(12, .95f), RisingRays(2.1f, 30, 1.5f), Twinkles(1.9f, 26, 1.5f),
                    {.shape = Beam, .alignment = Stretched, .rate = 40, .life = .35f, .size = .08f, .radius = 4.4f, .velocity = -7,
                     .at = {0, 1.8f, 0}, .length = .8f, .fade = Fade::InOut, .stretch = .14f}};
        case EffectStyle::Arrow:
            return {{.shape = Beam, .alignment = Stretched, .rate = 20, .life = .12f, .size = .26f, .drift = {0, 0, .1f}, .fade = Fade::Hold,
                     .stretch = 20},
                    Steady(Star, .7f), {.rate = 50, .life = .22f, .size = .35f, .growth = .2f, .alpha = .6f, .trails = true}};
        case EffectStyle::Missile:
            return {{.rate = 70, .life = {.22f, .36f}, .size = 1.05f, .growth = .2f, .radius = .12f, .velocity = .6f, .cover = .8f,
                     .trails = true},
                    Steady(Glow, 1.3f),
                    {.shape = Star, .rate = 18, .life = .5f, .size = .5f, .growth = .2f, .radius = .3f, .velocity = 1.2f, .trails = true}};
        case EffectStyle::Trail:  // at the feet, because the caster stands still before it rushes
            return {{.rate = 45, .life = .4f, .size = 1, .growth = .3f, .radius = .4f, .at = {0, .4f, 0}, .alpha = .6f, .trails = true},
                    {.shape = Disc, .rate = 16, .life = .6f, .size = .6f, .growth = 2, .radius = .4f, .drift = {0, .5f, 0}, .alpha = .4f,
                     .cover = 1, .color = dust, .trails = true}};
        case EffectStyle::Boost:
            return {{.shape = Beam, .alignment = Stretched, .rate = 9, .life = .7f, .size = .26f, .emitter = Rim, .radius = .85f,
                     .drift = {0, 2.4f, 0}, .at = {0, -.4f, 0}, .fade = Fade::InOut, .cover = .8f, .stretch = .35f}};
        case EffectStyle::Curse:
            return {{.rate = 7, .life = .9f, .size = {.5f, .9f}, .growth = .5f, .emitter = Rim, .radius = .75f, .drift = {0, -1.5f, 0},
                     .orbit = 120, .at = {0, 1, 0}, .fade = Fade::InOut, .cover = .95f}};
        case EffectStyle::Stun:
            return {{.shape = Star, .rate = 3, .life = 1.4f, .size = .55f, .emitter = Rim, .radius = .75f, .orbit = 300, .spin = 120,
                     .fade = Fade::Hold, .cover = .9f, .color = starlight}};
        case EffectStyle::Shield:
            return {{.shape = Ring, .rate = 2, .life = 1, .size = 2.6f, .growth = 1.06f, .at = {0, .25f, 0}, .fade = Fade::InOut, .alpha = .3f}};
        case EffectStyle::Fire:
            return {{.shape = Disc, .rate = 5, .life = 1.6f, .size = .6f, .growth = 2.6f, .radius = .3f, .drift = {.3f, 1.5f, 0},
                     .at = {0, .6f, 0}, .fade = Fade::InOut, .alpha = .5f, .cover = 1, .color = smoke},
                    {.rate = 18, .life = {.45f, .7f}, .size = {.8f, 1.3f}, .growth = .2f, .radius = .4f, .drift = {0, 1.9f, 0},
                     .fade = Fade::Hold, .cover = .85f}};
        case EffectStyle::Sparkle:
            return {{.shape = Star, .rate = 5, .life = {1, 1.6f}, .size = {.2f, .45f}, .emitter = Rim, .radius = 1.1f, .drift = {0, .9f, 0},
                     .orbit = 40, .fade = Fade::InOut}};
    }
    return {};
}
// clang-format on

Gradient FadeGradient(Fade fade) {
    constexpr Color opaque, clear{1, 1, 1, 0};
    switch (fade) {
        case Fade::Out: return {{{0, opaque}, {.25f, opaque}, {1, clear}}};
        case Fade::InOut: return {{{0, clear}, {.3f, opaque}, {.6f, opaque}, {1, clear}}};
        case Fade::Hold: break;
    }
    return {{{0, opaque}, {.7f, opaque}, {1, clear}}};
}

void AddLayer(Object& root, const EffectLayer& layer, const EffectPlan& plan) {
    auto& object = Object::Create("layer", &root);
    object.GetTransform().SetLocalPosition(layer.at * plan.scale);
    object.GetTransform().SetLocalScale(Vector3(1, 1, 1) * plan.scale);
    auto& system = object.AddComponent<ParticleSystem>();
    system.length = layer.length;
    system.loop = plan.Loops();
    system.delay = layer.delay;
    system.lifetime = layer.life;
    system.rate = layer.rate;
    system.burst = layer.burst;
    float padding = layer.shape == Glow || layer.shape == Star ? 1.7f : 1;  // these fade out well inside their quads
    system.size = {layer.size.low * padding, layer.size.high * padding};
    system.growth = layer.growth;
    system.emitter = layer.emitter;
    system.radius = layer.radius;
    system.velocity = layer.velocity;
    system.drag = layer.drag;
    system.gravity = layer.gravity;
    system.drift = layer.drift;
    system.orbit = layer.orbit;
    system.rotation = layer.rotation;
    system.spin = layer.spin;
    system.color = layer.color.value_or(plan.color).Faded(layer.alpha);
    system.colors = FadeGradient(layer.fade);
    auto& renderer = object.AddComponent<ParticleRenderer>();
    renderer.shape = layer.shape;
    renderer.alignment = layer.alignment;
    renderer.cover = layer.cover;
    renderer.stretch = layer.stretch;
    renderer.cameraOffset = layer.alignment == Ground || plan.style == EffectStyle::Ultimate ? 0 : 1.1f;
    renderer.worldSpace = layer.trails;
}

}  // namespace

std::unique_ptr<Object> MakeEffect(std::string name, const EffectPlan& plan) {
    auto root = MakeTemplateRoot(std::move(name));
    auto& clock = root->AddComponent<ParticleSystem>();
    clock.rate = 0;
    clock.burst = 0;
    clock.lifetime = 0;
    clock.loop = plan.Loops();
    clock.length = plan.style == EffectStyle::Scratch ? .4f : 1.2f;  // screens rely on no other effect being shorter
    for (auto& layer : LayersOf(plan.style)) {
        AddLayer(*root, layer, plan);
        clock.length = std::max(clock.length, layer.delay + (layer.rate > 0 ? layer.length : 0) + layer.life.Range().most);
    }
    return root;
}

}  // namespace rt::models
