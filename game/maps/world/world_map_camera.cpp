#include "game/maps/world/world_map_camera.h"

#include "game/maps/map_utils.h"
#include "game/maps/world/world_map_stage.h"
#include "runtime/physics/body.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(WorldMapCameraPosition)
REGISTER(WorldMapCamera)

void WorldMapCamera::Awake() {
    SceneMainCamera::Awake();
    Instance = this;
    for (auto& entry : sceneStagePositions) stagePositions[entry.Id] = entry.Position;
}

void WorldMapCamera::Update() {
    auto& eye = GetTransform();
    auto hit = CastRay({eye.Position(), eye.Rotation() * Vector3(0, 0, 1)});
    Transform* target = hit.collider ? &hit.collider->GetTransform() : nullptr;
    if (!target || target != current.get()) {
        current = target;
        auto* stage = target ? target->Get<WorldMapStage>() : nullptr;
        stageId = stage ? stage->Index() : "";
    }
    stagePosition = stageId.empty() ? Vector3() : SceneToCanvas(current->Position());
}

void WorldMapCamera::AddForce(Vector3 force) { camRigidbody->velocity += force; }

Tween WorldMapCamera::FocusOn(int mainstoryId) {
    return MoveWorld(&GetTransform(), StopAndLocate(mainstoryId), 0.8).SetEase(Ease::OutQuint);
}

void WorldMapCamera::FocusOnImmediately(int mainstoryId) { GetTransform().SetPosition(StopAndLocate(mainstoryId)); }

Vector3 WorldMapCamera::StopAndLocate(int mainstoryId) {
    camRigidbody->velocity = {};
    auto found = stagePositions.find(mainstoryId);
    if (found == stagePositions.end())
        // "No camera position: the designers must add it"
        LogError(Format("::{0}:: 未找到mainstoryId={1}的攝影機座標，請企劃補上", GetType().name, mainstoryId));
    Vector2 target = found == stagePositions.end() ? sceneStagePositions.at(0).Position : found->second;
    return {target.x, GetTransform().Position().y, target.y};
}

WorldMapCamera::Stage WorldMapCamera::GetStage() const {
    int difficulty = int(Game::MainStoryDifficulty());
    return {difficulty == 0 ? stageId : std::to_string(difficulty) + stageId, stagePosition};
}

}  // namespace game
