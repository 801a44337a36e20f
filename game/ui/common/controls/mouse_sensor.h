// Makes a small trigger and an effect follow the pressed pointer, so that the objects of a mini-game can react to it.
#pragma once
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

// The pointer's circle. The Body2D on its object reports its contacts.
class MouseTrigger : public Component {
    COMPONENT(MouseTrigger, Component)
    FIELDS()

public:
    // A flag, not a count: leaving one of two triggers clears it.
    bool IsTriggering() const { return isTriggering; }
    void OnTriggerEnter2D() { isTriggering = true; }
    void OnTriggerExit2D() { isTriggering = false; }

protected:
    void Awake() override;
    void OnEnable() override { isTriggering = false; }

private:
    bool isTriggering = false;
};

class MouseSensor : public Component,
                    public PointerDownHandler,
                    public PointerUpHandler,
                    public BeginDragHandler,
                    public DragHandler,
                    public EndDragHandler,
                    public PointerEnterHandler,
                    public PointerExitHandler {
    COMPONENT(MouseSensor, Component)
    FIELDS(mouse, touchEffect)

public:
    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent&) override { Lift(); }
    void OnBeginDrag(const PointerEvent&) override { isDragging = true; }
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent&) override { isDragging = false; }
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;

protected:
    void OnEnable() override { mouse->GetObject().SetActive(false); }
    void OnDisable() override;

private:
    void Touch();
    void Lift();
    Routine SoundWhileMissing();

    Ref<MouseTrigger> mouse;
    Ref<ParticleSystem> touchEffect;
    bool isDragging = false;
};

}  // namespace game
