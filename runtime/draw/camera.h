// A view of the world. Flat ones show the canvases, which lie around the world's middle wherever the camera is; the others
// stand in space.
#pragma once
#include <cstdint>
#include <vector>
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Texture;

struct Ray {
    Vector3 origin, direction;
    Vector3 Point(float distance) const { return origin + direction * distance; }
};

class Camera : public Component {
    COMPONENT(Camera, Component)
    FIELDS(flat, layers, fieldOfView, nearPlane, farPlane, background, overlays, renderer, postEffects)

public:
    // A bit for each layer that it shows.
    std::uint32_t Layers() const { return layers; }
    void SetLayers(std::uint32_t to);

    bool flat = false;
    float fieldOfView = 60;  // degrees from bottom to top
    float nearPlane = 0.3f, farPlane = 1000;
    Color background{0, 0, 0, 1};
    std::vector<Ref<Camera>> overlays;  // drawn over its own picture, in this order
    int renderer = 0;
    bool postEffects = true;

    // Pixels of the screen, from the lower left. The third number is the distance ahead of the camera, negative behind it.
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    // The same in shares of the screen.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Ray RayThrough(Vector2 pixel) const;
    // Whether any part of the ball may show.
    bool Sees(Vector3 middle, float radius) const;

    // What it shows now, with its overlays. Without a display the texture stays empty.
    void Render(Texture& to) const;
    // Those that work, the oldest first.
    static const std::vector<Camera*>& All();

private:
    void OnEnable() override;
    void OnDisable() override;
    Vector2 HalfView() const;

    std::uint32_t layers = ~0u;
};

}  // namespace rt
