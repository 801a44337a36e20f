#include "game/social/clan/screen/ui_clan_reward.h"

#include "game/ui/common/subscriptions.h"
#include "game/ui/progression/claims/mission_panel.h"
#include "game/ui/progression/claims/puzzle_images.h"

namespace game {

REGISTER_SCREEN(UIClanReward, UIClanReward::AssetName)

void UIClanReward::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIClanReward::Close};
    for (auto& tab : toggleGroup->Toggles()) tab->OnValueChanged += {this, &UIClanReward::SetPanelByTab};
    FollowPlayerData(*this, {this, [this] { weeklyPanel->Set(ECareerQuestType::WeeklyClanMission); }});
}

void UIClanReward::Open(Action<> closed) {
    StartRoutine(this, "open", IfRunning::Refuse, StopWhen::Destroyed, RunOpen(std::move(closed)));
}

Routine UIClanReward::RunOpen(Action<> closed) {
    if (!std::exchange(init, true))
        co_await LoadPuzzleImages({"bn_dailyguild_s1", dailyBanner, dailyPuzzles},
                                  {"bn_weekguild_s1", weeklyBanner, weeklyPuzzles});
    UICanvasBase::Open(closed);
    Init();
}

void UIClanReward::Init() {
    weeklyPanel->Set(ECareerQuestType::WeeklyClanMission);
    toggleGroup->NotifyToggles(Weekly);
}

void UIClanReward::SetPanelByTab(NorvaneToggle& source) {
    if (source.handlerId != Daily && source.handlerId != Weekly) return;
    auto& panel = source.handlerId == Daily ? dailyPanel : weeklyPanel;
    if (source.IsOn()) panel->Open();
    else panel->Close();
}

void UIClanReward::Close() {
    UICanvasBase::Close();
    toggleGroup->ResetAllToggle();
    SetClaimableLoop(false);
}

}  // namespace game
