/*
 * Simulates fingers on a surface and compares the gestures reported with an expected string of
 * events. The fixture is itself the handler for drags and pinches, and TakeEvents empties the
 * record so that each step is checked alone. Further tests cover lost releases, the shared
 * multi-touch switch and touches beside a polygon.
 */
#include "framework/ui/controls/gesture/gesture_sensors.h"

#include <gtest/gtest.h>

#include "framework/core/scene/scene_main_camera.h"
#include "framework/ui/controls/gesture/hit_areas.h"
#include "framework/ui/controls/test_finger.h"
#include "runtime/base/log.h"
#include "runtime/content/template.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/physics/physics_raycaster.h"

namespace Norvane {
namespace {

class GestureTest : public testing::Test,
                    public Entity,
                    public IDragGestureHandler,
                    public IPinchGestureHandler,
                    public BeginDragHandler,
                    public EndDragHandler {
protected:
    // Only the horizontal part is recorded, rounded so that float noise cannot break the
    // comparison.
    void ProcessDragGesture(Vector2 by) override { events += "drag " + std::to_string(int(std::round(by.x))) + " "; }
    void ProcessPinchGesture(float by) override { events += "pinch " + std::to_string(int(std::round(by))) + " "; }
    void OnBeginDrag(const PointerEvent&) override { events += "begin "; }
    void OnEndDrag(const PointerEvent&) override { events += "end "; }
    std::string TakeEvents() { return std::exchange(events, {}); }

    Finger one{0}, two{1}, three{2};
    std::string events;
    LogWatch log;
};

// The first and second finger come down 200 pixels apart.
TEST_F(GestureTest, SceneIsDraggedAndPinched) {
    Instantiate(*ReadLayout(R"(<object name="camera"><Camera/><SceneMainCamera/></object>)", "scene"));
    // The layout gives the camera object no tag, so the component logs this message and sets the
    // tag itself.
    EXPECT_TRUE(log.Has("主照相機的tag需要設定成MainCamera"));
    auto& camera = *SceneMainCamera::Instance();
    EXPECT_EQ(camera.GetObject().tag, "MainCamera");
    camera.SetDrag(this, this, this);
    camera.SetDrag(nullptr);  // changes nothing
    camera.SetPinch(this);

    one.Down("gestureCollider", {-900, 0});  // at the edge
    one.Move({20, 0});
    EXPECT_EQ(TakeEvents(), "begin drag 20 ");
    two.Down("gestureCollider", {-680, 0});
    // The first finger is at -880 and this one goes from -680 to -630, so the distance is 250.
    two.Move({50, 0});
    EXPECT_EQ(TakeEvents(), "begin pinch 250 ");  // the first delta is relative to 0
    // Moving from -880 to -890 widens the distance from 250 to 260.
    one.Move({-10, 0});
    EXPECT_EQ(TakeEvents(), "pinch 10 ");
    three.Down("gestureCollider");
    // Three fingers are down, so this is neither a drag nor a pinch.
    one.Move({-10, 0});
    EXPECT_EQ(TakeEvents(), "");
    three.Up();
    two.Up();
    StepFrame();
    // Discards the events of the second finger's release, so only the remaining finger's drag is
    // checked.
    TakeEvents();
    one.Move({5, 0});
    EXPECT_EQ(TakeEvents(), "drag 5 ");
    one.Up();
    EXPECT_EQ(TakeEvents(), "end ");

    camera.SetPinch(nullptr);
    // With an empty mask the raycaster hits nothing, so the touch never reaches the sensor.
    camera.SetPhysicRaycasterMask(0);
    one.Down("gestureCollider");
    one.Move({20, 0});
    EXPECT_EQ(TakeEvents(), "");
}

// A screen opens under a held finger and switches the scene's camera off: the release is lost.
TEST_F(GestureTest, ForgetsFingersWhenItIsSwitchedOff) {
    auto& area = Instantiate(
        *ReadLayout(R"(<node name="area" at="center" size="1000"><EmptyGraphicSensor/><MultiGestureSensor/></node>)", "area"));
    area.Get<MultiGestureSensor>()->Init(this, this, nullptr, nullptr);
    one.Down("area");
    // The finger is still down here, so its release below does not reach the sensor.
    area.SetActive(false);
    one.Up();
    area.SetActive(true);
    one.Down("area", {-100, 0});
    two.Down("area", {100, 0});
    two.Move({50, 0});
    // Had the lost finger stayed listed, three would be counted and no pinch reported. The fingers
    // end at -100 and 150, which is 250 apart.
    EXPECT_EQ(TakeEvents(), "pinch 250 ");
    one.Up();
    two.Move({50, 0});
    // The finger left over drags, although it was the second to come down.
    EXPECT_EQ(TakeEvents(), "drag 50 ");
}

TEST_F(GestureTest, SeveralFingersCountWhileASensorLives) {
    // Starts from a known value, since the switch is global and outlives a test.
    Input::multiTouch = false;
    auto tree = ReadLayout(R"(<node name="a" at="center" size="100"><PinchGestureSensor/></node>)", "a");
    auto &a = Instantiate(*tree), &b = Instantiate(*tree);
    EXPECT_TRUE(Input::multiTouch);
    a.DestroyNow();
    EXPECT_TRUE(Input::multiTouch);
    b.DestroyNow();
    EXPECT_FALSE(Input::multiTouch);
}

TEST_F(GestureTest, PolygonsLetTouchesThroughBesideThem) {
    Instantiate(*ReadLayout(R"(
        <node name="back" at="center" size="900">
          <Graphic/>
          <node name="front" at="center" size="400">
            <Polygon2DSensor polygonCollider="-200,-200 0,200 200,-200 0,-100"/>
          </node>
        </node>)",
                            "back"));
    auto hit = [](Vector2 at) { return EventSystem::HitAt(CanvasToPixel(at)).object->name; };
    EXPECT_EQ(hit({0, 0}), "front");
    // Inside the 400-pixel box of the front node but left of the slanted edge, which is at x = -25
    // for this height.
    EXPECT_EQ(hit({-150, 150}), "back");
    // Lies in the notch, below the point at y = -100.
    EXPECT_EQ(hit({0, -150}), "back");
    // Lies in the left leg, where the polygon spans y from -175 to -100.
    EXPECT_EQ(hit({-150, -150}), "front");
}

}  // namespace
}  // namespace Norvane
