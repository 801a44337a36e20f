/*
 * Runs the achievement page: it fills the tabs one after the other and lets the player claim badge
 * rewards. Init stores the click callback and starts a routine that gives each tab its badge type
 * and builds its list. From then until Dispose, a callback that is set also marks the page as
 * open. A click on a badge shows its tip or sends a claim, and claims for one badge or a whole
 * type both end in OnCollected, which refreshes the badge nodes and the buffs, and the list if the
 * page is still open.
 */
#include "game/ui/progression/achievements/lord_achievement.h"

#include "framework/core/prompt/prompt_check.h"
#include "game/ui/progression/claims/claim_utils.h"
#include "game/ui/progression/lord/ui_lord.h"

namespace game {

REGISTER(LordAchievement)
PROMPT_CHECKS(LordAchievement, CheckLordAchievementPromp)

namespace {

// The order is that of the tabs on the page. Submenus and score captions are matched to the tabs
// by the same position, so all of them must change together.
constexpr EBadgeType badgeTabs[] = {EBadgeType::hero, EBadgeType::weapon, EBadgeType::mainstory, EBadgeType::quest};
// With four tabs the lists start at about 0, 0.2, 0.4 and 0.6 seconds. A tab that is not offered
// still takes its wait.
constexpr double secondsBetweenLists = 0.2;

}  // namespace

bool LordAchievement::CheckLordAchievementPromp(PromptNode& node) {
    constexpr std::pair<const char*, EBadgeType> prefixes[] = {{"lordHero", EBadgeType::hero},
                                                               {"lordEquipment", EBadgeType::weapon},
                                                               {"lordMainstory", EBadgeType::mainstory},
                                                               {"lordCareerQuest", EBadgeType::quest}};
    // None of the prefixes begins another, so their order does not matter. The sub id is read with
    // atoi, which gives 0 for text without a leading number.
    for (auto [prefix, type] : prefixes)
        if (node.Id().starts_with(prefix)) return HasClaimableBadge(type, std::atoi(PromptNodeExtension::GetSubID(node).c_str()));
    return false;
}

void LordAchievement::Init() {
    // Must be set before the routine starts, since the routine hands it to the lists.
    onBadgeClicked = {this, &LordAchievement::OnClickBadge};
    StartRoutine(this, "init", IfRunning::Replace, StopWhen::Destroyed, InitSubmenus());
}

Routine LordAchievement::InitSubmenus() {
    auto& tabs = *submenuToggleGroup;
    // The handler ids come first because the scores below look up their badge type through them.
    for (int i = 0; auto type : badgeTabs) tabs[i++].handlerId = int(type);
    SetAchievementScore();
    tabs.NotifyToggles(0);
    subscriptions.Add(EPlayerDataEvent::UpdateAchievementScore, {this, &LordAchievement::OnScoreChanged});
    // Each tab stays locked until its own list has been built, so the player cannot open an empty
    // one.
    for (auto& tab : tabs.Toggles()) tab->SetInteractable(false);

    for (int i = 0; auto type : badgeTabs) {
        if (i > 0) co_await Seconds(secondsBetweenLists);
        bool isOffered = type != EBadgeType::mainstory || Game::GetParameterTableValue("LORD_MAINSTORY_ENABLE") > 0;
        tabs[i].GetObject().SetActive(isOffered);
        if (isOffered) RootOf(type)->Init(onBadgeClicked);
        tabs[i++].SetInteractable(true);
    }
    // Brings the visible submenu and the button for claiming everything in line with the selected
    // tab, now that the lists exist.
    OnSubmenuToggleChanged();
}

void LordAchievement::Dispose() {
    // Stopped first, or a routine still waiting between two lists would go on to fill a list that
    // has just been cleared.
    StopRoutines(this, "init");
    // Marks the page as closed. A claim that is answered later sees this and leaves the lists and
    // the button alone.
    onBadgeClicked = {};
    tipWindow->CloseWindow();
    buffInfoWindow->CloseWindow();
    for (auto type : badgeTabs) RootOf(type)->Dispose();
    subscriptions.Clear();
}

// The result tells the caller whether there was a tip to close, and is read before closing because
// it would be false afterwards.
bool LordAchievement::TryCloseOpenedPanel() {
    bool isOpen = tipWindow->IsOpen();
    tipWindow->CloseWindow();
    return isOpen;
}

LordAchievementRootBase* LordAchievement::RootOf(EBadgeType type) const {
    switch (type) {
        case EBadgeType::hero: return hero.get();
        case EBadgeType::weapon: return equipment.get();
        case EBadgeType::mainstory: return mainstory.get();
        case EBadgeType::quest: return badge.get();
        // Buildings end up here too, so the govern list is not reached through this method.
        default: return nullptr;
    }
}

void LordAchievement::OnSubmenuToggleChanged() {
    for (int i = 0; auto& submenu : submenus) {
        auto& tab = (*submenuToggleGroup)[i++];
        submenu->SetActive(tab.IsOn());
        // The button serves the selected tab alone, so it is set up again for that tab's type.
        if (tab.IsOn()) CheckAllRewardButton(EBadgeType(tab.handlerId));
    }
}

void LordAchievement::SetAchievementScore() {
    for (int i = 0; auto& caption : achievementScores) {
        int total = 0;
        // Adds up the categories of one type: scores of 30, 50 and 20 show as 100.
        for (auto [category, score] : AchievementScores(EBadgeType((*submenuToggleGroup)[i++].handlerId))) total += score;
        caption->SetText(Game::GetMessage("1619", total));  // "{0} points"
    }
}

void LordAchievement::OnClickBadge(UIBadgeAchievement& clicked) {
    if (!clicked.Current().IsClaimable()) {
        OpenBadgeTipWindow(clicked);
        return;
    }
    UReceiveBadgeReward request;
    request.type(int(clicked.Type()));
    request.id(clicked.Id());
    // Read now, because the badge may no longer exist when the answer arrives.
    rewardBadgePos = clicked.GetTransform().Position();
    auto onResponse = [this, widget = Ref<UIBadgeAchievement>(&clicked), type = clicked.Type()](DReceiveBadgeReward& response) {
        if (!response.Succeeded()) return;
        // The badge can be destroyed while the request is pending, for instance by a rebuild of
        // its list. The rewards are still processed in that case.
        if (widget) {
            widget->CheckRecord();
            widget->PlayClickEfx();
        }
        OnCollected(type, response.diffItems, rewardBadgePos, false);
    };
    ServerAPI::RequestReceiveBadgeReward(request, {this, onResponse});
}

void LordAchievement::CheckAllRewardButton(EBadgeType type) {
    getAllRewardBtn->SetInteractable(RootOf(type) && HasClaimableBadge(type));
    // The handler holds the type by value, so it has to be replaced whenever another tab is
    // selected.
    SetClickHandler(getAllRewardBtn, {this, [=, this] { OnGetAllRewardOnClick(type); }});
}

void LordAchievement::OnGetAllRewardOnClick(EBadgeType type) {
    UReceiveBadgeReward request;
    // No id is set here, unlike in the claim for a single badge. The request names just the type.
    request.type(int(type));
    auto onResponse = [=, this](DReceiveBadgeReward& response) {
        if (response.Succeeded()) OnCollected(type, response.diffItems, {}, true);
    };
    ServerAPI::RequestReceiveBadgeReward(request, {this, onResponse});
}

// The back key may have closed the window while the request was pending.
void LordAchievement::OnCollected(EBadgeType type, const Amounts& received, Vector3 position, bool isAll) {
    // Without an open page the effect and the button are skipped, but the steps below still run,
    // as nodes and buffs matter outside the page.
    if (onBadgeClicked) {
        // The lambda copies the amounts, so it does not depend on the response staying alive.
        WithScreen<UILord>([=](UILord& window) { window.PlayGetRewardEffect(received, position, isAll); });
        CheckAllRewardButton(type);
    }
    CheckAllGetStatus(type);
    PlayerBuffCaculator::Instance().StartCalculate(EPlayerBuffType::Achievement);
    Game::EventManager().SendEvent(EUIEvent::UpdateAchievementBuff);
}

void LordAchievement::CheckAllGetStatus(EBadgeType type) {
    auto* root = RootOf(type);
    if (!root) return;
    UpdateLordBadgeNodes(type);
    // Rebuilding destroys the badge widgets of this type, so no reference to one may be used after
    // this call.
    if (onBadgeClicked) root->Init(onBadgeClicked);
}

}  // namespace game
