// Test helper: simulates touches on objects found by name.
#pragma once
#include <stdexcept>
#include "runtime/draw/camera.h"
#include "runtime/input/input.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

// Keeps the last touch position, so Move is relative to it and Up releases there. A frame is
// stepped after each event, so the event has been processed when the call returns.
class Finger {
public:
    explicit Finger(int touch = 0) : touch(touch) {}

    // The offset is in canvas units and is scaled to pixels.
    void Down(std::string_view name, Vector2 beside = {}) {
        auto* object = World::Main().root.FindAnywhere(name);
        if (!object) throw std::invalid_argument("there is no " + std::string(name));
        Send(DeviceEvent::Press, PixelOf(object->GetTransform()) + beside * PixelsPerUnit());
    }
    void Move(Vector2 by) { Send(DeviceEvent::Move, at + by * PixelsPerUnit()); }
    void Up() { Send(DeviceEvent::Release, at); }
    // The frames stepped by the press and the release come on top of the given time.
    void Hold(std::string_view name, double seconds) {
        Down(name);
        StepFrames(seconds);
        Up();
    }
    void Tap(std::string_view name) { Hold(name, 0.05); }

private:
    // UI objects are located by the center of their rectangle, others through the first camera
    // that is not flat. Without such a camera the result is the origin.
    static Vector2 PixelOf(Transform& place) {
        if (auto* rect = place.AsRect()) return CanvasToPixel(rect->ToWorld(rect->GetRect().Center()).XY());
        for (auto* camera : Camera::All())
            if (!camera->flat) return camera->WorldToScreen(place.Position()).XY();
        return {};
    }
    void Send(DeviceEvent::Kind kind, Vector2 to) {
        at = to;
        Input::Send({kind, touch, at});
        StepFrame();
    }
    const int touch;
    Vector2 at;
};

}  // namespace rt
