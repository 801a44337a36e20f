// A viewport onto larger, scrollable content.
#pragma once
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

// Scrolls by dragging, by the wheel or from code. A child that takes the drag, such as a card in a list, can forward it
// by calling the same handlers.
class ScrollView : public Component,
                   public PotentialDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public ScrollHandler {
    COMPONENT(ScrollView, Component)
    FIELDS(content, viewport, horizontal, vertical, movementType, elasticity, inertia, decelerationRate, scrollSensitivity,
           onValueChanged)

public:
    INNER_ENUM(MovementType, Unrestricted, Elastic, Clamped)

    Ref<RectTransform> content, viewport;  // a null viewport means its own rectangle
    bool horizontal = true, vertical = true;
    MovementType movementType = MovementType::Elastic;
    float elasticity = 0.1f;  // smoothing time of the spring-back, in seconds
    bool inertia = true;
    float decelerationRate = 0.135f;  // fraction of the speed left after one second
    float scrollSensitivity = 1;

    // The scroll position, 0 to 1 from the left or bottom; 0 if the content fits.
    Vector2 NormalizedPosition() const;
    float NormalizedPosition(Axis axis) const { return Along(NormalizedPosition(), axis); }
    void SetNormalizedPosition(Vector2 to);
    virtual void SetNormalizedPosition(Axis axis, float to);
    Vector2 Velocity() const { return velocity; }
    void StopMovement() { velocity = {}; }
    bool IsDragged() const { return dragging; }

    // Raised at most once per frame, after the content has moved or resized.
    ControlEvent<Vector2> onValueChanged;

    void OnPotentialDrag(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;
    void OnScroll(const PointerEvent& e) override;

protected:
    void LateUpdate() override;
    void OnLayoutDone() override;
    void OnDisable() override;

    // Constrains a movement, by default to the enabled axes.
    virtual Vector2 ConstrainMovement(Vector2 move) const;
    virtual void SetContentAnchoredPosition(Vector2 anchoredPosition);
    float OffsetTo(Axis axis, float normalizedPosition) const;
    // The offset that returns the content to its limits after this movement.
    Vector2 CalculateOffset(Vector2 move = {}) const;
    // Content smaller than the view is expanded to the view's size around its pivot.
    struct Bounds {
        Rect view, content;
        friend bool operator==(const Bounds&, const Bounds&) = default;
    };
    Bounds Measure() const;  // in the view's space
    const RectTransform& View() const;
    void BuildLayout() const;

private:
    void ApplyInertia(float seconds);
    void Report();

    Vector2 velocity, dragStart, contentStart, before;
    Bounds reported;
    std::uint64_t seenChanges = 0;  // last value of World::changes
    bool dragging = false, resting = false, hasReported = false;
};

}  // namespace rt
