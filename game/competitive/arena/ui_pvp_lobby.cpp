/*
 * Runs the arena's main screen from opening to closing. Open first renews the opponents if they
 * are due, and only then opens the screen and fills the tabs and the player's standing. AfterOpen
 * keeps the screen locked while the pending notices appear one after another. Later changes of
 * player data redraw the offense tab and the standing, and a PvpCleared event also renews the
 * opponents if needed and queues the notices again. The static checks decide whether the menu
 * prompts are raised.
 */
#include "game/competitive/arena/ui_pvp_lobby.h"

#include "game/competitive/boards/ui_pvp_leaderboard.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/quest/challenge/ui_challenge_lobby.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER_SCREEN(UIPVPLobby, UIPVPLobby::AssetName)
PROMPT_CHECKS(UIPVPLobby, CheckReward, CheckCount, CheckNewMap)

void UIPVPLobby::Awake() {
    constexpr int arenaShop = 10002;
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIPVPLobby::Close};
    // Both buttons share one handler that flips the tab, which works because ShowPanel shows only
    // the button of the current tab.
    for (auto& button : {pvpModeOffenseButton, pvpModeDefenseButton}) button->OnClick += {this, &UIPVPLobby::OnPVPModeChanged};
    leaderBoardButton->OnClick += {this, [] { OpenScreen<UIPVPLeaderboard>(); }};
    rankLevelUpRewardButton->OnClick += {this, [this] { tierOverview->OpenWindow({}); }};
    tipButton->OnClick += {this, [] { UITip::OpenMessage("3590", "3591"); }};  // the rules
    shopBtn->OnClick += {this, [] { WithScreen<UIMart>([](UIMart& mart) { mart.OpenShop(arenaShop, {}); }); }};
    shopBtn->TargetImage().SetSprite(Game::GetBanner("store_banner_02_a"));
    FollowPlayerData(*this, {this, &UIPVPLobby::Refresh});
}

void UIPVPLobby::OnEnable() { subscriptions.Add(EUIEvent::PvpCleared, {this, &UIPVPLobby::OnOffenseSkip}); }

void UIPVPLobby::OnDisable() {
    // The entry routine stops when the screen goes inactive and may never reach its own reset.
    // Without this line the flag would stay set and Unlock would go on being ignored.
    isEntering = false;
    subscriptions.Clear();
}

void UIPVPLobby::Open(Action<> closed) {
    // The base class opens only after the opponents are there, so the cards are not first filled
    // from a list that is about to be replaced. StartInit then works on an opened screen.
    auto onLoaded = [=, this] {
        UICanvasBase::Open(closed);
        StartInit();
    };
    WithOpponents({this, onLoaded});
    UIChallengeLobby::ClearUnlockPrompt(EQuestType::PVP);
}

void UIPVPLobby::Close() {
    Dispose();
    UICanvasBase::Close();
}

void UIPVPLobby::Dispose() {
    offense->Dispose();
    defense->Dispose();
}

void UIPVPLobby::Unlock() {
    // Calls made while the notices are still running are ignored. EnterAndUnlock clears the flag
    // first and then calls this itself.
    if (!isEntering) UICanvasBase::Unlock();
}

void UIPVPLobby::GetBackButtonClick() {
    if (tierOverview->IsOpen()) tierOverview->CloseWindow();
    else UICanvasBase::GetBackButtonClick();
}

void UIPVPLobby::AfterOpen() { StartRoutine(this, "enter", IfRunning::Replace, StopWhen::Inactive, EnterAndUnlock()); }

void UIPVPLobby::WithOpponents(Action<> next) {
    constexpr int renewal = 3;
    // Kept before the request is sent, because the new list may bring the goalkeeper, after which
    // CheckGoalKeeper answers false. EnterProcess still needs the earlier answer to show its
    // notice.
    needGoalkeeper = CheckGoalKeeper();
    if (!CheckRefresh(needGoalkeeper)) {
        next();
        return;
    }
    UMatchList request;
    request.type(renewal);
    ServerAPI::RequestMatchList(request, {this, [next](DMatchList&) { next(); }});
}

