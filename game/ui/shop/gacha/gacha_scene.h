// The 3D summoning circle that plays while a summon is performed.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/animator.h"

namespace game {

// Shows the anchor, and only that child whose index is the quality. Returns the child, or null.
Object* ShowQualityMarker(Object& anchor, EGachaItemQuality quality);

class GachaScene : public Component {
    COMPONENT(GachaScene, Component)
    FIELDS(animGachaScene, animGachaCamera, oneColorParticleEffects, tenColorParticleEffects, levelEffects, qualityOneAnchor,
           qualityTenAnchor)

public:
    void Setup(int count, int effectLevel, EPartical ePartical);
    void SetSpeed(float speed);

private:
    Ref<Animator> animGachaScene, animGachaCamera;
    std::vector<Ref<Object>> oneColorParticleEffects, tenColorParticleEffects, levelEffects, qualityTenAnchor;
    Ref<Object> qualityOneAnchor;
    std::vector<Ref<Object>> currentEffects;

public:
    // Unused interface (docs/architecture.md)
    void PlayItemEffect(const std::vector<EGachaItemQuality>& qualityColors);  // all markers at once
};

}  // namespace game
