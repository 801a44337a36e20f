// The window of repeating rewards: either the login calendar, or the daily and weekly missions.
#pragma once
#include "game/ui/progression/forward.h"
#include "game/ui/screen.h"

namespace game {

class UICycleReward : public UICanvasBase {
    COMPONENT(UICycleReward, UICanvasBase)
    FIELDS(toggleGroup, tabToggles, titleText, closeBtn, loginRewardPanel, dailyMissionPanel, weeklyMissionPanel, dailyBanner,
           weeklyBanner, dailyPuzzles, weeklyPuzzles)

public:
    static constexpr const char* AssetName = "ui_cycle_reward";

    static bool CheckLogin(PromptNode& node);
    static bool CheckDaily(PromptNode&) { return HasClaimable(ECareerQuestType::DailyMission); }
    static bool CheckWeekly(PromptNode&) { return HasClaimable(ECareerQuestType::WeeklyMission); }
    static bool HasClaimable(ECareerQuestType type);  // points or a chest, of any repeating mission type

    void OpenLoginReward(Action<> closed = {});
    void OpenCyclReward(Action<> closed = {});  // i.e. cycle
    void Close() override;
    void Unlock() override;  // also refreshes the missions, which the closed screen may have advanced

protected:
    void Awake() override;

private:
    Routine OpenWithPuzzles(Action<> closed);
    Routine LoadPuzzles();
    void Init(bool isLoginReward);
    void ShowProgress();
    void SetPanelByTab(NorvaneToggle& source);

    Ref<NorvaneToggleGroup> toggleGroup;
    std::vector<Ref<NorvaneToggle>> tabToggles;
    Ref<NorvaneText> titleText;
    Ref<NorvaneButton> closeBtn;
    Ref<LoginRewardPanel> loginRewardPanel;
    Ref<MissionPanel> dailyMissionPanel, weeklyMissionPanel;
    Ref<Image> dailyBanner, weeklyBanner;
    std::vector<Ref<Image>> dailyPuzzles, weeklyPuzzles;  // the pieces that cover each banner
    bool init = false;                                    // the puzzle images have been requested
};

}  // namespace game
