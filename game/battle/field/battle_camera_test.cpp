#include "game/battle/field/battle_camera_controller.h"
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

TEST_F(BattleCamera, TheFarViewShowsAllUnitsAboveTheCards) {
    constexpr float cards = 0.2f, heroHeight = 3;
    for (auto [nearest, farthest] : {std::pair(-14.f, 0.f), {-14.f, 13.f}, {0.f, 14.f}}) {
        Follow({{}, nearest, farthest});
        EXPECT_GT(camera.WorldToViewport({0, 0, nearest}).y, cards) << nearest;
        EXPECT_LT(camera.WorldToViewport({0, heroHeight, farthest}).y, 1) << farthest;
    }
}

TEST_F(BattleCamera, ADraggedViewStaysWhereThePlayerPutIt) {
    controller.UpdateGestureDelta({100, 0});
    Vector3 dragged = camera.GetTransform().Position();
    Follow({{}, -14, 0});
    EXPECT_EQ(camera.GetTransform().Position(), dragged);
}

}  // namespace
}  // namespace game
