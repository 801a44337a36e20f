// What lies above what: canvases, groups and clips, and from them the order in which graphics are drawn and touched.
#pragma once
#include <span>
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Graphic;

// Everything below it is drawn together, in the order of the tree. With an order of its own it rises above, or sinks
// below, the canvas around it; of equal orders the later in the tree wins. Disabled, it hides all that lies below it.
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

// The same for effects and figures alone, always with an order of its own; pictures and texts stay with their canvas.
class SortingGroup : public Component {
    COMPONENT(SortingGroup, Component)
    FIELDS(sortingOrder)

public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);

private:
    int sortingOrder = 0;
};

// For a screen or panel and everything below it.
class CanvasGroup : public Component {
    COMPONENT(CanvasGroup, Component)
    FIELDS(alpha, interactable, blocksRaycasts, ignoreParentGroups)

public:
    float Alpha() const { return alpha; }
    void SetAlpha(float to);
    // Else what lies in it takes touches and hears nothing of them.
    bool Interactable() const { return interactable; }
    void SetInteractable(bool on);
    // Else touches go through to what lies behind.
    bool BlocksRaycasts() const { return blocksRaycasts; }
    void SetBlocksRaycasts(bool on);
    bool IgnoresParentGroups() const { return ignoreParentGroups; }
    void SetIgnoresParentGroups(bool on);

private:
    float alpha = 1;
    bool interactable = true, blocksRaycasts = true, ignoreParentGroups = false;
};

// Cuts everything below it to its rectangle.
class RectMask : public Component {
    COMPONENT(RectMask, Component)
    FIELDS(padding)

public:
    Vector4 Padding() const { return padding; }  // left, bottom, right, top
    void SetPadding(Vector4 to);

private:
    Vector4 padding;
};

// Cuts the effects whose order lies in its range, wherever they are, to a square of one unit that its object stretches.
// An effect may show in any one of several masks.
class SpriteMask : public Component {
    COMPONENT(SpriteMask, Component)
    FIELDS(backSortingOrder, frontSortingOrder)

public:
    int BackSortingOrder() const { return backSortingOrder; }
    int FrontSortingOrder() const { return frontSortingOrder; }
    void SetSortingRange(int back, int front);

private:
    int backSortingOrder = 0, frontSortingOrder = 0;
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
// What shows, and no more: what lies outside its clip or the screen is left out. Built anew only after something changed; good
// until the next change of the tree.
const CanvasList& ListCanvas();

// Every screen holds a canvas of 1920 x 1080 units, and more to the sides or above and below if it has another shape. The
// middle is the world's origin.
void SetScreen(Vector2 pixels);
Vector2 ScreenPixels();
float PixelsPerUnit();
Rect CanvasRect();                     // all of the screen; rectangles without another around them hang in it
Vector2 PixelToCanvas(Vector2 pixel);  // pixels count from the lower left
Vector2 CanvasToPixel(Vector2 point);

}  // namespace rt
