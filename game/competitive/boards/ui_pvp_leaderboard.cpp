#include "game/competitive/boards/ui_pvp_leaderboard.h"

#include "game/competitive/boards/ui_pvp_deck_info.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/subscriptions.h"

namespace game {

REGISTER(PVPLeaderboardWindow)
REGISTER_SCREEN(UIPVPLeaderboard, UIPVPLeaderboard::AssetName)
PROMPT_CHECKS(UIPVPLeaderboard, IsChangeDate)

void PVPLeaderboardWindow::Init() {
    if (!summaryPool) summaryPool.emplace(leaderboardRoot->GetObject(), rowSample->GetObject());
    summaryPool->ReturnAll();
    auto& own = ArenaUtils::Pvp().rankData;
    playerSelfSummary->InitAsPlayerSelf(own, WarUtils::OwnCamp());

    auto& board = Game::ServerGeneralData()->pvpLeaderboardData;
    for (auto& entry : board.top1) AddRow(*entry);
    if (own.rankNumber < std::ssize(board.top1)) return;
    auto rankOf = [](auto& entry) { return entry->rankData.rankNumber; };
    for (auto& entry : board.top2)
        if (!std::ranges::count(board.top1, rankOf(entry), rankOf)) AddRow(*entry);
}

void PVPLeaderboardWindow::AddRow(const PVPTopData& entry) {
    auto& row = summaryPool->Get();
    row.GetObject().name = std::to_string(entry.rankData.rankNumber);
    row.GetObject().SetAsLast();
    row.Init(entry.rankData, entry.defenseData, &OnLeaderboardUnitClicked, entry.worldwar.campId);
}

void PVPLeaderboardWindow::OnLeaderboardUnitClicked(const PVPRankData& rankData, const PVPDefenseData& defenseData) {
    UIPVPDeckInfo::OpenPVP(rankData, defenseData);
}

void UIPVPLeaderboard::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIPVPLeaderboard::Close};
    rewardButton->OnClick +=
        {this, [this] { ServerAPI::RequestPvpLeaderboardReward({}, {this, &UIPVPLeaderboard::OnCollected}); }};
    FollowPlayerData(*this, {this, &UIPVPLeaderboard::ShowRewardState});
}

void UIPVPLeaderboard::OnDestroy() {
    ClearTimer();
    UICanvasBase::OnDestroy();
}

void UIPVPLeaderboard::Open(Action<> closed) {
    StartRoutine(this, "refresh and open", IfRunning::Refuse, StopWhen::Destroyed, RefreshAndOpen(std::move(closed)));
}

Routine UIPVPLeaderboard::RefreshAndOpen(Action<> closed) {
    if (std::exchange(needRefresh, false)) {
        if (!co_await ServerAPI::RequestGetPvp.SendAsync({})) {
            needRefresh = true;
            co_return;
        }
        LogInfo("Refresh PVP in leaderboard.");
        MakeShared<RealTimer>("PVP_LEADERBOARD_REFRESH", EUpdateFrequency::PerSecond)
            ->SetCallbacks({}, {this, [this] { needRefresh = true; }})
            ->Run(GameTable::ParameterDataInt("THRONE_LB_REFRESH_CD"));
    }
    UICanvasBase::Open(closed);
    leaderboardWindow->Init();
    ShowRewardState();
}

void UIPVPLeaderboard::ShowRewardState() {
    auto& pvp = ArenaUtils::Pvp();
    bool accrues = pvp.rankData.diffTime > 0, isTimed = accrues && pvp.isAdvancedMode();
    auto elapsed = DateTimeUtils::UtcNowTimestampSync() - pvp.rankData.diffTime;
    bool mustWait = isTimed && elapsed < GameTable::ParameterDataInt("THRONE_ACCUMULATE_OFTEN");
    rewardTip->SetActive(pvp.isAdvancedMode());
    rewardMaxTip->SetActive(isTimed && elapsed >= GameTable::ParameterDataInt("THRONE_ACCUMULATE_TIME"));
    SetShown(rewardButton, accrues);
    rewardButton->SetInteractable(!mustWait);
    if (mustWait) SetTimer();
}

void UIPVPLeaderboard::OnCollected(DPvpLeaderboardReward& response) {
    if (!response.Succeeded()) return;
    SetShown(rewardButton, response.DiffTime > 0);
    rewardButton->SetInteractable(false);
    SetTimer();
    rewardMaxTip->SetActive(false);
    OpenRewardPopup("1648", "2330", response.CollectList, true);  // throne reward received
}

void UIPVPLeaderboard::SetTimer() {
    ClearTimer();
    auto since = ArenaUtils::Pvp().rankData.diffTime;
    if (since <= 0) return;
    rewardTimer = MakeShared<RealTimer>("PVP_LEADERBOARD_REWARD", EUpdateFrequency::PerSecond);
    rewardTimer->SetCallbacks({}, {this, [this] { rewardButton->SetInteractable(true); }})
        ->Run(since, since + GameTable::ParameterDataInt("THRONE_ACCUMULATE_OFTEN"));
}

void UIPVPLeaderboard::ClearTimer() {
    if (auto timer = std::exchange(rewardTimer, nullptr)) timer->Remove();
}

void UIPVPLeaderboard::Close() {
    UICanvasBase::Close();
    ClearTimer();
    if (auto& cache = Game::PromptCache()) cache->PvpLeaderboardReward = false;
    Game::PromptManager().CheckNode("pvp_leaderboard");
}

bool UIPVPLeaderboard::IsChangeDate(PromptNode&) { return Game::PromptCache() && Game::PromptCache()->PvpLeaderboardReward; }

}  // namespace game
