// The joints that all generated figures share, and their poses.
#pragma once
#include "placeholders/figures/appearance.h"
#include "runtime/draw/stage/mesh.h"

namespace rt::models {

// A quadruped's arms are its front legs; those of a dragon or chicken are its wings.
enum FigureJoint { Hips, Chest, Head, Eyes, Tail, Cape, RightArm, RightHand, LeftArm, LeftHand, RightLeg, LeftLeg, FigureJoints };

// Where a joint is at rest.
Vector3 JointPivot(const Appearance& appearance, FigureJoint joint);

// Knows the clips of UnitMotions and "race_chicken_motions"; any other clip is the idle pose.
Shared<const Rig> MakeFigureRig(const Appearance& appearance);

}  // namespace rt::models
