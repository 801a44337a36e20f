// Counts down to the next point of energy, and hides while energy is full. The layout part is "energy_timer".
#pragma once
#include "game/ui/screen.h"

namespace game {

class EnergyTimerDisplay : public Component {
    COMPONENT(EnergyTimerDisplay, Component)
    FIELDS(displayText)

public:
    void OnTimerStart();
    void OnTimerEnd() { displayText->GetObject().SetActive(false); }
    void OnTimerUpdate(RealTimer& timer);
    void OnTimerComplete(RealTimer& timer);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void LeaveTimer();

    Ref<NorvaneText> displayText;
    std::string currentTimerKey;
};

}  // namespace game
