/*
 * Keeps a text in step with one of two world war timers, chosen by timerType. While enabled, it
 * listens for the start event to attach itself to the current timer, whose updates then rewrite
 * the text. The end event or the timer's completion hides it, and disabling removes the handlers.
 */
#include "game/competitive/war_windows/world_war_item_timer_display.h"

#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(WorldWarItemTimerDisplay)

void WorldWarItemTimerDisplay::OnEnable() {
    subscriptions.Add(StartEvent(), {this, &WorldWarItemTimerDisplay::OnTimerStart});
    subscriptions.Add(EndEvent(), {this, &WorldWarItemTimerDisplay::OnTimerEnd});
    // A timer may already be running, and its start event will not come again.
    FollowTimer();
}

void WorldWarItemTimerDisplay::OnDisable() {
    subscriptions.Clear();
    if (auto timer = CurrentTimer()) {
        timer->RemoveUpdateEvent({this, &WorldWarItemTimerDisplay::OnTimerUpdate});
        timer->RemoveCompleteEvent({this, &WorldWarItemTimerDisplay::OnTimerComplete});
    }
}

void WorldWarItemTimerDisplay::FollowTimer() {
    auto timer = CurrentTimer();
    SetShown(displayText, bool(timer));
    if (!timer) return;
    currentTimerKey = timer->Key();
    timer->AddUpdateEvent({this, &WorldWarItemTimerDisplay::OnTimerUpdate});
    timer->AddCompleteEvent({this, &WorldWarItemTimerDisplay::OnTimerComplete});
}

void WorldWarItemTimerDisplay::OnTimerEnd(const EventArguments&) { SetShown(displayText, false); }

void WorldWarItemTimerDisplay::OnTimerUpdate(RealTimer& timer) {
    auto left = timer.RemainingTime();
    auto seconds = ToInteger<std::int64_t>(left.TotalSeconds());
    auto minutesAndSeconds = Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60);
    // With 11130 seconds left this gives "03:05:30", and with 3570 it gives "59:30".
    displayText->SetText(left.TotalHours() > 1 ? Format("{0:D2}:{1}", seconds / 3600 % 24, minutesAndSeconds)
                                               : minutesAndSeconds);
}

void WorldWarItemTimerDisplay::OnTimerComplete(RealTimer& timer) {
    // The key check keeps the completion of an earlier timer from hiding the text of its
    // successor.
    if (timer.Key() == currentTimerKey) SetShown(displayText, false);
}

}  // namespace game
