// The window in which the player chooses how many diamonds to bet on a chicken, and sees what each rank would pay.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ChickenBetWindow : public Component {
    COMPONENT(ChickenBetWindow, Component)
    FIELDS(confirmBtn, cancelBtn, chickenIcon, chickenNameText, oddsText, maxValueText, slider, betValueText, rewardTexts,
           rewardInfoTexts)

public:
    void Open(const RaceChickenData& chicken, Action<int, int> onBet);  // the callback gets the chicken's id and the amount
    void Close() { GetObject().SetActive(false); }
    bool IsFor(const ChickenRacingData& race) const;  // a new day brings other races

protected:
    void Awake() override;

private:
    static int betUnit() { return GameTable::ChargeData("CHICKEN_RACING")->value; }  // diamonds per slider step
    static int betMax() { return ToInt(Game::GetParameterTableValue("CHICKEN_RACING_CHARGE_LIMIT")); }  // in steps
    int betValue() const { return ToInt(slider->Value() * float(betUnit())); }
    Decimal odds() const { return Decimal(chickenData.odds); }
    void Refresh();
    void OnConfirmClicked();

    Ref<NorvaneButton> confirmBtn, cancelBtn;
    Ref<Image> chickenIcon;
    Ref<NorvaneText> chickenNameText, oddsText, maxValueText, betValueText;
    Ref<NorvaneSlider> slider;
    std::vector<Ref<NorvaneText>> rewardTexts, rewardInfoTexts;  // from rank 1

    RaceChickenData chickenData;
    Action<int, int> onConfirm;
};

}  // namespace game
