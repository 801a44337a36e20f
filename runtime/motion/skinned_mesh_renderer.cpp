/*
 * Computes the joints of a skinned mesh from the nearest animator's clip, blending in the previous
 * clip while it fades, or from the renderer's own clip on the game clock.
 */
#include "runtime/motion/skinned_mesh_renderer.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/motion/animator.h"
#include "runtime/object/object.h"

namespace rt {

REGISTER(SkinnedMeshRenderer)

std::span<const AffineTransform> SkinnedMeshRenderer::Joints() {
    if (!mesh || !mesh->rig) return {};
    auto& rig = *mesh->rig;
    // The fixed array used for fading below holds maxJoints entries, so a larger rig must stop
    // here.
    if (rig.JointCount() > maxJoints) throw std::logic_error(mesh->name + " has too many joints");
    joints.resize(rig.JointCount());
    auto* animator = GetObject().GetInParents<Animator>();
    auto playing = animator ? animator->CurrentClip() : Animator::ClipPosition();
    if (!playing.clip) {
        double length = rig.ClipLength(clip);
        // Wrapping in double before narrowing to float keeps the pose time precise in a long
        // session.
        rig.Pose(clip, float(length > 0 ? std::fmod(Clock::Game(), length) : Clock::Game()), joints);
        return joints;
    }
    rig.Pose(playing.clip->name, playing.time, joints);

    auto previous = animator->PreviousClip();
    // The weight belongs to the previous clip: at 0.25 the result is three quarters current pose.
    if (float weight = animator->PreviousWeight(); previous.clip && weight > 0) {
        std::array<AffineTransform, maxJoints> fading;
        rig.Pose(previous.clip->name, previous.time, std::span(fading).first(joints.size()));
        for (std::size_t i = 0; i < joints.size(); ++i)
            for (auto axis : {&AffineTransform::right, &AffineTransform::up, &AffineTransform::forward, &AffineTransform::origin})
                joints[i].*axis = Lerp(joints[i].*axis, fading[i].*axis, weight);
    }
    return joints;
}

}  // namespace rt
