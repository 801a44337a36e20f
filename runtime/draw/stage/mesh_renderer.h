// Shows a mesh in 3D:  <object><MeshRenderer mesh="castle_red"/></object>
#pragma once
#include "runtime/draw/material.h"
#include "runtime/draw/stage/stage_view.h"

namespace rt {

class MeshRenderer : public Component {
    COMPONENT(MeshRenderer, Component)
    FIELDS(mesh, materials, shading, moving, outline, blobShadow)

public:
    MeshPtr mesh;
    std::vector<MaterialPtr> materials;  // the first one applies to the whole mesh; see Surface::Apply
    Shading shading = Shading::Scenery;
    bool moving = false;  // set it on scenery that changes every frame, or the cached backdrop is lost
    bool outline = true;
    float blobShadow = 0;  // radius in local units

    // The first material, or a neutral one. Other renderers may use it too.
    const Material& SharedMaterial() const;
    // The first material, replaced by a private copy on first use.
    Material& OwnMaterial();
    Bounds LocalBounds() const { return mesh ? mesh->GetBounds() : Bounds(); }
    Bounds WorldBounds() const;
    // Called for each camera before `mesh` is read, so that a subclass can choose a level of detail.
    virtual void BeforeRender(const AffineTransform& /*camera*/) {}
    // The current pose in model space, empty for a rigid mesh. Rendering calls it only for visible meshes.
    virtual std::span<const AffineTransform> Joints() { return {}; }

    // Adds the visible renderers on these layers to the view.
    static void Collect(std::uint32_t layers, float aspect, StageView& view);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    MaterialPtr own;
};

}  // namespace rt