void UIPVPLobby::StartInit() {
    ShowPanel(0);
    // InitDefense goes in as the callback for a later refresh of the opponents, and runs once
    // directly below for the list at hand.
    offense->Init({this, &UIPVPLobby::InitDefense});
    InitDefense();
    SetupPersonalInfo();
    auto& best = Game::ServerGeneralData()->pvpLeaderboardData.top1;
    top1Name->SetText(best.empty() ? Game::GetMessage("232") : EscapeMarkup(best[0]->rankData.name));  // vacant
}

void UIPVPLobby::ShowPanel(int index) {
    currentPanelIndex = index;
    offense->SetVisible(index == 0, 0);
    defense->SetVisible(index == 1, 0);
    SetShown(pvpModeOffenseButton, index == 0);
    SetShown(pvpModeDefenseButton, index == 1);
}

// The current map is that of the first opponent.
void UIPVPLobby::InitDefense() {
    auto& matches = ArenaUtils::Pvp().matchList;
    auto& maps = GameTable::PvpTier->PvpMapNameList;
    auto field = !matches.empty() && matches[0]->defenseData ? matches[0]->defenseData->battleFieldKey : "";
    auto map = std::ranges::find(maps, field, [](auto& tier) { return tier->BattleFieldName; });
    // A missing match, missing defense data or an unknown field all fall back to the first map.
    initIndex = map == maps.end() ? 0 : int(map - maps.begin());
    // The key is a 4 followed by the map's number in two digits, counted from 1: index 0 gives 401
    // and index 9 gives 410.
    defense->Init(Format("4{0:00}", initIndex + 1));
}

void UIPVPLobby::SetupPersonalInfo() {
    auto& pvp = ArenaUtils::Pvp();
    auto& rank = pvp.rankData;
    normalModeInfo->SetActive(!pvp.isAdvancedMode());
    advancedModeInfo->SetActive(pvp.isAdvancedMode());
    tierIcon->Set(rank.rankStar);
    tierNameText->SetText(rank.rankStar < 1 ? "" : Game::GetRankLevelMessage(rank.rankStar));

    auto [current, next] = GameTable::PvpTier->GetByScore(rank.rankScore);
    // The fill is the share of the way from the current tier to the next. With tiers at 1000 and
    // 1500, a score of 1200 gives 200 / 500 = 0.4. Below the first tier it is 0, and in the last
    // tier, which has no next one to divide by, it is 1.
    float fill = !current ? 0 : !next ? 1 : float(rank.rankScore - current->Score) / float(next->Score - current->Score);
    scoreBar->SetValue(std::clamp(fill, 0.f, 1.f));
    rankScoreText->SetText(Format("{0}/{1}", rank.rankScore, next ? next->Score : current ? current->Score : 0));
    rankNumberText->SetText(ArenaUtils::RankText(rank.rankNumber));
    offendWinCountText->SetText(std::to_string(rank.attackWin));
    defendWinCountText->SetText(std::to_string(rank.defenseWin));
}

// Unlike StartInit, this does not call ShowPanel, so the player stays on the tab that is open.
void UIPVPLobby::Refresh() {
    offense->Init({this, &UIPVPLobby::InitDefense});
    SetupPersonalInfo();
}

void UIPVPLobby::OnOffenseSkip(const EventArguments&) {
    auto onLoaded = [this] {
        Refresh();
        // Queued behind an entry or notice sequence that is still running. It starts EnterProcess
        // directly, so isEntering is not set and the lock is left alone.
        StartRoutine(this, "notices", IfRunning::Queue, StopWhen::Inactive, EnterProcess());
    };
    WithOpponents({this, onLoaded});
}

Routine UIPVPLobby::EnterAndUnlock() {
    isEntering = true;
    co_await EnterProcess();
    isEntering = false;
    Unlock();
}

// Ends when the notice has closed, or when its callback is released because it never opened.
template <class Notice, class Fill> Routine UIPVPLobby::ShowNotice(Fill fill) {
    auto closed = MakeShared<bool>(false);
    // The routine keeps only a weak pointer, and the shared one is moved into the callback below.
    // If the routine held a share itself, the flag would never expire and the wait would not end
    // for a notice that failed to open.
    std::weak_ptr<bool> pending = closed;
    WithScreen<Notice>([fill, closed = std::move(closed)](Notice& notice) {
        fill(notice);
        notice.Open({&notice, [closed] { *closed = true; }});
    });
    co_await Until([pending] { return pending.expired() || *pending.lock(); });
}

