// Whatever shows on a canvas, and can be touched there.
#pragma once
#include "runtime/base/math.h"
#include "runtime/draw/material.h"
#include "runtime/object/component.h"

namespace rt {

class Painter;
class RectTransform;

class Graphic : public Component {
    COMPONENT(Graphic, Component)
    FIELDS(color, material, raycastTarget, raycastPadding)

public:
    Color GetColor() const { return color; }
    void SetColor(Color to);
    // None: it looks as it is.
    const MaterialPtr& GetMaterial() const { return material; }
    void SetMaterial(MaterialPtr to);
    bool RaycastTarget() const { return raycastTarget; }
    void SetRaycastTarget(bool on) { raycastTarget = on; }
    RectTransform& GetRectTransform() const;

    // In its own space.
    virtual void Paint(Painter&) {}
    // All that it may paint: whoever paints beyond the rectangle says so here, or vanishes early in a scrolled list.
    virtual Rect PaintedArea() const;
    // Effects and figures follow the sorting group around them, not only the canvas.
    virtual bool IsEffect() const { return false; }
    // Whether a touch at this point of its space is meant for it.
    virtual bool Hits(Vector2 point) const;

protected:
    void Changed();  // it looks different from now on
    template <class T> void Change(T& value, std::type_identity_t<T> to) {
        if (value == to) return;
        value = std::move(to);
        Changed();
    }
    // For the beginning of Paint: what the material says, and the colour that comes of both.
    Color StartPaint(Painter& painter) const;

    Color color;
    MaterialPtr material;
    bool raycastTarget = true;
    Vector4 raycastPadding;  // left, bottom, right, top: how much smaller the touched area is
};

}  // namespace rt
