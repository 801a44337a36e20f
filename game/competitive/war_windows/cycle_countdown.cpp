/*
 * Splits a count of seconds into padded minutes and seconds, so 125 reads 02:05, and rewrites the
 * text once a second down to 00:00.
 */
#include "game/competitive/war_windows/cycle_countdown.h"

namespace game {

void ShowCycleTime(NorvaneText& text, int seconds) {
    text.SetText(Game::GetMessage("2154", Format("{0:D2}", seconds / 60), Format("{0:D2}", seconds % 60)));  // "{0}:{1}"
}

Routine CountDownCycle(Ref<NorvaneText> text, int seconds) {
    ShowCycleTime(*text, seconds);
    do {
        co_await Seconds(1);
        ShowCycleTime(*text, std::max(--seconds, 0));
    } while (seconds > 0);
}

}  // namespace game
