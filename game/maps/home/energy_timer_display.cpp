#include "game/maps/home/energy_timer_display.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(EnergyTimerDisplay)

void EnergyTimerDisplay::OnEnable() {
    auto& events = Game::EventManager();
    events.AddEventHandler(EUIEvent::EnergyTimerStart, {this, &EnergyTimerDisplay::OnTimerStart},
                           CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EUIEvent::EnergyTimerEnd, {this, &EnergyTimerDisplay::OnTimerEnd}, CacheMethod::CacheUntilSceneExit);
    OnTimerStart();
}

void EnergyTimerDisplay::OnDisable() {
    if (auto* events = Engine::GetService<IEventManager>()) {
        events->RemoveHandler(EUIEvent::EnergyTimerStart, {this, &EnergyTimerDisplay::OnTimerStart});
        events->RemoveHandler(EUIEvent::EnergyTimerEnd, {this, &EnergyTimerDisplay::OnTimerEnd});
    }
    LeaveTimer();
}

void EnergyTimerDisplay::LeaveTimer() {
    auto timer = Game::EnergyTimer();
    if (!timer) return;
    timer->RemoveUpdateEvent({this, &EnergyTimerDisplay::OnTimerUpdate});
    timer->RemoveCompleteEvent({this, &EnergyTimerDisplay::OnTimerComplete});
}

void EnergyTimerDisplay::OnTimerStart() {
    auto timer = Game::EnergyTimer();
    SetShown(displayText, bool(timer));
    if (!timer) return;
    currentTimerKey = timer->Key();
    timer->AddUpdateEvent({this, &EnergyTimerDisplay::OnTimerUpdate});
    timer->AddCompleteEvent({this, &EnergyTimerDisplay::OnTimerComplete});
}

void EnergyTimerDisplay::OnTimerUpdate(RealTimer& timer) {
    auto left = timer.RemainingTime();
    displayText->SetText(Format("{0:00}:{1:00}", left.MinutesPart(), left.SecondsPart()));
}

void EnergyTimerDisplay::OnTimerComplete(RealTimer& timer) {
    if (timer.Key() == currentTimerKey) OnTimerEnd();
}

}  // namespace game
