/*
 * Tests a fixed sphere against the main camera on each update and switches the effect only when
 * the result flips. Enabling applies the current state at once, and disabling restores a playing,
 * visible effect.
 */
#include "framework/core/utils/particle_custom_culling.h"

#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/particles.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace Norvane {

REGISTER(ParticleCustomCulling)

void ParticleCustomCulling::OnEnable() {
    if (!target) target = GetObject().GetInChildren<ParticleSystem>();
    if (!sphere) sphere = GetTransform().Position() + cullingSphereOffset;
    Apply(IsSeen());
}

void ParticleCustomCulling::Update() {
    if (bool seen = IsSeen(); seen != visible) Apply(seen);
}

void ParticleCustomCulling::OnDisable() { Apply(true); }

bool ParticleCustomCulling::IsSeen() const {
    for (auto* camera : Camera::All())
        if (camera->GetObject().tag == "MainCamera") return camera->Sees(*sphere, cullingRadius);
    // Without a main camera the effect counts as seen and keeps playing.
    return true;
}

void ParticleCustomCulling::Apply(bool seen) {
    // Recorded even without a target, so that Update does not call Apply again until the view
    // changes.
    visible = seen;
    if (!target) return;
    target->Play();
    if (!seen) target->Pause();  // Play first, so that an unstarted system pauses too
    for (auto* system : target->GetObject().GetAllInChildren<ParticleSystem>()) system->SetVisible(seen);
}

}  // namespace Norvane
