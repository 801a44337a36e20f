// The pause panel. It stops the battle's time, and lists the star conditions with their rewards.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattlePausePanelController : public Component {
    COMPONENT(UIBattlePausePanelController, Component)
    FIELDS(closeButton, displayObj, counterInfoText, starLayout, noStarText, allStarConditionTexts, allStarIcons,
           starReviewVariant, allStarRewards)

public:
    void Init();
    void ShowPausePanel();
    void RequestResumeBattle();
    void HidePausePanel();
    void OnQuestConditionFailed(const EventArguments& arguments);

private:
    void ShowConditions(const QuestConditionData& conditions);
    void ShowRewards(const QuestData& quest);

    Ref<NorvaneButton> closeButton;
    Ref<Object> displayObj, starLayout;
    Ref<NorvaneText> counterInfoText, noStarText;
    std::vector<Ref<NorvaneText>> allStarConditionTexts;
    std::vector<Ref<Image>> allStarIcons;
    SpritePtr starReviewVariant;
    std::vector<Ref<ItemReward>> allStarRewards;

    ScopedSwitch inputOn;  // a tutorial stage keeps input off between its steps
};

}  // namespace game
