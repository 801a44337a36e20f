// The arena's leaderboard: the best players and those just above the player. Its screen also pays out the throne reward.
#pragma once
#include "game/competitive/boards/leaderboard_rows.h"

namespace game {

class PVPLeaderboardWindow : public Component {
    COMPONENT(PVPLeaderboardWindow, Component)
    FIELDS(rowSample, playerSelfSummary, leaderboardRoot, rewardTipButton)

public:
    void Init();
    static void OnLeaderboardUnitClicked(const PVPRankData& rankData, const PVPDefenseData& defenseData);

protected:
    void Awake() override { rewardTipButton->OnClick += &UITip::OpenPvpReward; }

private:
    void AddRow(const PVPTopData& entry);

    Ref<PVPLeaderboardSummary> rowSample, playerSelfSummary;
    Ref<RectTransform> leaderboardRoot;
    Ref<NorvaneButton> rewardTipButton;
    std::optional<PlaceablePool<PVPLeaderboardSummary>> summaryPool;
};

class UIPVPLeaderboard : public UICanvasBase {
    COMPONENT(UIPVPLeaderboard, UICanvasBase)
    FIELDS(leaderboardWindow, rewardTip, rewardMaxTip, rewardButton, closeButton)

public:
    static constexpr const char* AssetName = "ui_pvp_leaderboard";

    void Open(Action<> closed = {}) override;  // first refreshes the ranking, at most once per cooldown
    void Close() override;
    static bool IsChangeDate(PromptNode& node);

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    Routine RefreshAndOpen(Action<> closed);
    void ShowRewardState();
    void OnCollected(DPvpLeaderboardReward& response);
    void SetTimer();
    void ClearTimer();

    Ref<PVPLeaderboardWindow> leaderboardWindow;
    Ref<Object> rewardTip, rewardMaxTip;
    Ref<NorvaneButton> rewardButton, closeButton;
    bool needRefresh = true;
    Shared<RealTimer> rewardTimer;
};

}  // namespace game
