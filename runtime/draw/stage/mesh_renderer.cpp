/*
 * Lists the enabled mesh renderers and turns those on a camera's layers into draws for its view.
 * Collect lets each one prepare, skips it without a mesh or when culled, and then reads its
 * material and pose. Changing a material through OwnMaterial leaves other users of the shared one
 * alone.
 */
#include "runtime/draw/stage/mesh_renderer.h"

#include "runtime/base/type.h"
#include "runtime/draw/stage/stage_renderer.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(MeshRenderer)

namespace {

std::vector<MeshRenderer*> meshRenderers;

}  // namespace

void MeshRenderer::OnEnable() { meshRenderers.push_back(this); }
void MeshRenderer::OnDisable() { std::erase(meshRenderers, this); }

const Material& MeshRenderer::SharedMaterial() const {
    static const auto& neutral = *new Material;
    return !materials.empty() && materials[0] ? *materials[0] : neutral;
}

Material& MeshRenderer::OwnMaterial() {
    if (materials.empty()) materials.emplace_back();
    // Copies again if another material has since been put in the slot. The copy is made from
    // SharedMaterial() before either pointer is assigned.
    if (!own || materials[0] != own) materials[0] = own = MakeShared<Material>(SharedMaterial());
    return *own;
}

Bounds MeshRenderer::WorldBounds() const {
    auto& world = GetTransform().World();
    auto [center, size] = LocalBounds();
    auto abs = [](Vector3 v) { return Vector3(std::abs(v.x), std::abs(v.y), std::abs(v.z)); };
    // Adds up the absolute axes to enclose the turned box: a cube of size 2 turned 45 degrees
    // about y becomes 2.83 wide and deep, but stays 2 high.
    return {world.Point(center), abs(world.right) * size.x + abs(world.up) * size.y + abs(world.forward) * size.z};
}

void MeshRenderer::Collect(std::uint32_t layers, float aspect, StageView& view) {
    stage::Frustum frustum(view, aspect);
    for (auto* renderer : meshRenderers) {
        if (!renderer->IsWorking() || !(layers >> renderer->GetObject().layer & 1)) continue;
        renderer->BeforeRender(view.camera);
        if (!renderer->mesh) continue;
        MeshDraw draw{.mesh = renderer->mesh.get(),
                      .world = renderer->GetTransform().World(),
                      .surface = {.shading = renderer->shading, .outline = renderer->outline},
                      .moving = renderer->moving};
        // Static scenery is culled later, because it casts shadows from outside the view.
        if ((draw.moving || renderer->shading != Shading::Scenery) && !frustum.Sees(draw)) continue;
        if (!renderer->materials.empty()) draw.surface.Apply(renderer->SharedMaterial());
        draw.joints = renderer->Joints();
        view.meshes.push_back(draw);
        if (renderer->blobShadow > 0) {
            // The blob fades with its mesh: alpha 0.5 and dissolve 0.5 leave 0.42 * 0.25, about
            // 0.1.
            Color shadow = Color::Hex(0x14283C, 0.42f * draw.surface.color.a * (1 - draw.surface.dissolve));
            float radius = renderer->blobShadow * draw.world.right.Length();
            view.quads.AddGroundMark(draw.world.origin, radius, EffectShape::Disc, shadow, 1).order = -1;
        }
    }
}

}  // namespace rt
