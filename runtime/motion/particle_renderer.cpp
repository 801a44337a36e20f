/*
 * Turns the particles of the object's ParticleSystem into quads, placed by the object's world
 * transform. In world space it also records the emitter's path, and moves each particle back to
 * where the emitter was at its birth.
 */
#include "runtime/motion/particle_renderer.h"

#include "runtime/base/type.h"
#include "runtime/motion/particles.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(ParticleRenderer)

void ParticleRenderer::OnEnable() {
    samples = 0;
    ShowQuads(*this);
}

void ParticleRenderer::Record(Sample now) {
    if (samples > 0 && now.time < history[0].time) samples = 0;  // the system was restarted
    // At high frame rates the newest sample is overwritten instead of shifted, so that the history
    // does not fill up within a few frames.
    bool tooDense = samples > 1 && now.time - history[1].time < 0.02;
    if (!tooDense) {
        samples = std::min(samples + 1, history.size());
        std::shift_right(history.begin(), history.begin() + std::ptrdiff_t(samples), 1);
    }
    history[0] = now;
}

Vector3 ParticleRenderer::OriginAt(double time) const {
    for (std::size_t i = 1; i < samples; ++i) {
        auto &older = history[i], &newer = history[i - 1];
        // Samples with equal times, as from a paused system, are passed over, which avoids a
        // division by zero.
        if (older.time <= time && older.time < newer.time)
            return Lerp(older.origin, newer.origin, float((time - older.time) / (newer.time - older.time)));
    }
    // A time before the oldest sample gets the oldest origin. This needs at least one sample, so
    // AddQuads calls Record first.
    return history[samples - 1].origin;
}

void ParticleRenderer::AddQuads(EffectQuads& quads) {
    auto* system = Get<ParticleSystem>();
    if (!system) return;
    auto& world = GetTransform().World();
    float scale = world.up.Length();
    if (worldSpace) Record({system->Time(), world.origin});
    const Texture* texture = material ? material->GetTexture("_MainTex").get() : nullptr;
    for (auto& particle : system->Particles()) {
        Vector3 at = world.Point(particle.position);
        // With the emitter now at x = 10 and at x = 4 when the particle was born, this shifts it
        // by -6. Only the origin is tracked, not rotation or scale.
        if (worldSpace) at += OriginAt(system->Time() - particle.age) - world.origin;
        if (cameraOffset != 0) at += (quads.camera.origin - at).Normalized() * cameraOffset;
        float radius = particle.size * scale / 2;
        // Each case adds to the ground list or the air list, and the line after the switch sets
        // the texture on the last quad of that same list.
        switch (alignment) {
            case ParticleAlignment::Billboard:
                quads.AddBillboard(at, radius, shape, particle.color, cover, particle.degrees);
                break;
            case ParticleAlignment::Ground:
                quads.AddGroundMark(at, radius, shape, particle.color, cover, particle.degrees);
                break;
            case ParticleAlignment::Stretched:
                quads.AddStreak(at, at - world.Direction(particle.velocity) * stretch, radius, particle.color, shape, cover);
        }
        (alignment == ParticleAlignment::Ground ? quads.ground : quads.air).back().texture = texture;
    }
}

}  // namespace rt
