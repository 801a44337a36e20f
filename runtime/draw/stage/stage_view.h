// Everything that one 3D camera renders, as plain data. Cameras fill it from components; code that only needs an image, such
// as a portrait, fills it directly:
//
//  StageView view{.camera = LookingAt({0, 2, -6}, {0, 2, 0}), .fieldOfView = 25};
//  view.meshes.push_back({.mesh = mesh.get(), .joints = pose, .surface = {.shading = Shading::Toon}});
//  RenderStage(view, *texture);
#pragma once
#include "runtime/draw/stage/effect_quads.h"
#include "runtime/draw/stage/lighting.h"
#include "runtime/draw/stage/mesh.h"

namespace rt {

// Scenery: vertex-lit, with sun shadows and fog. Toon: two bands and an outline, no fog. Unlit: the plain colors.
// Flat: unlit, two-sided and blended in triangle order, for 2D skeletons.
ENUM(Shading, Scenery, Toon, Unlit, Flat)

struct Surface {
    Shading shading = Shading::Scenery;
    Color color;  // multiplies the mesh's colors; alpha below 1 is transparent
    float grey = 0, flash = 0, dissolve = 0;
    float rim = 0;  // width of a colored rim light, 0 to 1
    Color rimColor = Color::Hex(0xFFF2B8);
    bool outline = true;               // Toon only
    const Texture* texture = nullptr;  // replaces the mesh's own textures

    // Reads "_Color", "_BaseColor" (#CCCCCC is neutral), "_GreyScale", "_Flash", "_FlatRimSize", "_RimColor", "_MainTex",
    // "_Dissolve" and the dissolve pair of the character shader.
    void Apply(const Material& material);
};

struct MeshDraw {
    const Mesh* mesh = nullptr;
    AffineTransform world;
    std::span<const AffineTransform> joints;  // in model space; empty for the rest pose
    Surface surface;
    bool moving = false;  // scenery that is not cached and casts no shadow
};

struct StageView {
    AffineTransform camera;  // without scale
    float fieldOfView = 30, nearPlane = 0.3f, farPlane = 1000;
    float orthographicSize = 0;  // half the height of the view; 0 for perspective
    Color background{0, 0, 0, 0};
    Lighting lighting;
    bool sky = false;
    Color vignette{0, 0, 0, 0};  // blended into the scenery towards the corners
    Vector3 shadowCenter;
    float shadowRadius = 0;
    std::vector<MeshDraw> meshes;
    EffectQuads quads;  // set quads.camera before adding billboards
};

AffineTransform LookingAt(Vector3 from, Vector3 to);

// Renders with antialiasing. Does nothing without a GL context.
void RenderStage(const StageView& view, Texture& target);

}  // namespace rt
