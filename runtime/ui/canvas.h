// What lies above what: canvases, groups and clips, and from them the order in which graphics are drawn and touched.
#pragma once
#include <span>
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Graphic;

// Everything below it is drawn together, in the order of the tree. With an order of its own it rises above, or sinks
// below, the canvas around it; of equal orders the later in the tree wins.
class CanvasLayer : public Component {
    COMPONENT(CanvasLayer, Component)
    FIELDS(overrideSorting, sortingOrder)

public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);
    bool OverrideSorting() const { return overrideSorting; }
    void SetOverrideSorting(bool on);

private:
    bool overrideSorting = false;
    int sortingOrder = 0;
};

// The same for effects and figures; it always has an order of its own.
class SortingGroup : public Component {
    COMPONENT(SortingGroup, Component)
    FIELDS(sortingOrder)

public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);

private:
    int sortingOrder = 0;
};

class CanvasGroup : public Component {
    COMPONENT(CanvasGroup, Component)
    FIELDS(alpha, interactable, blocksRaycasts, ignoreParentGroups)

public:
    float Alpha() const { return alpha; }
    void SetAlpha(float to);
    bool interactable = true;    // else its controls show as disabled and ignore touches
    bool blocksRaycasts = true;  // else touches go through to what lies behind
    bool ignoreParentGroups = false;

private:
    float alpha = 1;
};

// Cuts everything below it to its rectangle.
class RectMask : public Component {
    COMPONENT(RectMask, Component)
    FIELDS(padding)

public:
    Vector4 padding;  // left, bottom, right, top
};

// A graphic with all that the canvas says of it.
struct CanvasItem {
    Graphic* graphic;
    float alpha;
    bool blocksRaycasts, interactable;
    int clip;  // index into CanvasList::clips, -1 if nothing cuts it
};
struct CanvasList {
    std::span<const CanvasItem> items;  // back to front
    std::span<const Rect> clips;        // in canvas units of the world
};
// Built anew only after something changed; good until the next change of the tree.
const CanvasList& ListCanvas();

// The canvas is 1920 units wide, or 1080 high where the screen is narrower than that; its middle is the world's origin.
void SetScreen(Vector2 pixels);
Vector2 ScreenPixels();
float PixelsPerUnit();
Vector2 PixelToCanvas(Vector2 pixel);  // pixels count from the lower left
Vector2 CanvasToPixel(Vector2 point);

}  // namespace rt
