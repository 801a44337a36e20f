// Canvases, groups and masks, which determine the order in which graphics are drawn and hit-tested.
#pragma once
#include <span>
#include "runtime/base/math.h"
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

// Its descendants are drawn together in tree order. With overrideSorting it is sorted separately from its parent
// canvas; for equal orders, the later in the tree is on top. Disabling it hides all descendants.
class CanvasLayer : public Component {
    COMPONENT(CanvasLayer, Component)
    FIELDS(overrideSorting, sortingOrder)

public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);
    bool OverrideSorting() const { return overrideSorting; }
    void SetOverrideSorting(bool on);
    // If false, touches pass through all descendants, whatever their groups say.
    void SetTakesTouches(bool on);
    bool TakesTouches() const { return takesTouches; }

private:
    bool overrideSorting = false, takesTouches = true;
    int sortingOrder = 0;
};

// A sorting order that applies only to effects and figures; images and labels keep their canvas's order.
class SortingGroup : public Component {
    COMPONENT(SortingGroup, Component)
    FIELDS(sortingOrder)

public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);

private:
    int sortingOrder = 0;
};

// Opacity and input settings for an object and its descendants.
class CanvasGroup : public Component {
    COMPONENT(CanvasGroup, Component)
    FIELDS(alpha, interactable, blocksRaycasts, ignoreParentGroups)

public:
    float Alpha() const { return alpha; }
    void SetAlpha(float to);
    // If false, descendants block touches but receive no events.
    bool Interactable() const { return interactable; }
    void SetInteractable(bool on);
    // If false, touches pass through.
    bool BlocksRaycasts() const { return blocksRaycasts; }
    void SetBlocksRaycasts(bool on);
    bool IgnoresParentGroups() const { return ignoreParentGroups; }

private:
    float alpha = 1;
    bool interactable = true, blocksRaycasts = true, ignoreParentGroups = false;
};

// Clips its descendants to its rectangle.
class RectMask : public Component {
    COMPONENT(RectMask, Component)
    FIELDS(padding)

public:
    Vector4 Padding() const { return padding; }  // left, bottom, right, top
    void SetPadding(Vector4 to);

private:
    Vector4 padding;
};

// Clips all effects whose sorting order is in its range to its transformed unit square.
// An effect may be visible through any one of several masks.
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

// A graphic with its inherited canvas state.
struct CanvasItem {
    Graphic* graphic;
    float alpha;
    bool blocksRaycasts, interactable;
    int clip;  // index into CanvasList::clips, -1 if unclipped
};
struct CanvasList {
    std::span<const CanvasItem> items;  // back to front
    std::span<const Rect> clips;        // in world canvas units
};
// The visible graphics, culled against clips and the screen. Rebuilt only after a change, and valid until the tree
// next changes.
const CanvasList& ListCanvas();

// The canvas is at least 1920 x 1080 units and expands to match the screen's aspect ratio. Its center is the world
// origin.
void SetScreen(Vector2 pixels);
void ResetScreen();  // to the design size
Vector2 ScreenPixels();
float PixelsPerUnit();
Rect CanvasRect();                     // the whole screen; the parent of root rectangles
Vector2 PixelToCanvas(Vector2 pixel);  // pixels are measured from the lower left
Vector2 CanvasToPixel(Vector2 point);

}  // namespace rt
