// Builds a battle field with its tiles and buildings, seen by the battle's far camera.
#pragma once
#include "placeholders/scenery/battle_field.h"
#include "runtime/content/template.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/object/transform.h"

namespace rt::models {

// The offset (0, 0, -distance) is turned by the same rotation as the camera, so the camera backs
// away along its own line of sight. That keeps lookAt in the middle of the view at any pitch or
// distance.
inline void AimCamera(Camera& camera, Vector3 lookAt, float pitch, float distance) {
    Quaternion rotation = Quaternion::Euler({pitch, 0, 0});
    camera.GetTransform().SetRotation(rotation);
    camera.GetTransform().SetPosition(lookAt + rotation * Vector3(0, 0, -distance));
}

inline Camera& BuildTestField(int style) {
    Instantiate(*GetContent<Template>(std::string("field_") + BiomeOfStyle(style).name)->object);
    // One digit for each tile, in the order of BattleTileCenters. The 28 digits must cover all the
    // centers, because kinds[i] is not checked against the end.
    constexpr std::string_view kinds = "3151336152161625152164246415";
    auto centers = BattleTileCenters();
    for (std::size_t i = 0; i < centers.size(); ++i) {
        // The style and the digit make the address: style 2 and kind 3 give "b002_3".
        auto& tile = Instantiate(*GetContent<Template>("b00" + std::to_string(style) + "_" + kinds[i])->object).GetTransform();
        tile.SetPosition(centers[i]);
        // A hexagon fits its own outline again after each turn of 60 degrees, so tiles of one kind
        // look different but still line up.
        tile.SetRotation(Quaternion::Euler({0, float(i * 60), 0}));
    }
    // The numbers are indices into centers, so there must be at least 26 tiles. Each name serves
    // both as the object's name and as the mesh's address.
    for (auto [tile, mesh] : {std::pair(25u, "castle_red"), {21, "tower_red"}, {23, "tower_red"}}) {
        auto& building = Object::Create(mesh).AddComponent<MeshRenderer>();
        building.mesh = GetContent<Mesh>(mesh);
        building.GetTransform().SetPosition(centers[tile]);
    }
    auto& camera = Object::Create("camera").AddComponent<Camera>();
    camera.fieldOfView = 30;
    AimCamera(camera, {}, 41, 57);
    return camera;
}

}  // namespace rt::models
