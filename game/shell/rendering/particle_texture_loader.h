// Gives a particle system its texture by address. The particles are hidden until it has loaded.
#pragma once
#include "runtime/frame/routine.h"
#include "runtime/motion/particle_renderer.h"

namespace game {

using namespace rt;

class ParticleTextureLoader : public Component {
    COMPONENT(ParticleTextureLoader, Component)
    FIELDS(psRenderer)

public:
    Routine StartSet(std::string addressKey);

    Ref<ParticleRenderer> psRenderer;

private:
    void Awake() override;
};

}  // namespace game
