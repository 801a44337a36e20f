// The chapter list, shown over the world map. It also has the red dot checks of the chapters and their mini-games.
#pragma once
#include "game/battle/forward.h"
#include "game/maps/forward.h"
#include "game/ui/screen.h"

namespace game {

// The free part of the chapter list: dragging it slides the world map.
class WorldMapDragArea : public Component, public DragHandler {
    COMPONENT(WorldMapDragArea, Component)
    FIELDS()

public:
    void OnDrag(const PointerEvent& e) override;
};

class UIWorld : public UICanvasBase {
    COMPONENT(UIWorld, UICanvasBase)
    FIELDS(closeBtn, selectionSample, selectionScroll, memoirBtn, storyBtn, levelToggleGroup, level1Toggle, level2Toggle,
           level3Toggle, dragMapEventTrigger, stageClear)
    METHODS(OnClickOpenMartUI)

public:
    static constexpr const char* AssetName = "ui_world";
    static inline bool UpdateEvent = false;  // set at 06:00 and 18:00

    void Open(Action<> closed = {}) override;
    void Close() override;
    void Unlock() override;

    void OnClose();
    void OnClickMemoirBtn();
    void OnClickStoryBtn();
    void OnClickOpenMartUI();

    static bool IsMiniGamePlayable(EMiniGame mode);
    static bool IsMiniGameComplete(int chapter);  // it is unlocked, and nothing is left to play today

    static bool CheckHasQuest(PromptNode& node);
    static bool CheckVipBoss(PromptNode& node);
    static bool CheckStarCrumb(PromptNode& node);
    static bool CheckMiniGame(PromptNode& node);
    static bool CheckCollabDailyQuest(PromptNode&);
    static bool CheckNewMainStoryHard(PromptNode&);
    static bool CheckNewMainStoryExpert(PromptNode&);

protected:
    void Awake() override;

private:
    NorvaneToggle& ToggleOf(EMainStoryDifficulty difficulty) const;
    void SelectDifficulty(EMainStoryDifficulty difficulty);
    void BuildList();
    void ShowWorld(bool playUnlock);
    void OnChapterUnlocked();
    void ScrollForTutorial();
    void ScrollTo(std::size_t entry);

    Ref<NorvaneButton> closeBtn, memoirBtn, storyBtn;
    Ref<WorldAreaSelection> selectionSample;
    Ref<ScrollView> selectionScroll;
    Ref<NorvaneToggleGroup> levelToggleGroup;
    Ref<NorvaneToggle> level1Toggle, level2Toggle, level3Toggle;
    Ref<WorldMapDragArea> dragMapEventTrigger;
    Ref<WorldStageClear> stageClear;

    Ref<WorldMapStageController> controller;
    EMainStoryDifficulty oldDifficulty{};
    std::vector<Ref<WorldAreaSelection>> selections;
    int m_StoryUnlock = -1;  // the quest that unlocks the story replay
    ScopedSwitch inputOff;   // during the unlock of a chapter
};

}  // namespace game
