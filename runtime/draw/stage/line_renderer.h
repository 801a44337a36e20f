// Lines, trails and sprites in 3D.
#pragma once
#include "runtime/draw/material.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/stage/effect_quads.h"
#include "runtime/object/component.h"

namespace rt {

// A polyline that faces the camera. Width and color are interpolated from the first point to the last.
class LineRenderer : public Component, public QuadSource {
    COMPONENT(LineRenderer, Component)
    FIELDS(points, worldSpace, loop, startWidth, endWidth, startColor, endColor, material)

public:
    std::vector<Vector3> points;
    bool worldSpace = true, loop = false;
    float startWidth = 0.2f, endWidth = 0.2f;
    Color startColor, endColor;
    MaterialPtr material;  // its "_Color" multiplies the line's
    void AddQuads(EffectQuads& quads) override;

protected:
    void OnEnable() override { ShowQuads(*this); }
    void OnDisable() override { HideQuads(); }
};

// A line through the recent positions of its object. It records them only while a camera renders it.
class TrailRenderer : public LineRenderer {
    COMPONENT(TrailRenderer, LineRenderer)
    FIELDS(time)

public:
    TrailRenderer() { endWidth = 0; }
    float time = 0.25f;  // how long a position stays in the trail, in seconds
    void Clear();
    void AddQuads(EffectQuads& quads) override;

private:
    void OnDisable() override;
    std::vector<double> recordedAt;  // parallel to points, newest first
};

// A textured sprite in the x, y plane of its object, or facing the camera.
class SpriteRenderer : public Component, public QuadSource {
    COMPONENT(SpriteRenderer, Component)
    FIELDS(sprite, color, pixelsPerUnit, billboard, sortingOrder)

public:
    SpritePtr sprite;
    Color color;
    float pixelsPerUnit = 100;
    bool billboard = false;
    int sortingOrder = 0;
    void AddQuads(EffectQuads& quads) override;

private:
    void OnEnable() override { ShowQuads(*this); }
    void OnDisable() override { HideQuads(); }
    SpritePtr rasterized;  // the procedural sprite that `pixels` shows
    Shared<const Texture> pixels;
};

}  // namespace rt
