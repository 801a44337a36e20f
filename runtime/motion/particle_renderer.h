// Draws the ParticleSystem of its object in 3D space.
#pragma once
#include <array>
#include "runtime/draw/material.h"
#include "runtime/draw/stage/effect_quads.h"
#include "runtime/object/component.h"

namespace rt {

// Ground lies flat. Stretched is a streak that trails along the particle's velocity.
ENUM(ParticleAlignment, Billboard, Ground, Stretched)

class ParticleRenderer : public Component, public QuadSource {
    COMPONENT(ParticleRenderer, Component)
    FIELDS(shape, alignment, cover, stretch, cameraOffset, worldSpace, material)

public:
    EffectShape shape = EffectShape::Glow;
    ParticleAlignment alignment = ParticleAlignment::Billboard;
    float cover = 0.5f;       // 0 is additive, 1 hides what is behind
    float stretch = 0.1f;     // the length of a streak, in seconds of travel
    float cameraOffset = 0;   // moves particles towards the camera, so that a figure does not hide an effect inside it
    bool worldSpace = false;  // particles stay where they were emitted, so a moving emitter leaves a trail
    MaterialPtr material;     // its "_MainTex" replaces the shape

    void AddQuads(EffectQuads& quads) override;

protected:
    void OnEnable() override;
    void OnDisable() override { HideQuads(); }

private:
    struct Sample {
        double time;
        Vector3 origin;
    };
    void Record(Sample now);
    Vector3 OriginAt(double time) const;

    std::array<Sample, 32> history;  // the emitter's recent path, newest first
    std::size_t samples = 0;
};

}  // namespace rt
