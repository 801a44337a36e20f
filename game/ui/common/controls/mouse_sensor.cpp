#include "game/ui/common/controls/mouse_sensor.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/draw/camera.h"
#include "runtime/physics/physics_2d.h"

namespace game {

REGISTER(MouseTrigger)
REGISTER(MouseSensor)

void MouseTrigger::Awake() {
    auto* body = Get<Body2D>();
    if (!body) return;
    body->onTriggerEnter += {this, &MouseTrigger::OnTriggerEnter2D};
    body->onTriggerExit += {this, &MouseTrigger::OnTriggerExit2D};
}

void MouseSensor::OnDisable() {
    if (touchEffect) touchEffect->Stop();
    isDragging = false;
}

void MouseSensor::OnPointerDown(const PointerEvent& e) {
    OnDrag(e);
    Touch();
}

void MouseSensor::OnDrag(const PointerEvent& e) {
    for (auto* rect : {&RectTransform::Of(*mouse), &RectTransform::Of(*touchEffect)})
        UIUtils::ProjectorFromScreenPosition(*rect, e.position, Game::UIManager().UICamera());
}

void MouseSensor::OnPointerEnter(const PointerEvent&) {
    if (isDragging) Touch();
}

void MouseSensor::OnPointerExit(const PointerEvent&) {
    if (isDragging) Lift();
}

void MouseSensor::Touch() {
    SetShown(mouse, true);
    touchEffect->Play();
    StartRoutine(this, "area", IfRunning::Parallel, StopWhen::Destroyed, SoundWhileMissing());
}

void MouseSensor::Lift() {
    SetShown(mouse, false);
    touchEffect->Stop();
}

Routine MouseSensor::SoundWhileMissing() {
    while (mouse->GetObject().IsActive()) {
        co_await Until([this] { return !mouse->IsTriggering(); });
        Game::PlayOneShotSFX("sou_071");
        co_await RealSeconds(0.2);
    }
}

}  // namespace game
