// A percentage bar that grows from an old value to a new one, which shows behind it from the start.
#pragma once
#include "game/ui/screen.h"

namespace game {

class AreaStatsBar : public Component {
    COMPONENT(AreaStatsBar, Component)
    FIELDS(bar, valueText, digits)

public:
    void Set(float from, float to);  // fractions from 0 to 1
    Routine Play(float delay);       // lasts twice the delay plus 0.3 seconds

private:
    void ShowPercent(float value);

    Ref<NorvaneDoubleBar> bar;
    Ref<NorvaneText> valueText;
    int digits = 0;  // decimals shown
    float oldValue = 0, newValue = 0;
};

}  // namespace game