Routine UIPVPLobby::EnterProcess() {
    co_await Seconds(0.8);
    // The advanced mode's notice depends on this flag too, so it appears only together with a
    // promotion.
    if (Preferences::GetInt(PlayerPrefsKey::CHALLENGE_PVP_TIER_UP) == 1) {
        co_await ShowNotice<UINoticePvpTier>([](UINoticePvpTier& notice) { notice.Set(ArenaUtils::Pvp().rankData.rankStar); });
        if (ArenaUtils::Pvp().isAdvancedMode()) co_await ShowNotice<UINoticePvpAdvancedMode>([](auto&) {});
    }
    if (needGoalkeeper) co_await ShowNotice<UINoticePvpGoalkeeper>([](auto&) {});
    // The list can hold items with an amount of 0. They neither open the popup nor appear in it:
    // amounts of 0 and 30 show one item.
    if (std::ranges::any_of(ArenaUtils::Pvp().loseList, [](auto& loss) { return loss.second != 0; }))
        co_await ShowNotice<UIItemCheckBox>([](UIItemCheckBox& popup) {
            UIItemCheckBox::Items lost;
            for (auto& [item, amount] : ArenaUtils::Pvp().loseList)
                if (amount != 0) lost[item] = amount;
            popup.Set(Game::GetMessage("1648"), Game::GetMessage("2287"), lost, {}, false);  // lost to attackers
            // Cleared once the popup has its own copy of the amounts, so the same losses are not
            // shown again.
            ArenaUtils::Pvp().ClearLostList();
        });
    // Reset only at the end, so a sequence that is cut short leaves the promotion pending for the
    // next visit.
    Preferences::SetInt(PlayerPrefsKey::CHALLENGE_PVP_TIER_UP, 0);
}

// A player who holds tier 4 with a score that reaches tier 5 needs the goalkeeper if tier 4 names
// an opponent. If the first match is already a goalkeeper who is not beaten, the answer is false,
// which keeps that match from being replaced.
bool UIPVPLobby::CheckGoalKeeper() {
    auto& pvp = ArenaUtils::Pvp();
    if (!pvp.matchList.empty())
        if (auto& first = *pvp.matchList[0]; first.rankData && first.isGoalkeeper() && first.state != EPVPMatchState::Win)
            return false;
    auto held = GameTable::PvpTier->Find(pvp.rankData.rankStar);
    auto reached = GameTable::PvpTier->GetByScore(pvp.rankData.rankScore).first;
    return held && reached && reached->Index > held->Index && held->OpponentId > 0;
}

bool UIPVPLobby::CheckRefresh(bool needGoalkeeper) {
    auto& pvp = ArenaUtils::Pvp();
    // An empty list counts as all won, so it is renewed too. Outside advanced mode, a single match
    // that is not won keeps the list, unless a goalkeeper is needed.
    return pvp.isAdvancedMode() || needGoalkeeper ||
           std::ranges::all_of(pvp.matchList, [](auto& match) { return match->state == EPVPMatchState::Win; });
}

bool UIPVPLobby::CheckReward(PromptNode&) {
    static std::vector<int> rewardIds;
    // The ids are collected once and kept between checks. Clearing them at the end of the run
    // makes the next check read them again.
    static const StaticReset reset(Lifetime::Run, [] { rewardIds.clear(); });
    if (!UIChallengeLobby::IsChallengeUnlocked(EQuestType::PVP)) return false;
    if (rewardIds.empty())
        for (auto& quest : ArenaUtils::TierQuests()) rewardIds.push_back(quest->Id);
    // Each id is turned into its reward state as it is counted, so the prompt follows the current
    // state although the ids are cached.
    return std::ranges::count(rewardIds, ArenaUtils::TierReward::Collectable, &ArenaUtils::TierRewardState) > 0;
}

bool UIPVPLobby::CheckCount(PromptNode&) {
    auto& player = Game::PlayerData();
    // The order matters: the player, the records and the arena data may each be absent, and are
    // tested before the count is read.
    return player && player->records && player->pvp && UIChallengeLobby::IsChallengeUnlocked(EQuestType::PVP) &&
           player->records->GetPvpCount().left > 0;
}

}  // namespace game
