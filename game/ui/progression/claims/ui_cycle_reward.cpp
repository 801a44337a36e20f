#include "game/ui/progression/claims/ui_cycle_reward.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/common/widget_utils.h"
#include "game/ui/progression/claims/login_reward_panel.h"
#include "game/ui/progression/claims/mission_panel.h"
#include "game/ui/progression/claims/puzzle_images.h"

namespace game {

REGISTER_SCREEN(UICycleReward, UICycleReward::AssetName)
PROMPT_CHECKS(UICycleReward, CheckLogin, CheckDaily, CheckWeekly)

bool UICycleReward::CheckLogin(PromptNode&) { return LoginRewardPanel::CanClaim(); }

bool UICycleReward::HasClaimable(ECareerQuestType type) {
    auto* record = RecordsOrNull() ? Game::GetMission(type) : nullptr;
    if (!record) return false;
    auto reached = std::ranges::count_if(PointRewardsOfType(type),
                                         [point = record->GetPt()](auto& row) { return row->PointRequirement <= point; });
    return std::ssize(record->ptList) < record->GetCompleteQuestCount() || std::ssize(record->rewardList) < reached;
}

void UICycleReward::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UICycleReward::Close};
    for (auto& tab : tabToggles) tab->OnValueChanged += {this, &UICycleReward::SetPanelByTab};
    FollowPlayerData(*this, {this, &UICycleReward::ShowProgress});
}

void UICycleReward::OpenLoginReward(Action<> closed) {
    Open(std::move(closed));
    Init(true);
}

void UICycleReward::OpenCyclReward(Action<> closed) {
    Lock();
    StartRoutine(this, "open", IfRunning::Refuse, StopWhen::Destroyed, OpenWithPuzzles(std::move(closed)));
}

Routine UICycleReward::OpenWithPuzzles(Action<> closed) {
    co_await LoadPuzzles();
    Open(std::move(closed));
    Init(false);
}

Routine UICycleReward::LoadPuzzles() {
    if (std::exchange(init, true)) co_return;
    PuzzleImage daily{"bn_daily_s1", dailyBanner, dailyPuzzles}, weekly{"bn_week_s1", weeklyBanner, weeklyPuzzles};
    co_await LoadPuzzleImages(daily, weekly);
}

void UICycleReward::Init(bool isLoginReward) {
    titleText->SetMessageIndex(isLoginReward ? "login_title" : "missions_title");
    SetShown(loginRewardPanel, isLoginReward);
    SetShown(toggleGroup, !isLoginReward);
    ShowProgress();
    if (!isLoginReward) toggleGroup->NotifyToggles(0);
}

void UICycleReward::ShowProgress() {
    dailyMissionPanel->Set(ECareerQuestType::DailyMission);
    weeklyMissionPanel->Set(ECareerQuestType::WeeklyMission);
    if (loginRewardPanel->GetObject().ActiveSelf()) loginRewardPanel->Set();
}

void UICycleReward::SetPanelByTab(NorvaneToggle& source) {
    auto& panel = source.handlerId == 0 ? dailyMissionPanel : weeklyMissionPanel;
    if (source.IsOn()) panel->Open();
    else panel->Close();
}

void UICycleReward::Close() {
    UICanvasBase::Close();
    for (auto& tab : tabToggles) tab->SetIsOn(false);
    SetClaimableLoop(false);
}

void UICycleReward::Unlock() {
    UICanvasBase::Unlock();
    dailyMissionPanel->UpdateMissions();
    weeklyMissionPanel->UpdateMissions();
}

}  // namespace game
