// The hub of all leaderboards, with one tab for each.
#pragma once
#include "game/competitive/boards/ui_pvp_leaderboard.h"
#include "game/competitive/boards/world_boss_leaderboard.h"

namespace game {

class UIWorldLeaderBoard : public UICanvasBase {
    COMPONENT(UIWorldLeaderBoard, UICanvasBase)
    FIELDS(mainToggleList, uiLordRankLeaderBoard, challengeLeaderboard, uiPVPLeaderboardWindow, worldBossLeaderboard,
           worldWarToggleLock)

public:
    static constexpr const char* AssetName = "ui_world_leaderboard";
    enum Panel { Lord, Challenge, WorldBoss, Arena, Camp };  // the tabs, in order

    void CheckMainToggle();
    void SetMainToggle(int type) { MarkTab(mainToggleList, type); }
    void OpenLeaderBoard(int baseType);  // does nothing for the panel that is shown

protected:
    void Awake() override;

private:
    std::vector<Ref<NorvaneToggle>> mainToggleList;
    Ref<UILordRankLeaderBoard> uiLordRankLeaderBoard;
    Ref<ChallengeLeaderboard> challengeLeaderboard;
    Ref<PVPLeaderboardWindow> uiPVPLeaderboardWindow;
    Ref<WorldBossLeaderboard> worldBossLeaderboard;
    Ref<Object> worldWarToggleLock;
    int panelType = -1;
};

}  // namespace game
