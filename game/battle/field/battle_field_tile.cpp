#include "game/battle/field/battle_field_tile.h"

#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/motion/particles.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(BattleFieldTile)
REGISTER(BattleSummonPoint)

void BattleSummonPoint::Init() {
    GetObject().tag = "SummonPoint";
    tile = Get<BattleFieldTile>();
    originColor = tile->meshRenderer->SharedMaterial().GetColor("_Color");
    for (auto& child : GetObject().Children()) child->SetActive(false);

    // A flat hexagon on top of the tile.
    constexpr float radius = 3.35f;
    meshCollider = &GetObject().AddComponent<MeshCollider>();
    meshCollider->isTrigger = true;
    for (int corner = 0; corner < 6; ++corner) {
        meshCollider->vertices.push_back(Quaternion::Euler({0, 60.f * corner, 0}) * Vector3(radius, 0, 0));
        if (corner >= 2) meshCollider->triangles.insert(meshCollider->triangles.end(), {0, corner - 1, corner});
    }
}

void BattleSummonPoint::TurnOn(bool showParticle) {
    meshCollider->SetEnabled(true);
    if (!showParticle) return;
    for (auto& child : GetObject().Children()) child->SetActive(true);
}

void BattleSummonPoint::TurnOff() {
    meshCollider->SetEnabled(false);
    for (auto* system : GetObject().GetAllInChildren<ParticleSystem>()) system->Stop();
}

void BattleSummonPoint::SetColor(bool onRaycastHit) {
    tile->meshRenderer->OwnMaterial().SetColor("_Color", onRaycastHit ? Color{0.53f, 0.67f, 0.78f, 1} : originColor);
}

}  // namespace game
