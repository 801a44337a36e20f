// The camp's daily and weekly missions and their point rewards, with the countdown to the war's next cycle.
#pragma once
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIWorldWarCycleReward : public UICanvasBase {
    COMPONENT(UIWorldWarCycleReward, UICanvasBase)
    FIELDS(toggleGroup, tabToggles, closeBtn, dayPointTitle, weekPointTitle, worldwarUpdateCount, dailyMissionPanel,
           weeklyMissionPanel, dailyBanner, dailyPuzzles, weeklyBanner, weeklyPuzzles)

public:
    static constexpr const char* AssetName = "ui_worldwar_cycle_reward";

    static bool CheckDaily(PromptNode& node);
    static bool CheckWeekly(PromptNode& node);

    void ShowCounter(int seconds);
    void Open(Action<> closed = {}) override;  // the first opening waits for the images
    void Close() override;
    void Init();
    void SetPanelByTab(NorvaneToggle& toggle);

protected:
    void Awake() override;

private:
    enum Tab { Daily = 1, Weekly };  // the toggles' handler ids

    Routine LoadAndOpen(Action<> closed);
    void ShowMissions();

    Ref<NorvaneToggleGroup> toggleGroup;
    std::vector<Ref<NorvaneToggle>> tabToggles;
    Ref<NorvaneButton> closeBtn;
    Ref<NorvaneText> dayPointTitle, weekPointTitle, worldwarUpdateCount;
    Ref<MissionPanel> dailyMissionPanel, weeklyMissionPanel;
    Ref<Image> dailyBanner, weeklyBanner;
    std::vector<Ref<Image>> dailyPuzzles, weeklyPuzzles;

    bool init = false;  // the images have been requested
    RoutineHandle counterDownHandle;
    Ref<NorvaneToggle> curToggle;
};

}  // namespace game
