#include "game/battle/field/battle_camera_controller.h"
#include "game/battle/field/cut_scene_camera.h"
#include "game/battle/skills/test_duel.h"
#include "runtime/draw/camera.h"

namespace game {
namespace {

class BattleCamera : public DuelTest {
protected:
    BattleCamera() {
        controller.Init(camera, {});
        controller.SwitchCameraMode(false);
        controller.Run({});
        StepFrames(2);
    }
    void Follow(const BattleCrowd& crowd) {
        for (int i = 0; i < 300; ++i, StepFrame()) controller.Follow(crowd);
    }

    Camera& camera = SceneMainCamera::Instance()->Cam();
    BattleCameraController controller;
};

TEST_F(BattleCamera, TheFarViewShowsAllUnitsBetweenTheTimerAndTheCards) {
    constexpr float cards = 0.2f, timer = 0.9f, heroHeight = 3;
    for (auto [nearest, farthest] : {std::pair(-14.f, 0.f), {-14.f, 13.f}, {0.f, 14.f}}) {
        Follow({{}, nearest, farthest});
        EXPECT_GT(camera.WorldToViewport({0, 0, nearest}).y, cards) << nearest;
        EXPECT_LT(camera.WorldToViewport({0, heroHeight, farthest}).y, timer) << farthest;
    }
}

TEST_F(BattleCamera, TheNearViewShowsTheRearmostUnitAndDoesNotJumpWhenItIsTouched) {
    constexpr float cards = 0.23f;
    controller.SwitchCameraMode(true);
    Follow({.center = {18, 0, 2}, .rear = -10});
    EXPECT_GT(camera.WorldToViewport({15, 0, -10}).y, cards);
    Vector3 followed = camera.GetTransform().Position();
    controller.UpdateGestureDelta({});
    EXPECT_EQ(camera.GetTransform().Position(), followed);
}

TEST_F(BattleCamera, AGiantsHeadIsBelowTheBossHpBar) {
    constexpr float cards = 0.2f, hpBar = 0.8f, giantHeight = 6;
    for (bool isNear : {false, true}) {
        controller.SwitchCameraMode(isNear);
        Follow({{0, 0, -4}, -6, 2, /*rear=*/-6, /*giant=*/2});
        EXPECT_LT(camera.WorldToViewport({0, giantHeight, 2}).y, hpBar) << isNear;
        EXPECT_GT(camera.WorldToViewport({0, 0, -6}).y, cards) << isNear;
    }
}

TEST_F(BattleCamera, ADraggedViewStaysWhereThePlayerPutIt) {
    controller.UpdateGestureDelta({100, 0});
    Vector3 dragged = camera.GetTransform().Position();
    Follow({{}, -14, 0});
    EXPECT_EQ(camera.GetTransform().Position(), dragged);
}

TEST_F(BattleCamera, TheCloseUpOfACutSceneHidesBystanders) {
    auto isSeen = [this](const UnitRef& unit) { return (camera.Layers() >> unit->GetObject().layer & 1) != 0; };
    bystander->Kill();
    caster->CutSceneCamera->Launch({});
    for (auto& unit : {ally, target, bystander}) EXPECT_FALSE(isSeen(unit));
    caster->CutSceneCamera->CompleteCutSceneEffect();
    for (auto& unit : {ally, target, bystander}) EXPECT_TRUE(isSeen(unit));
}

TEST_F(BattleCamera, ACutSceneShowsTheCasterAndAllTargets) {
    auto& cutScene = *caster->CutSceneCamera;
    for (int type : {0, 1, 2, 3})
        for (Vector3 at : {Vector3(0, 0, -14), {14, 0, 3}, {-10, 0, 12}}) {
            target->GetTransform().SetPosition(at);
            auto skill = Strike();
            skill->CameraType = ESkillCameraType(type);
            cutScene.LaunchSkipUltCamera();
            cutScene.SetSkillTargets(*skill, {target});
            for (auto& unit : {caster, target}) {
                Vector3 seen = camera.WorldToViewport(unit->Position());
                EXPECT_TRUE(seen.x > 0 && seen.x < 1 && seen.y > 0.1f && seen.y < 0.9f) << type << " " << at.x << " " << at.z;
            }
            cutScene.CompleteCutSceneEffect();
        }
}

}  // namespace
}  // namespace game
