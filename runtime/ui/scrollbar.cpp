/*
 * Converts between a value from 0 to 1 and the anchors of a handle within its parent, the track.
 * Pointer input goes through TrackPosition to a value and notifies listeners; a bar that follows a
 * ScrollView instead derives size and value from the content's box in LateUpdate, without
 * notifying. Both ways end in PlaceHandle, which has to run after either number changes.
 */
#include "runtime/ui/scrollbar.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/scroll_view.h"

namespace rt {

REGISTER(Scrollbar)

void Scrollbar::SetValue(float to) {
    // Compared after clamping, so dragging on past an end does not notify again.
    float before = value;
    SetValueWithoutNotify(to);
    if (value != before) onValueChanged(*this, value);
}

void Scrollbar::SetValueWithoutNotify(float to) {
    value = std::clamp(to, 0.f, 1.f);
    PlaceHandle();
}

// The handle travels only the part of the track it does not cover: size 0.2 and value 0.5 give
// anchors from 0.4 to 0.6.
void Scrollbar::PlaceHandle() {
    Vector2 min{0, 0}, max{1, 1};
    Along(min, axis) = value * (1 - size);
    Along(max, axis) = Along(min, axis) + size;
    handle->SetAnchors(min, max);
}

float Scrollbar::TrackPosition(const PointerEvent& e) const {
    auto& track = *handle->ParentRect();
    Vector2 point = track.PointAt(PixelToCanvas(e.position)).value_or(Vector2());
    // Not clamped, as the pointer may leave the track. The lower bound of 1 avoids a division by
    // zero on a collapsed track.
    return Along(point - track.GetRect().Min(), axis) / std::max(track.Size(axis), 1.f);
}

// A press on the handle grips it where it is; a press on the track centers the handle there.
void Scrollbar::OnPointerDown(const PointerEvent& e) {
    // With size 0.2 and value 0.5 the center is at 0.5. A press at 0.57 keeps a grip of 0.07; one
    // at 0.9 is outside the handle and sets the value to (0.9 - 0.1) / 0.8 = 1.
    grip = TrackPosition(e) - (value * (1 - size) + size / 2);
    if (std::abs(grip) <= size / 2) return;
    grip = 0;
    OnDrag(e);
}

void Scrollbar::OnDrag(const PointerEvent& e) {
    // The inverse of PlaceHandle. A handle that fills the track has no way to go, and 1 - size
    // would be zero.
    if (size < 1) SetValue((TrackPosition(e) - grip - size / 2) / (1 - size));
}

void Scrollbar::LateUpdate() {
    constexpr float smallestSize = 0.06f;
    constexpr double visibleSeconds = 1.2, fadeSeconds = 0.3;
    auto* view = followsParent ? GetObject().Parent()->Get<ScrollView>() : nullptr;
    if (!view || !view->content) return;
    auto& viewport = view->viewport ? *view->viewport : RectTransform::Of(*view);
    Rect window = viewport.GetRect(), content = view->content->BoxIn(viewport);
    float length = Along(content.Size(), axis), hidden = length - Along(window.Size(), axis);
    float opacity = 0;
    if (hidden > 1) {
        // A window of 300 over content of 1000 gives 0.3; very long content stops at the minimum,
        // so the handle stays visible.
        float fraction = std::max(1 - hidden / length, smallestSize);
        float position = std::clamp(Along(window.Min() - content.Min(), axis) / hidden, 0.f, 1.f);
        if (fraction != size || position != value) {
            // Set before the value, because PlaceHandle reads both.
            size = fraction;
            SetValueWithoutNotify(position);
            movedAt = Clock::Real();
        }
        // Opaque for 0.9 seconds after the last movement, then fading: after 1.05 seconds it is
        // (1.2 - 1.05) / 0.3 = 0.5.
        opacity = float(std::clamp((movedAt + visibleSeconds - Clock::Real()) / fadeSeconds, 0.0, 1.0));
    }
    if (auto* group = Get<CanvasGroup>(); group && group->Alpha() != opacity) group->SetAlpha(opacity);
}

}  // namespace rt
