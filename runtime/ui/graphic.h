// The base class of everything that is drawn and hit-tested on a canvas.
#pragma once
#include "runtime/base/math.h"
#include "runtime/draw/material.h"
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

class Graphic : public Component {
    COMPONENT(Graphic, Component)
    FIELDS(color, material, raycastTarget, raycastPadding)

public:
    Color GetColor() const { return color; }
    void SetColor(Color to);
    // Null for the default appearance.
    const MaterialPtr& GetMaterial() const { return material; }
    void SetMaterial(MaterialPtr to);
    bool RaycastTarget() const { return raycastTarget; }
    void SetRaycastTarget(bool on) { raycastTarget = on; }
    RectTransform& GetRectTransform() const;

    // Paints in local space.
    virtual void Paint(Painter&) {}
    // The bounds used for culling. Override it when painting outside the rectangle.
    virtual Rect PaintedArea() const;
    // Effects and figures also obey the enclosing SortingGroup.
    virtual bool IsEffect() const { return false; }
    // Hit test in local space.
    virtual bool Hits(Vector2 point) const;

protected:
    void Changed();  // requests a redraw
    template <class T> void Change(T& value, std::type_identity_t<T> to) {
        if (value == to) return;
        value = std::move(to);
        Changed();
    }
    // Call at the start of Paint: applies the material and returns the combined color.
    Color StartPaint(Painter& painter) const;

    Color color;
    MaterialPtr material;
    bool raycastTarget = true;
    Vector4 raycastPadding;  // insets of the touch area: left, bottom, right, top
};

}  // namespace rt
