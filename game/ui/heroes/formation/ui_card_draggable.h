// Turns pointer input on a card into taps, long presses and drags, and reports them to a receiver.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/screen.h"

namespace game {

class IDragCardReceiver {
public:
    virtual ScrollView* Scroller() const = 0;  // shares the card's drags; may be null
    virtual void Click(UICard& source) = 0;
    virtual void Press(UICard&) {}
    virtual void BeginDrag(UICard& source) = 0;
    virtual void Dragging(UICard&) {}
    virtual void EndDrag(UICard& source) = 0;

protected:
    ~IDragCardReceiver() = default;
};

class UICardDraggable : public Component,
                        public PointerDownHandler,
                        public PointerUpHandler,
                        public PointerClickHandler,
                        public BeginDragHandler,
                        public DragHandler,
                        public EndDragHandler,
                        public ITutorialDraggable {
    COMPONENT(UICardDraggable, Component)
    FIELDS(card, isInStock)

public:
    void Init(Ref<IDragCardReceiver> to, bool withPress);
    void SetDragEnable(bool on) { enableDrag = on; }
    void SetDraggable(bool on) override { SetDragEnable(on); }

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;

    Action<> OnNotInteracterbleClick;  // i.e. interactable

protected:
    void OnDisable() override;

private:
    bool TakesDrags() const { return receiver && interactable && enableDrag && !isPressed; }
    Routine TimePress();
    void MoveCopy(const PointerEvent& e);

    Ref<UICard> card;
    bool isInStock = false;  // in a list that scrolls sideways, so only an upward drag takes the card
    Ref<IDragCardReceiver> receiver;
    bool usePress = false, interactable = true, enableDrag = true;
    RoutineHandle pressing;
    bool isPressed = false;  // a long press has fired
    bool onDragging = false;
    Ref<Object> cloneCard;

public:
    // Unused interface (docs/architecture.md)
    void SetInteractable(bool on) { interactable = on; }
};

}  // namespace game
