// The camera shots of a chicken race, in world coordinates. The lanes are spaced along z, and run along x from -13.5 to
// the goal line at 14.5.
#pragma once
#include "game/ui/screen.h"

namespace game::race_shots {

inline constexpr float startX = -13.5f;

inline void LookAtTrack(Transform& camera, float x, float z) {
    camera.SetRotation(Quaternion::LookRotation(Vector3(x, -0.254f, z) - camera.Position()));
}

inline void FaceRunners(Transform& camera) { camera.SetRotation(Quaternion::Euler({0, -90, 0})); }

// Passes in front of the runners on their marks.
inline Tween PlayOpening(Transform& camera) {
    KillTweens(&camera);
    return MoveWorld(&camera, {-9.1f, 0.25f, 2.95f}, 3).From(Vector3(-9.1f, 0.25f, -2.9f)).SetEase(Ease::InOutSine);
}

// The camera slides beside the track at half the leader's speed.
inline float FollowX(float leaderX) { return (leaderX - startX) / 28 * 13.986f - 7.5f; }
inline void PlaceBesideTrack(Transform& camera, float x) { camera.SetPosition({x, 8, -12}); }

inline void ShowStartLine(Transform& camera) {
    PlaceBesideTrack(camera, FollowX(startX));
    LookAtTrack(camera, startX, 0);
}

// Replays the tween of the z that the camera looks at, from one lane to another.
inline void ChangeLane(const Tween& look, float fromZ, float toZ) {
    LogInfo(Format("targetPosZ: {0}", toZ));
    look.Keep().SetEase(Ease::InOutSine).From(fromZ).To(toZ).SetLength(std::abs(toZ - fromZ) * 0.5f).Restart();
}

inline Tween PlayPullBack(Transform& camera) {
    KillTweens(&camera);
    return MoveWorld(&camera, {3.3165f, 11.24805f, -16.80317f}, 3).From(Vector3(6.486f, 8, -12)).SetEase(Ease::OutSine);
}

// The animation of the result view starts from the origin.
inline void ResetForResult(Transform& camera) {
    camera.SetRotation({});
    camera.SetPosition({});
}

}  // namespace game::race_shots
