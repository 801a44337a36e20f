/*
 * Shows the player's patrol slots and handles collecting and assigning. Refresh fills one layout
 * per slot, and a click on a layout either collects its output or opens the hero window. Collect
 * sends the slot indexes, a successful answer opens the reward popup, and closing that popup runs
 * the refresh that was passed along from the click. The collect-all button is recomputed after
 * each refresh and whenever a layout reports its state.
 */
#include "game/minigames/patrol/ui_patrol.h"

#include "game/minigames/patrol/patrol_hero_layout.h"
#include "game/minigames/patrol/patrol_hero_window.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER_SCREEN(UIPatrol, UIPatrol::AssetName)

namespace {

constexpr auto levelUpBubble = "CORPS_UPGRADE";

bool CanCollect(int index) {
    auto patrol = FindPatrol(index);
    return patrol && PatrolHeroLayout::IsCollectable(*patrol);
}

Routine ShowBubbleLater() {
    co_await Seconds(1);
    WithScreen<UIGetRewardBubble>([](UIGetRewardBubble& bubble) { bubble.Open(levelUpBubble, {}); });
}

}  // namespace

void UIPatrol::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIPatrol::Close};
    tipButton->OnClick += [] { UITip::OpenMessage("3703", "3713"); };  // explains patrols
    collectAllBtn->OnClick += {this, &UIPatrol::CollectAllOutput};
}

void UIPatrol::Open(Action<> closed) {
    UICanvasBase::Open(std::move(closed));
    patrolHeroWindow->Init();
    Refresh();
    scroll->SetNormalizedPosition(Axis::Horizontal, 0);
}

void UIPatrol::Refresh() {
    // This also runs as a callback after a request and a popup, when the screen may no longer be
    // active.
    if (!GetObject().IsActive()) return;
    patrolList.clear();
    for (auto& patrol : Game::PlayerData()->patrols->patrolList) patrolList.push_back(patrol->index);
    // Sorting by index gives each slot a fixed place, whatever the order of the records.
    std::ranges::sort(patrolList);
    for (std::size_t n = 0; n < patrolList.size(); ++n) {
        // Existing layouts are reused in order, and one is added only when they run out: going
        // from three slots to four creates just slot_4.
        if (n == patrolLayouts.size()) {
            auto& layout = AddEntry(patrolLayoutModule, *scroll->content);
            layout.GetObject().name = Format("slot_{0}", n + 1);
            layout.SetEvents({this, &UIPatrol::OnLayoutClicked});
            // Must be assigned before the first Set, which already ends in onStateChanged.
            layout.onStateChanged = {this, &UIPatrol::UpdateCollectAllButton};
            patrolLayouts.push_back(&layout);
        }
        patrolLayouts[n]->Set(FindPatrol(patrolList[n]));
    }
    if (TutorialManager::IsRunning() && !patrolLayouts.empty()) patrolLayouts.front()->AssignPatrolTutorial();
    UpdateCollectAllButton();
}

void UIPatrol::RefreshLayout(PatrolHeroLayout& layout) {
    // Looks the record up again by index, since the layout may still hold the one from before the
    // response.
    if (auto patrol = FindPatrol(layout.Index()); patrol && GetObject().IsActive()) layout.Set(patrol);
    UpdateCollectAllButton();
}

void UIPatrol::UpdateCollectAllButton() {
    bool any = std::ranges::any_of(patrolList, CanCollect);
    collectAllBtn->SetInteractable(any);
    collectAllEffect->SetActive(any);
}

void UIPatrol::OnLayoutClicked(PatrolHeroLayout& layout) {
    Action<> refresh(this, [this, layout = Ref<PatrolHeroLayout>(&layout)] { RefreshLayout(*layout); });
    // Judged by the current record rather than the state last drawn: Middle or Full collects, any
    // other state opens the hero window.
    if (CanCollect(layout.Index())) {
        Collect({layout.Index()}, refresh);
    } else if (auto patrol = FindPatrol(layout.Index())) {
        OpenSubUI(*patrolHeroWindow);
        patrolHeroWindow->Set(patrol, refresh);
    }
}

void UIPatrol::CollectAllOutput() {
    std::vector<int> indexes;
    std::ranges::copy_if(patrolList, std::back_inserter(indexes), CanCollect);
    // With nothing to collect, no request is sent.
    if (!indexes.empty()) Collect(indexes, {this, &UIPatrol::Refresh});
}

void UIPatrol::Collect(const std::vector<int>& indexes, Action<> refresh) {
    UPatrolDone request;
    request.PatrolIdList(indexes);
    auto receive = [=, this](DPatrolDone& response) {
        // A failed answer opens no popup and leaves the slots as they are.
        if (response.Succeeded()) ShowRewards(response.PatrolReward, refresh);
    };
    ServerAPI::RequestPatrolDone(request, {this, receive});
}

void UIPatrol::ShowRewards(const OrderedMap<int, int>& rewards, Action<> refresh) {
    constexpr auto title = "1786", hint = "1787";
    // Held as a member because it has to outlive this call; OnRewardsClosed releases it.
    noticeDelay = ScopedDelayNotice();
    OpenRewardPopup(title, hint, rewards, true, {this, [=, this] { OnRewardsClosed(refresh); }});
}

void UIPatrol::OnRewardsClosed(const Action<>& refresh) {
    if (auto showNotice = Game::DelayShowNotice()) showNotice({});
    noticeDelay.Release();
    if (UIGetRewardBubble::HasReward(levelUpBubble))
        StartRoutine(this, "bubble", IfRunning::Replace, StopWhen::Destroyed, ShowBubbleLater());
    // Comes last, so the slots are redrawn only after the popup has closed.
    refresh();
}

}  // namespace game
