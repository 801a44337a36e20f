// A window on contents that are larger than it.
#pragma once
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

// Fingers, the wheel and code move the content. Whoever takes a drag in its place, such as a card in a list, may pass it on
// by calling the same handlers.
class ScrollView : public Component,
                   public PotentialDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public ScrollHandler {
    COMPONENT(ScrollView, Component)
    FIELDS(content, viewport, horizontal, vertical, movement, elasticity, inertia, decelerationRate, scrollSensitivity,
           onValueChanged)

public:
    INNER_ENUM(Movement, Unrestricted, Elastic, Clamped)

    Ref<RectTransform> content, viewport;  // without a viewport its own rectangle is one
    bool horizontal = true, vertical = true;
    Movement movement = Movement::Elastic;
    float elasticity = 0.1f;  // seconds, about half the way back
    bool inertia = true;
    float decelerationRate = 0.135f;  // what is left of the speed after a second
    float scrollSensitivity = 1;

    // Where the view stands, 0 to 1 from the left or the bottom; 0 if there is nothing to scroll.
    Vector2 NormalizedPosition() const;
    float NormalizedPosition(Axis axis) const { return Along(NormalizedPosition(), axis); }
    void SetNormalizedPosition(Vector2 to);
    virtual void SetNormalizedPosition(Axis axis, float to);
    Vector2 Velocity() const { return velocity; }
    void SetVelocity(Vector2 to) { velocity = to; }
    void StopMovement() { velocity = {}; }
    bool IsDragged() const { return dragging; }

    // Told once a frame, after the content has moved or changed its size.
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

    // How the content follows a movement: here along the axes that are switched on.
    virtual Vector2 Guide(Vector2 move) const;
    virtual void MoveContent(Vector2 anchoredPosition);
    float WayTo(Axis axis, float normalizedPosition) const;
    // What brings the content back to its limits after it has moved so far.
    Vector2 WayBack(Vector2 move = {}) const;
    // A content that is smaller than the view counts as large as it, and lies in it as its pivot says.
    struct Boxes {
        Rect view, content;
        friend bool operator==(const Boxes&, const Boxes&) = default;
    };
    Boxes Measure() const;  // in the view's space
    const RectTransform& View() const;
    void BuildLayout() const;

private:
    void Glide(float seconds);
    void Report();

    Vector2 velocity, dragStart, contentStart, before;
    Boxes reported;
    std::uint64_t seen = 0;  // of the world's changes
    bool dragging = false, resting = false, known = false;
};

}  // namespace rt
