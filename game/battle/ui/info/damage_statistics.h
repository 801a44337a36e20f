// The board that compares the deck's units by damage dealt, damage taken or healing, each per second of life.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

// Selects the total that PerSecond divides and the heading and colours that ShowMode applies.
ENUM(EStatisticsMode, Damage, Taken, Heal)

class UIBattleUnitDamageStatistics : public Component {
    COMPONENT(UIBattleUnitDamageStatistics, Component)
    FIELDS(portrait, valueText, percentageText, percentageMarkText, slider)

public:
    void SetUnit(const PlayerCardData& card);
    // The percentage is in whole percent, as the board's Percentage returns it, not a fraction.
    void Set(int value, int percentage);
    void SetColor(Color top, Color bottom, Color barColor);

private:
    Ref<Image> portrait;
    Ref<NorvaneText> valueText, percentageText, percentageMarkText;
    Ref<NorvaneSlider> slider;
};

// Holds no running totals: each update computes the figures afresh from the damage records, so a
// skipped update loses nothing.
class UIBattleUnitDamageStatisticsBoard : public Component {
    COMPONENT(UIBattleUnitDamageStatisticsBoard, Component)
    FIELDS(boardCanvasGroup, statisticsElement, anchors, modeText, damageColorTop, damageColorBottom, damageColorBar,
           takenDamageColorTop, takenDamageColorBottom, takenDamageColorBar, healColorTop, healColorBottom, healColorBar)
    METHODS(SetBoardActive, SwitchDamageMode, SwitchTakenMode, SwitchHealMode)

public:
    // A value's share of the sum in percent, with halves rounded to even.
    static int Percentage(int value, std::int64_t sum) { return sum < 1 ? 0 : ToInt(RoundHalfEven(value * 100.0 / double(sum))); }

    // Adds rows without removing earlier ones, so call it once for a board. It leaves the board
    // hidden until a toggle shows it.
    void Init(const std::vector<Shared<PlayerCardData>>& battleCards);
    // Fits the timer's callback signature. The timer is not read, because the seconds come from
    // each unit's record.
    void OnTimeUpdate(AppTimer&) { OnUpdate(); }
    void OnUpdate();
    void SetBoardActive(NorvaneToggle& toggle);
    void SwitchDamageMode(NorvaneToggle& toggle) { SwitchMode(toggle, EStatisticsMode::Damage); }
    void SwitchTakenMode(NorvaneToggle& toggle) { SwitchMode(toggle, EStatisticsMode::Taken); }
    void SwitchHealMode(NorvaneToggle& toggle) { SwitchMode(toggle, EStatisticsMode::Heal); }

private:
    // Acts only when the toggle is on.
    void SwitchMode(const NorvaneToggle& toggle, EStatisticsMode to);
    void ShowMode();
    void ShowBoard(bool shown);
    // The unit's rate in the current mode, or 0 before its first full second.
    int PerSecond(const UnitDamageRecord& record) const;

    // The gradient of the percentage, and the bar.
    Color damageColorTop = Color::Hex(0xFFFFFF), damageColorBottom = Color::Hex(0xDBBCDC), damageColorBar = Color::Hex(0xDBBCDC);
    // By default the bar has the same colour in the three modes, and the gradient alone tells them
    // apart.
    Color takenDamageColorTop = Color::Hex(0xD84637), takenDamageColorBottom = Color::Hex(0xF7B22E),
          takenDamageColorBar = Color::Hex(0xDBBCDC);
    Color healColorTop = Color::Hex(0xDAF055), healColorBottom = Color::Hex(0x2CD754), healColorBar = Color::Hex(0xDBBCDC);

    Ref<CanvasGroup> boardCanvasGroup;
    Ref<UIBattleUnitDamageStatistics> statisticsElement;
    std::vector<Ref<Transform>> anchors;
    Ref<NorvaneText> modeText;
    // Filled in Init. Records whose id is not here count towards the sum but are not shown.
    OrderedMap<int, Ref<UIBattleUnitDamageStatistics>> statisticsDics;  // by unit id
    // Change it through SwitchMode, which keeps the heading, colours and numbers in step with it.
    EStatisticsMode mode = EStatisticsMode::Damage;
};

}  // namespace game
