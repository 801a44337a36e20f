/*
 * Converts points between the world, the viewport and the screen, tests visibility and renders a
 * camera into a texture on request. The screen conversions and RayThrough build on the viewport
 * ones, which have a flat case based on the canvas and a perspective case based on HalfView.
 * Enabled cameras enter themselves in one global list and leave it when disabled.
 */
#include "runtime/draw/camera.h"

#include "runtime/base/type.h"
#include "runtime/draw/camera_stack.h"
#include "runtime/draw/device.h"
#include "runtime/draw/texture.h"
#include "runtime/object/scene.h"
#include "runtime/object/transform.h"
#include "runtime/ui/canvas.h"

#include <numbers>

namespace rt {

REGISTER(Camera)

namespace {

std::vector<Camera*> cameras;

}  // namespace

const std::vector<Camera*>& Camera::All() { return cameras; }
void Camera::OnEnable() { cameras.push_back(this); }
void Camera::OnDisable() { std::erase(cameras, this); }

void Camera::SetLayers(std::uint32_t to) {
    if (layers == to) return;
    layers = to;
    ++World::changes;
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    auto& here = GetTransform();
    if (flat) {
        Vector2 pixel = CanvasToPixel(point.XY());
        return {pixel.x / ScreenPixels().x, pixel.y / ScreenPixels().y, point.z - here.Position().z};
    }
    Vector3 seen = here.Rotation().Inverse() * (point - here.Position());
    // At 90 degrees, a point 5 ahead and 5 up has half.y = 5 and so a y of 1, the upper edge.
    // Depth 0 would divide by zero. Behind the camera half is negative, which mirrors x and y, so
    // callers must check z.
    Vector2 half = HalfView() * (seen.z != 0 ? seen.z : 1e-6f);
    return {0.5f + seen.x / half.x / 2, 0.5f + seen.y / half.y / 2, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
    auto& here = GetTransform();
    if (flat) {
        Vector2 at = PixelToCanvas(point.XY() * ScreenPixels());
        return {at.x, at.y, here.Position().z + point.z};
    }
    Vector2 half = HalfView() * point.z;
    return here.Position() + here.Rotation() * Vector3((point.x * 2 - 1) * half.x, (point.y * 2 - 1) * half.y, point.z);
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    Vector3 fraction = WorldToViewport(point);
    return {fraction.x * ScreenPixels().x, fraction.y * ScreenPixels().y, fraction.z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    return ViewportToWorld({point.x / ScreenPixels().x, point.y / ScreenPixels().y, point.z});
}

Ray Camera::RayThrough(Vector2 pixel) const {
    Vector3 from = ScreenToWorld({pixel.x, pixel.y, nearPlane});
    return {from, (ScreenToWorld({pixel.x, pixel.y, nearPlane + 1}) - from).Normalized()};
}

bool Camera::Sees(Vector3 middle, float radius) const {
    if (flat) return CanvasRect().Expanded(radius).Contains(middle.XY());
    auto& here = GetTransform();
    Vector3 seen = here.Rotation().Inverse() * (middle - here.Position());
    if (seen.z + radius < nearPlane || seen.z - radius > farPlane) return false;
    // Compares the distance to a side plane with the radius, both multiplied by the root: with
    // slope 1, depth 10 and radius 1, aside may reach 11.41. A sphere just outside a corner can
    // still pass.
    auto inside = [&](float aside, float slope) {
        return std::abs(aside) - slope * seen.z <= radius * std::sqrt(1 + slope * slope);
    };
    return inside(seen.x, HalfView().x) && inside(seen.y, HalfView().y);
}

// Half the size of the view at distance 1.
Vector2 Camera::HalfView() const {
    // Degrees times pi / 360 is half the angle in radians.
    float half = std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
    Vector2 pixels = target ? Vector2{float(target->width), float(target->height)} : ScreenPixels();
    return {half * pixels.x / pixels.y, half};
}

void Camera::Render(Texture& to) const {
    if (!CanDraw()) return;
    // One stack per nesting level, kept for its memory: a CameraView renders while the canvases are being painted.
    static auto& stacks = *new std::array<CameraStack, 3>;
    static std::size_t depth = 0;
    struct Level {
        Level() { ++depth; }
        ~Level() { --depth; }
    } level;
    // The bounds check throws on a fourth nested level, and the destructor of Level restores depth
    // even then.
    auto& stack = stacks.at(depth - 1);
    stack.Set(*this);
    stack.Collect({float(to.width), float(to.height)});
    stack.Render(&to, stage::Mode::Still);
}

}  // namespace rt
