/*
 * Moves content within a view in response to drags, the wheel, inertia and code. Measure gives
 * both rectangles in the view's space, and CalculateOffset derives from them how far the content
 * is out of its limits; the input handlers and ApplyInertia build on that. LateUpdate brings the
 * layout up to date, advances the motion and then reports changes to listeners. It skips this work
 * while the content rests and nothing in the world has changed.
 */
#include "runtime/ui/scroll_view.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/scene.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/layout/layout.h"

namespace rt {

REGISTER(ScrollView)

namespace {

constexpr Axis axes[] = {Axis::Horizontal, Axis::Vertical};
// minSpeed doubles as the distance at which the spring snaps to its goal.
constexpr float wheelStep = 100, minSpeed = 1, tolerance = 0.01f;

// Rubber-band resistance beyond the limits.
float Stretch(float beyond, float view) {
    // The result approaches the view's size but never exceeds it: 100 beyond in a view of 100
    // shows as about 35.5. The lower bound of 1 avoids dividing by zero.
    return std::copysign((1 - 1 / (std::abs(beyond) * 0.55f / std::max(view, 1.f) + 1)) * view, beyond);
}

}  // namespace

const RectTransform& ScrollView::View() const { return viewport ? *viewport : RectTransform::Of(*this); }

// A list may be filled and scrolled while inactive.
void ScrollView::BuildLayout() const {
    if (GetObject().IsActive()) UpdateLayout();
    else if (content) RebuildLayoutNow(*content);
}

ScrollView::Bounds ScrollView::Measure() const {
    Bounds boxes{View().GetRect(), content->BoxIn(View())};
    // Growing around the pivot keeps short content in place: 100 high in a view of 300 with pivot
    // y 1, it extends 200 downward and its top stays put.
    Vector2 more = boxes.view.Size() - boxes.content.Size(), pivot = content->Pivot();
    if (more.x > 0) {
        boxes.content.x -= more.x * pivot.x;
        boxes.content.width = boxes.view.width;
    }
    if (more.y > 0) {
        boxes.content.y -= more.y * pivot.y;
        boxes.content.height = boxes.view.height;
    }
    return boxes;
}

Vector2 ScrollView::ConstrainMovement(Vector2 move) const { return {horizontal ? move.x : 0, vertical ? move.y : 0}; }

Vector2 ScrollView::CalculateOffset(Vector2 move) const {
    if (movementType == MovementType::Unrestricted) return {};
    auto [view, inner] = Measure();
    // A negative low or positive high is a gap at that edge. With the view at 0 to 100 and content
    // at 0 to 200, a move of 20 gives low.x = -20, which pulls the content back.
    Vector2 low = view.Min() - inner.Min() - move, high = view.Max() - inner.Max() - move;
    // The left and top edges take precedence.
    Vector2 back{low.x < 0 ? low.x : std::max(high.x, 0.f), high.y > 0 ? high.y : std::min(low.y, 0.f)};
    // Dropping rounding residue lets the exact comparisons with zero in ApplyInertia succeed.
    if (std::abs(back.x) < tolerance) back.x = 0;
    if (std::abs(back.y) < tolerance) back.y = 0;
    return ConstrainMovement(back);
}

void ScrollView::SetContentAnchoredPosition(Vector2 to) { content->SetAnchoredPosition(to); }

Vector2 ScrollView::NormalizedPosition() const {
    if (!content) return {};
    BuildLayout();
    auto [view, inner] = Measure();
    Vector2 hidden = inner.Size() - view.Size(), passed = view.Min() - inner.Min();
    // Content 500 high in a view of 200 hides 300; with 150 of that below the view, the position
    // is 0.5. Content pulled past its limits gives values outside 0 to 1.
    return {hidden.x > tolerance ? passed.x / hidden.x : 0, hidden.y > tolerance ? passed.y / hidden.y : 0};
}

void ScrollView::SetNormalizedPosition(Vector2 to) {
    SetNormalizedPosition(Axis::Vertical, to.y);
    SetNormalizedPosition(Axis::Horizontal, to.x);
}

float ScrollView::OffsetTo(Axis axis, float position) const {
    BuildLayout();
    auto [view, inner] = Measure();
    // With 300 hidden and the content at its bottom end, position 1 gives -300, moving the content
    // down to show its top.
    return Along(view.Min() - inner.Min() - position * (inner.Size() - view.Size()), axis);
}

void ScrollView::SetNormalizedPosition(Axis axis, float to) {
    // Missing content gives a move of 0, so the next line returns before content is used.
    float move = content ? OffsetTo(axis, to) : 0;
    if (std::abs(move) < tolerance) return;
    Vector2 position = content->AnchoredPosition();
    Along(position, axis) += move;
    Along(velocity, axis) = 0;
    SetContentAnchoredPosition(position);
}

void ScrollView::OnPotentialDrag(const PointerEvent& e) {
    if (e.button == PointerButton::Primary) StopMovement();
}

void ScrollView::OnBeginDrag(const PointerEvent& e) {
    if (e.button != PointerButton::Primary || !IsWorking() || !content) return;
    auto start = View().PointAt(PixelToCanvas(e.position));
    if (!start) return;
    dragStart = *start;
    contentStart = before = content->AnchoredPosition();
    velocity = {};
    dragging = true;
}

void ScrollView::OnDrag(const PointerEvent& e) {
    if (!dragging || e.button != PointerButton::Primary || !content) return;
    auto now = View().PointAt(PixelToCanvas(e.position));
    if (!now) return;
    // Measured from the start of the drag, not the last event, so resistance and rounding don't
    // accumulate.
    Vector2 to = contentStart + ConstrainMovement(*now - dragStart), back = CalculateOffset(to - content->AnchoredPosition());
    to += back;
    if (movementType == MovementType::Elastic) {
        Vector2 view = View().Size();
        // The content is at its limit here; subtracting the softened excess lets it follow the
        // pointer partway beyond.
        to -= ConstrainMovement({Stretch(back.x, view.x), Stretch(back.y, view.y)});
    }
    SetContentAnchoredPosition(to);
}

void ScrollView::OnEndDrag(const PointerEvent& e) {
    // The velocity stays, so the content coasts on from the drag.
    if (e.button == PointerButton::Primary) dragging = false;
}

void ScrollView::OnScroll(const PointerEvent& e) {
    if (!IsWorking() || !content) return;
    BuildLayout();
    Vector2 steps{-e.scroll.x, -e.scroll.y};
    if (!vertical)
        steps.x = std::abs(steps.x) > std::abs(steps.y) ? steps.x : -steps.y;  // the vertical wheel scrolls horizontal lists
    Vector2 move = ConstrainMovement(steps * (wheelStep * scrollSensitivity));
    velocity = {};
    // Adding the offset stops the wheel at the limits, even for elastic movement.
    SetContentAnchoredPosition(content->AnchoredPosition() + move + CalculateOffset(move));
}

void ScrollView::LateUpdate() {
    if (!content || (resting && seenChanges == World::changes)) return;
    BuildLayout();
    ApplyInertia(float(Clock::RealDelta()));
    // Taken after the view's own movement but before listeners run, so that changes they make are
    // noticed next frame.
    seenChanges = World::changes;
    Report();
}

void ScrollView::ApplyInertia(float seconds) {
    Vector2 position = content->AnchoredPosition();
    if (dragging) {
        // Smooths the pointer's speed over several frames: at 0.02 seconds the velocity moves a
        // fifth of the way to the latest measurement.
        if (inertia && seconds > 0) velocity = Lerp(velocity, (position - before) / seconds, std::min(10 * seconds, 1.f));
    } else {
        Vector2 back = CalculateOffset(), to = position;
        for (Axis axis : axes) {
            float &speed = Along(velocity, axis), &at = Along(to, axis), away = Along(back, axis);
            if (movementType == MovementType::Elastic && away != 0) {
                float goal = at + away;
                at = Spring(at, goal, speed, elasticity, seconds);
                // Both must be small, as a fast spring may just be passing its goal. Snapping ends
                // the motion exactly, which resting depends on.
                if (std::abs(speed) < minSpeed && std::abs(at - goal) < minSpeed) {
                    at = goal;
                    speed = 0;
                }
            } else {
                // The power makes the decay independent of the frame rate: at 0.135, a speed of
                // 1000 falls to 135 after a second, however many steps that takes.
                speed = inertia ? speed * std::pow(decelerationRate, seconds) : 0;
                if (std::abs(speed) < minSpeed) speed = 0;
                at += speed * seconds;
            }
        }
        // Coasting above ignores the limits for clamped movement, so the result is corrected
        // before it is applied.
        if (movementType == MovementType::Clamped) to += CalculateOffset(to - position);
        if (!(to == position)) SetContentAnchoredPosition(to);
    }
    before = content->AnchoredPosition();
    resting = !dragging && velocity == Vector2() && CalculateOffset() == Vector2();
}

void ScrollView::Report() {
    Bounds now = Measure();
    // The first measurement after enabling only sets the baseline and raises no event.
    bool first = !std::exchange(hasReported, true);
    if (std::exchange(reported, now) == now || first) return;
    onValueChanged(*this, NormalizedPosition());
}

// Clamp before rendering if the content has shrunk.
void ScrollView::OnLayoutDone() {
    // Elastic content is left to spring back in LateUpdate, and a drag applies the limits itself.
    if (!content || dragging || movementType != MovementType::Clamped) return;
    if (Vector2 back = CalculateOffset(); !(back == Vector2())) SetContentAnchoredPosition(content->AnchoredPosition() + back);
}

void ScrollView::OnDisable() {
    dragging = hasReported = false;
    velocity = {};
}

}  // namespace rt
