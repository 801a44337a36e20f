/*
 * Moves one camera transform through the shots of a race, with the geometry of each shot left to
 * race_shots. Init comes first: it subscribes to the leader's position, which then arrives over
 * the event bus, while the other shots are direct calls from the scene root. As the camera
 * follows, its x comes from the leader at once, but lookPosZ glides between lanes in a tween of
 * its own. The animator stays off until the result, because it would write to the same transform
 * as these shots.
 */
#include "game/minigames/racing/chicken_racing_camera_manager.h"

#include "game/minigames/racing/chicken_racing_event.h"
#include "game/minigames/racing/race_shots.h"
#include "runtime/motion/animator.h"

namespace game {

REGISTER(ChickenRacingCameraManager)

void ChickenRacingCameraManager::Init() {
    auto follow = [this](const EventArguments& leader) { OnTargetChickenRacing(*leader.Get<Vector3>(0), *leader.Get<bool>(1)); };
    OnRaceEvent(EChickenRacingEvent::CHICKENRACING_TARGET_CHICKEN_RACING, {this, follow});
    EnableResultAnimation(false);
    mainCamera->SetActive(true);
    race_shots::FaceRunners(mainCamera->GetTransform());
}

void ChickenRacingCameraManager::OnReady(Action<> onCompleted) {
    race_shots::PlayOpening(mainCamera->GetTransform()).OnComplete(std::move(onCompleted));
}

void ChickenRacingCameraManager::OnBegin() { race_shots::ShowStartLine(mainCamera->GetTransform()); }

void ChickenRacingCameraManager::OnTargetChickenRacing(Vector3 chickenPos, bool changeTargetZ) {
    race_shots::PlaceBesideTrack(mainCamera->GetTransform(), race_shots::FollowX(chickenPos.x));
    UpdateLookPos(chickenPos, changeTargetZ);
}

void ChickenRacingCameraManager::UpdateLookPos(Vector3 chickenPos, bool changeTargetZ) {
    // Compares with the last target rather than with lookPosZ, so a turn in progress is not
    // started again at each event.
    if (changeTargetZ && chickenPos.z != targetPosZ) {
        targetPosZ = chickenPos.z;
        if (!LookAtPosTweener) LookAtPosTweener = TweenTo(this, &ChickenRacingCameraManager::lookPosZ, targetPosZ, 1);
        race_shots::ChangeLane(LookAtPosTweener, lookPosZ, targetPosZ);
    }
    // Needed even when the lane is unchanged: x moves on, and lookPosZ may still be between two
    // lanes.
    race_shots::LookAtTrack(mainCamera->GetTransform(), chickenPos.x, lookPosZ);
}

void ChickenRacingCameraManager::OnFirstChickenGoal(Action<> onCompleted) {
    race_shots::PlayPullBack(mainCamera->GetTransform()).OnComplete(std::move(onCompleted));
}

void ChickenRacingCameraManager::ShowRaceResult() {
    race_shots::ResetForResult(mainCamera->GetTransform());
    EnableResultAnimation(true);
}

void ChickenRacingCameraManager::EnableResultAnimation(bool on) {
    if (auto* animator = mainCamera->GetInParents<Animator>()) animator->SetEnabled(on);
}

}  // namespace game
