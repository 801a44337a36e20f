// One entry of the chapter list. It looks locked until Unlock is called.
#pragma once
#include "game/ui/screen.h"

namespace game {

class WorldAreaSelection : public Component {
    COMPONENT(WorldAreaSelection, Component)
    FIELDS(bg, number, areaName, btn, hasQuestPrompt, miniGamePrompt, bossPrompt, starCrumbPrompt, perfectPrompt, canvasGroup,
           lockIcon, starText, bgSprites, miniGameBtn, miniGameCompleteIcon)
    METHODS(ShowRequirement)

public:
    void Unlock();  // call it before Set
    void Set(Shared<const MainStoryData> chapter);
    void CheckMiniGameComplete();
    void ShowRequirement();  // names the quest that unlocks the chapter
    NorvaneButton& Button() const { return *btn; }

protected:
    void Awake() override;

private:
    void ShowStars();
    void ShowPrompts();

    Ref<Image> bg;
    Ref<NorvaneText> number, areaName, starText;
    Ref<NorvaneButton> btn;
    Ref<NorvanePrompt> hasQuestPrompt, miniGamePrompt;
    Ref<Object> bossPrompt, starCrumbPrompt, perfectPrompt, lockIcon, miniGameCompleteIcon;
    Ref<CanvasGroup> canvasGroup;
    std::vector<SpritePtr> bgSprites;  // locked, Normal, Hard, Expert
    Ref<GameProgressButton> miniGameBtn;

    Shared<const MainStoryData> stageData;
    bool isUnlock = false;
};

}  // namespace game
