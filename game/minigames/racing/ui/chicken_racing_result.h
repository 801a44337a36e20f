// The panel with the final order of a race. A tap shows the bet's reward, and closing that ends the race scene.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ChickenRacingResult : public Component {
    COMPONENT(ChickenRacingResult, Component)
    FIELDS(confirmBtn, panelRect, chickensIcon, chickensBetObj, chickensNameText)

public:
    void Init();
    void Open(Shared<ChickenRacingData> resultData);

private:
    void ShowBetReward();
    std::string RewardHint() const;

    Ref<NorvaneButton> confirmBtn;
    Ref<RectTransform> panelRect;
    std::vector<Ref<Image>> chickensIcon;  // each is a child of its row
    std::vector<Ref<Object>> chickensBetObj;
    std::vector<Ref<NorvaneText>> chickensNameText;

    Shared<ChickenRacingData> chickenRacingData;
    float panelOffsetPosX = 0;  // where the panel comes to rest
};

}  // namespace game
