// A view of the world. A flat camera renders the canvases, which are centered on the origin regardless of its position;
// any other camera has a perspective projection.
#pragma once
#include <cstdint>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

struct Ray {
    Vector3 origin, direction;
    Vector3 Point(float distance) const { return origin + direction * distance; }
};

class Camera : public Component {
    COMPONENT(Camera, Component)
    FIELDS(flat, layers, fieldOfView, nearPlane, farPlane, background, overlays, renderer, postEffects, offscreen)

public:
    // A bit mask of the layers that it renders.
    std::uint32_t Layers() const { return layers; }
    void SetLayers(std::uint32_t to);

    bool flat = false;
    float fieldOfView = 60;  // vertical, in degrees
    float nearPlane = 0.3f, farPlane = 1000;
    Color background{0, 0, 0, 1};
    std::vector<Ref<Camera>> overlays;        // rendered on top of its own image, in this order
    static constexpr int dimmedRenderer = 1;  // darkens the image, so that its overlays stand out
    int renderer = 0;
    bool postEffects = true;  // see PostProcessVolume
    bool offscreen = false;   // renders only on request, for example for a CameraView
    Shared<Texture> target;   // if set, it renders into this texture every frame instead of to the screen

    // Screen pixels from the lower left; z is the distance in front of the camera, negative behind it.
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    // The same in viewport coordinates (0 to 1).
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Ray RayThrough(Vector2 pixel) const;
    // Frustum test for a sphere.
    bool Sees(Vector3 middle, float radius) const;

    // Renders the current view with its overlays. Without a GL context the texture stays empty.
    void Render(Texture& to) const;
    // The enabled cameras, oldest first.
    static const std::vector<Camera*>& All();

private:
    void OnEnable() override;
    void OnDisable() override;
    Vector2 HalfView() const;

    std::uint32_t layers = ~0u;
};

}  // namespace rt
