// Shows a mesh in the pose that its rig gives for the current clip of the nearest Animator, on this object or above.
#pragma once
#include "runtime/draw/stage/mesh_renderer.h"

namespace rt {

class SkinnedMeshRenderer : public MeshRenderer {
    COMPONENT(SkinnedMeshRenderer, MeshRenderer)
    FIELDS(clip)

public:
    SkinnedMeshRenderer() { shading = Shading::Toon; }
    std::string clip = "idle";  // loops while there is no animator, or its state has no clip
    std::span<const AffineTransform> Joints() override;

private:
    std::vector<AffineTransform> joints;
};

}  // namespace rt
