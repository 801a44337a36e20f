#include "game/battle/field/battle_field_manager.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/game_layer.h"
#include "runtime/draw/camera.h"

namespace game {

REGISTER(BattleFieldManager)

Routine BattleFieldManager::Init(BattleFieldData battleFieldData, Action<> onCompleted) {
    auto isLoaded = MakeShared<bool>(false);
    Game::SceneManager().LoadAdditiveScene(battleFieldData.sceneIndex, {this, [isLoaded] { *isLoaded = true; }});
    while (!*isLoaded) co_await NextFrame();

    bool isOffence = Game::BattleInfo->QuestData()->BattleMode != EBattleMode::Defense;
    tileController = MakeShared<BattleTileController>(std::move(battleFieldData), isOffence);
    co_await tileController->Build({});
    SetUpCamera();
    onCompleted();
}

void BattleFieldManager::SetUpCamera() {
    auto& mainCamera = *SceneMainCamera::Instance();
    auto& object = mainCamera.Cam().GetObject();
    if (auto* parent = object.Parent()) {
        LogError("看到此訊息請通知程式(ObjName) : " + object.name);     // tell the programmers
        LogError("看到此訊息請通知程式(CamParent) : " + parent->name);  // tell the programmers
    }
    mainCamera.Cam().SetLayers(~LayerMaskOf(EGameLayer::UI, EGameLayer::UITop, EGameLayer::RenderTextureObject));
    cameraController.Init(mainCamera.Cam(),
                          Game::IsCameraPlayerInitPos() ? tileController->GetInitialCameraLookAtPosition() : Vector3());
    mainCamera.SetDrag(this);
    mainCamera.SetPinch(this);
    mainCamera.SetPhysicRaycasterMask(LayerMaskOf(EGameLayer::FunctionCollider));
}

void BattleFieldManager::PlayBattleVictoryAnimation(Action<> onComplete) {
    if (Game::BattleInfo->QuestData()->BattleMode == EBattleMode::Defense) return;
    cameraController.StartBattleVictoryCameraPerform(tileController->GetFinalCameraLookAtPosition(), std::move(onComplete));
}

void BattleFieldManager::OnUpdate() {
    if (Game::BattleInfo->IsSimulation()) return;
    cameraController.ZoomInOutCamera(Input::Wheel().y);
    if (auto crowd = FindCrowd()) cameraController.Follow(*crowd);
}

std::optional<BattleCrowd> BattleFieldManager::FindCrowd() const {
    auto& units = *Game::BattleUnitManager;
    if (!units.PlayerCamp() || !units.EnemyCamp()) return {};
    bool hasPlayer = !Game::IsEvEBattle(Game::BattleInfo->QuestType());
    BattleCrowd crowd;
    int watched = 0;
    for (auto& camp : {units.PlayerCamp(), units.EnemyCamp()})
        for (auto& unit : camp->Units()) {
            if (!IsInBattle(unit) || !unit->UnitData()->IsNotBuilding()) continue;
            Vector3 position = unit->Position();
            crowd.nearest = std::min(crowd.nearest, position.z);
            crowd.farthest = std::max(crowd.farthest, position.z);
            if (unit->UnitData()->BodySize == EBodySize::Gigantic) crowd.giant = std::max(crowd.giant, position.z);
            if (hasPlayer && camp != units.PlayerCamp()) continue;
            crowd.rear = std::min(crowd.rear, position.z);
            crowd.center += position;
            ++watched;
        }
    if (watched == 0) return {};
    crowd.center = crowd.center / float(watched);
    return crowd;
}

void BattleFieldManager::OnDisable() {
    if (auto updates = Engine::UpdateManager()) updates->RemoveUpdateHandler(this);
}

}  // namespace game
