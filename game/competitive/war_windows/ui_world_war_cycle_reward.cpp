/*
 * Shows two mission panels behind tabs and runs the countdown beside them. Open starts a routine
 * that loads the banner and puzzle images the first time, then opens the window and refreshes the
 * panels. The tabs drive the panels through SetPanelByTab, and changes of the player data refresh
 * the missions too. The countdown is separate: ShowCounter starts it and Close stops it, so a new
 * opening needs a new call.
 */
#include "game/competitive/war_windows/ui_world_war_cycle_reward.h"

#include "game/competitive/war_windows/cycle_countdown.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/claims/mission_panel.h"
#include "game/ui/progression/claims/puzzle_images.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"

namespace game {

REGISTER_SCREEN(UIWorldWarCycleReward, UIWorldWarCycleReward::AssetName)
PROMPT_CHECKS(UIWorldWarCycleReward, CheckDaily, CheckWeekly)

bool UIWorldWarCycleReward::CheckDaily(PromptNode&) { return UICycleReward::HasClaimable(ECareerQuestType::DailyGuildMission); }
bool UIWorldWarCycleReward::CheckWeekly(PromptNode&) { return UICycleReward::HasClaimable(ECareerQuestType::WeeklyGuildMission); }

void UIWorldWarCycleReward::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIWorldWarCycleReward::Close};
    for (auto& tab : tabToggles) tab->OnValueChanged += {this, &UIWorldWarCycleReward::SetPanelByTab};
    dayPointTitle->SetMessageIndex("2605");   // "Daily camp points"
    weekPointTitle->SetMessageIndex("2606");  // "Weekly camp points"
    FollowPlayerData(*this, {this, &UIWorldWarCycleReward::ShowMissions});
}

void UIWorldWarCycleReward::ShowCounter(int seconds) {
    // A new call replaces the running countdown, so two routines never write to the same text.
    counterDownHandle =
        StartRoutine(this, "countdown", IfRunning::Replace, StopWhen::Destroyed, CountDownCycle(worldwarUpdateCount, seconds));
}

void UIWorldWarCycleReward::Open(Action<> closed) {
    Lock();
    StartRoutine(this, "open", IfRunning::Refuse, StopWhen::Destroyed, LoadAndOpen(std::move(closed)));
}

Routine UIWorldWarCycleReward::LoadAndOpen(Action<> closed) {
    // The flag is set before the wait, so the images are requested once per window and later
    // openings skip straight to UICanvasBase::Open. The daily banner depends on the player's camp,
    // the weekly one does not.
    if (!std::exchange(init, true))
        co_await LoadPuzzleImages({Format("bn_dailycamp{0}_s1", WarUtils::OwnCamp()), dailyBanner, dailyPuzzles},
                                  {"bn_weekcamp_s1", weeklyBanner, weeklyPuzzles});
    UICanvasBase::Open(closed);
    Init();
}

void UIWorldWarCycleReward::ShowMissions() {
    dailyMissionPanel->Set(ECareerQuestType::DailyGuildMission);
    weeklyMissionPanel->Set(ECareerQuestType::WeeklyGuildMission);
}

void UIWorldWarCycleReward::Init() {
    ShowMissions();
    // Only the first opening picks a tab; later ones keep the player's last choice. The callback
    // is needed, as it opens the panel and sets curToggle.
    if (!curToggle) tabToggles.at(1)->SetIsOn(true, /*useCallback=*/true);
}

void UIWorldWarCycleReward::SetPanelByTab(NorvaneToggle& toggle) {
    // Runs for a toggle going off as well as on, so that the panel being left closes. Only a
    // toggle that is on may become curToggle.
    if (toggle.IsOn()) curToggle = &toggle;
    if (toggle.handlerId != Daily && toggle.handlerId != Weekly) return;
    auto& panel = toggle.handlerId == Daily ? dailyMissionPanel : weeklyMissionPanel;
    if (toggle.IsOn()) panel->Open();
    else panel->Close();
}

void UIWorldWarCycleReward::Close() {
    UICanvasBase::Close();
    counterDownHandle.Stop();
    SetClaimableLoop(false);
}

}  // namespace game
