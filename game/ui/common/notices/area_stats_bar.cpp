/*
 * Animates the bar and its number together: Set stores both values and shows the old one, then
 * Play moves to the new one.
 */
#include "game/ui/common/notices/area_stats_bar.h"

namespace game {

REGISTER(AreaStatsBar)

void AreaStatsBar::Set(float from, float to) {
    oldValue = from;
    newValue = to;
    bar->SetValue1(from);
    bar->SetValue2(to);
    ShowPercent(from);
}

void AreaStatsBar::ShowPercent(float value) {
    // Rounds to the wanted decimals, halves to even: with 0 digits, 0.125 gives 12.5 and shows
    // 12%.
    double unit = std::pow(10, digits);
    valueText->SetText(Format("{0}%", float(RoundHalfEven(value * 100 * unit) / unit)));
}

Routine AreaStatsBar::Play(float delay) {
    Ref<AreaStatsBar> self = this;
    delay = std::max(delay, 0.f);
    co_await Seconds(delay);
    // The bar may have been destroyed during the wait.
    if (!self) co_return;
    NewSequence()
        .Append(bar->PlayBar1(newValue, 0.2f))
        .Join(TweenBetween(this, oldValue, newValue, 0.2, &AreaStatsBar::ShowPercent))
        .Append(ScaleTo(&valueText->GetTransform(), 1.5f, 0.1).SetLoops(2, Loops::PingPong))
        .SetOwner(this);
    // The sequence is not awaited itself. A delay of 0.5 makes the whole routine last 0.5 + 0.8 =
    // 1.3 seconds.
    co_await Seconds(delay + 0.3);
}

}  // namespace game
