/*
 * Paints each particle of the object's ParticleSystem as a blurred square, and reports an area
 * wide enough for them all.
 */
#include "runtime/motion/particle_graphic.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/motion/particles.h"
#include "runtime/object/object.h"

namespace rt {

REGISTER(ParticleGraphic)

Rect ParticleGraphic::PaintedArea() const {
    auto* system = Get<ParticleSystem>();
    return Rect().Expanded(system ? system->BoundingRadius() : 0);
}

void ParticleGraphic::Paint(Painter& painter) {
    auto* system = Get<ParticleSystem>();
    if (!system) return;
    for (auto& particle : system->Particles()) {
        float quarter = particle.size / 4;
        // The core is half as wide as the particle: size 20 gives a square of 10 around the
        // position.
        Rect core{particle.position.x - quarter, particle.position.y - quarter, 2 * quarter, 2 * quarter};
        painter.Shadow(core, quarter, quarter, color * particle.color);
    }
}

}  // namespace rt
