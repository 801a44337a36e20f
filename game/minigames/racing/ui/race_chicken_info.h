// A chicken's card in the racing lobby: its model and odds, the player's bet on it, and its medal after the race.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

class RaceChickenInfo : public Component {
    COMPONENT(RaceChickenInfo, Component)
    FIELDS(button, modelRef, nameText, tip, odds, betObj, betAmountText, excludedObj, grayScaleMat, medalObjs)

public:
    INNER_ENUM(ERaceChickenStatus, None, Exclude, Finish)

    void Set(const RaceChickenData& raceChickenData, int raceClass, Action<const RaceChickenData&> onRaceChickenClicked);
    void Clear();  // destroys the model viewer

private:
    void ShowExcluded(bool excluded);

    static constexpr Color gray = Color::Hex(0x7F7F7F);
    Ref<NorvaneButton> button;
    Ref<UIRaceChickenModel> modelRef;
    Ref<NorvaneText> nameText, tip, odds, betAmountText;
    Ref<Object> betObj, excludedObj;
    MaterialPtr grayScaleMat;
    std::vector<Ref<Object>> medalObjs;  // from rank 1

    Ref<UIRaceChickenModel> model;
};

// The server's bet once the race is paid for; until then the one that is stored on this device.
ChickenBet CurrentChickenBet(int raceClass);

}  // namespace game
