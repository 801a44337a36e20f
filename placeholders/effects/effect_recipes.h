// Generated particle effects: each style is a short list of particle layers, tinted with one color.
#pragma once
#include "runtime/base/enumeration.h"
#include "runtime/base/math.h"
#include "runtime/object/object.h"

namespace rt::models {

// From Arrow on they loop. Projectiles and beams point along +z.
ENUM(EffectStyle, Hit, Scratch, Slash, Muzzle, Cast, Explosion, Heal, Beam, Summon, Death, Ultimate, Arrow, Missile, Trail, Boost,
     Curse, Stun, Shield, Fire, Sparkle)

struct EffectPlan {
    EffectStyle style = EffectStyle::Hit;
    Color color;
    float scale = 1;  // 1 suits a hero
    bool Loops() const { return style >= EffectStyle::Arrow; }
};

// A template's tree. The root's ParticleSystem emits nothing: it controls the layers below it, and its length is the effect's.
std::unique_ptr<Object> MakeEffect(std::string name, const EffectPlan& plan);

}  // namespace rt::models
