// The hub of all leaderboards, with one tab for each.
#pragma once
#include "game/competitive/boards/ui_pvp_leaderboard.h"
#include "game/competitive/boards/world_boss_leaderboard.h"
#include "game/competitive/war_boards/ui_rank_list.h"

namespace game {

class UIWorldLeaderBoard : public UICanvasBase {
    COMPONENT(UIWorldLeaderBoard, UICanvasBase)
    FIELDS(mainToggleList, uiLordRankLeaderBoard, challengeLeaderboard, uiPVPLeaderboardWindow, worldBossLeaderboard,
           campLeaderboard, worldWarToggleLock)

public:
    static constexpr const char* AssetName = "ui_world_leaderboard";
    enum Panel { Lord, Challenge, WorldBoss, Arena, Camp };  // the tabs, in order

    static bool CheckWorldWar();  // whether a war is running, outside its daily maintenance

    void CheckMainToggle();
    void SetMainToggle(int type) { MarkTab(mainToggleList, type); }
    void OpenLeaderBoard(int baseType);  // does nothing for the panel that is shown
    void OpenLoadLeaderBoard();
    void OpenChallengeLeaderBoard();
    void OpenWorldBossLeaderBoard();
    void OpenPVPLeaderBoard();
    void OpenCampLeaderBoard(int camp);  // -1 for the first camp

protected:
    void Awake() override;

private:
    std::vector<Ref<NorvaneToggle>> mainToggleList;
    Ref<UILordRankLeaderBoard> uiLordRankLeaderBoard;
    Ref<ChallengeLeaderboard> challengeLeaderboard;
    Ref<PVPLeaderboardWindow> uiPVPLeaderboardWindow;
    Ref<WorldBossLeaderboard> worldBossLeaderboard;
    Ref<CampLeaderboard> campLeaderboard;
    Ref<Object> worldWarToggleLock;
    int panelType = -1, campLeaderBoardType = -1;
};

}  // namespace game
