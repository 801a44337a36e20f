/*
 * Sorts the pointer events of one card into a tap, a long press or a drag and passes the result to
 * the receiver set by Init. A timer started on pointer down turns into a long press unless a
 * release or a drag stops it first. Drag events also go to the receiver's scroll view, so a card
 * in a scrolling row can either scroll the row or be lifted out of it.
 */
#include "game/ui/heroes/formation/ui_card_draggable.h"

#include "game/ui/common/widgets.h"
#include "game/ui/quest/entry/quest_utils.h"

namespace game {

REGISTER(UICardDraggable)

void UICardDraggable::Init(Ref<IDragCardReceiver> to, bool withPress) {
    receiver = std::move(to);
    usePress = withPress;
    interactable = true;
}

void UICardDraggable::OnDisable() {
    // A card disabled in the middle of a gesture must not carry its flags or its floating copy
    // into the next one.
    isPressed = onDragging = false;
    if (cloneCard) cloneCard->Destroy();
}

// The card tip takes the release of a long press, so a new press also ends it.
void UICardDraggable::OnPointerDown(const PointerEvent&) {
    isPressed = false;
    if (usePress) pressing = StartRoutine(this, "press", IfRunning::Replace, StopWhen::Inactive, TimePress());
}

Routine UICardDraggable::TimePress() {
    co_await Seconds(1);
    // Set before the receiver is told. From here TakesDrags refuses drags, and the click that
    // follows is swallowed.
    isPressed = true;
    receiver->Press(*card);
}

void UICardDraggable::OnPointerUp(const PointerEvent& e) {
    pressing.Stop();
    // No click follows a release over another target, so the flag is cleared here. Otherwise
    // OnPointerClick clears it after using it to suppress the tap.
    if (e.clickTarget != e.pressed) isPressed = false;
}

void UICardDraggable::OnPointerClick(const PointerEvent& e) {
    if (!interactable) OnNotInteracterbleClick();
    else if (isPressed) isPressed = false;
    else if (receiver && !onDragging && !e.dragging) receiver->Click(*card);
}

void UICardDraggable::OnBeginDrag(const PointerEvent& e) {
    if (!TakesDrags()) return;
    // Moving the pointer rules out a long press, even if the drag only scrolls the row.
    pressing.Stop();
    if (auto* scroller = receiver->Scroller()) scroller->OnBeginDrag(e);
}

void UICardDraggable::OnDrag(const PointerEvent& e) {
    if (!TakesDrags()) return;
    // The receiver can disable its scroll view in BeginDrag, which stops the row from following
    // once a card is lifted.
    if (auto* scroller = receiver->Scroller(); scroller && scroller->Enabled()) scroller->OnDrag(e);
    if (onDragging) {
        MoveCopy(e);
        receiver->Dragging(*card);
        return;
    }
    float length = std::hypot(e.delta.x, e.delta.y);
    // Above 0.5 means steeper than 30 degrees upward. A move of (3, 4) has length 5 and gives 0.8,
    // so the card is lifted; (4, 2) gives about 0.45 and goes on scrolling. The length test avoids
    // dividing by zero.
    bool movesUp = length >= 0.00001f && e.delta.y / length > 0.5f;
    if (isInStock && !movesUp) return;
    onDragging = true;
    receiver->BeginDrag(*card);
}

void UICardDraggable::MoveCopy(const PointerEvent& e) {
    if (!cloneCard) {
        cloneCard = &QuestUtils::CreateDragCopy(card->GetObject(), GetObject());
        cloneCard->GetTransform().SetLocalScale({1, 1, 1});
        cloneCard->Get<UICard>()->SetAlpha(0.5f);
        // The copy is only a picture; without its own draggable it cannot start taps or drags.
        cloneCard->Get<UICardDraggable>()->Destroy();
    }
    QuestUtils::FollowPointer(*cloneCard, e);
}

void UICardDraggable::OnEndDrag(const PointerEvent& e) {
    if (!TakesDrags()) return;
    if (auto* scroller = receiver->Scroller()) scroller->OnEndDrag(e);
    if (cloneCard) cloneCard->Destroy();
    // A drag that only scrolled the row never set the flag, so the receiver gets EndDrag only
    // after a BeginDrag.
    if (std::exchange(onDragging, false)) receiver->EndDrag(*card);
}

}  // namespace game
