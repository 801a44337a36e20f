// The countdown to the world war's next cycle, as minutes and seconds.
#pragma once
#include "game/ui/screen.h"

namespace game {

void ShowCycleTime(NorvaneText& text, int seconds);

// Shows the seconds at once, then counts down to zero.
Routine CountDownCycle(Ref<NorvaneText> text, int seconds);

}  // namespace game
