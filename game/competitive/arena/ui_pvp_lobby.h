// The arena's main screen: the player's standing, and tabs for the opponents and the defense deck.
#pragma once
#include "game/competitive/arena/defense_deck.h"
#include "game/competitive/arena/pvp_lobby_offense.h"
#include "game/competitive/arena/pvp_tier_overview.h"
#include "game/ui/common/subscriptions.h"

namespace game {

class UIPVPLobby : public UICanvasBase {
    COMPONENT(UIPVPLobby, UICanvasBase)
    FIELDS(offense, defense, tierOverview, tierIcon, normalModeInfo, tierNameText, advancedModeInfo, scoreBar, rankScoreText,
           offendWinCountText, defendWinCountText, top1Name, rankNumberText, rankLevelUpRewardButton, closeButton,
           leaderBoardButton, tipButton, shopBtn, pvpModeOffenseButton, pvpModeDefenseButton, currentRobbingItemLayout)

public:
    static constexpr const char* AssetName = "ui_PVP_lobby";

    void Open(Action<> closed = {}) override;  // first requests new opponents, if they are due
    void Close() override;
    void Unlock() override;
    void GetBackButtonClick() override;
    void OnPVPModeChanged() { ShowPanel((currentPanelIndex + 1) % 2); }

    // Whether the score has earned a promotion whose goalkeeper is not on offer yet.
    static bool CheckGoalKeeper();
    static bool CheckRefresh(bool needGoalkeeper);

    static bool CheckReward(PromptNode& node);
    static bool CheckCount(PromptNode& node);
    static bool CheckNewMap(PromptNode&) { return false; }

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void AfterOpen() override;

private:
    void WithOpponents(Action<> next);
    void StartInit();
    void Dispose();
    void ShowPanel(int index);
    void InitDefense();
    void SetupPersonalInfo();
    void Refresh();
    void OnOffenseSkip(const EventArguments&);
    Routine EnterAndUnlock();
    Routine EnterProcess();
    template <class Notice, class Fill> Routine ShowNotice(Fill fill);

    Ref<PVPLobbyOffense> offense;
    Ref<PVPLobbyDefense> defense;
    Ref<PVPTierOverview> tierOverview;
    Ref<PVPTierIcon> tierIcon;
    Ref<Object> normalModeInfo, advancedModeInfo;
    Ref<NorvaneBar> scoreBar;
    Ref<NorvaneText> tierNameText, rankScoreText, offendWinCountText, defendWinCountText, top1Name, rankNumberText;
    Ref<NorvaneButton> rankLevelUpRewardButton, closeButton, leaderBoardButton, tipButton, shopBtn, pvpModeOffenseButton,
        pvpModeDefenseButton;
    Ref<ItemLayout> currentRobbingItemLayout;
    Subscriptions subscriptions;

    int currentPanelIndex = 0;  // 0 offense, 1 defense
    int initIndex = 0;          // of the current map
    bool needGoalkeeper = false;
    bool isEntering = false;  // stays locked until the last notice has closed

public:
    // Unused interface (docs/architecture.md)
    void OnRobbingItemChanged(int itemId) { currentRobbingItemLayout->Set(itemId); }
};

}  // namespace game
