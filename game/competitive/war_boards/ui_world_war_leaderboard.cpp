#include "game/competitive/war_boards/ui_world_war_leaderboard.h"

#include "game/competitive/war_boards/camp_leaderboard_new.h"
#include "game/competitive/war_boards/world_war_leaderboard.h"

namespace game {

REGISTER_SCREEN(UIWorldWarLeaderBoard, UIWorldWarLeaderBoard::AssetName)

void UIWorldWarLeaderBoard::Awake() {
    UICanvasBase::Awake();
    closeButton->OnClick += {this, &UIWorldWarLeaderBoard::Close};
    toggleGroup->OnToggleValueChanged += {this, &UIWorldWarLeaderBoard::OnToggleValueChanged};
}

void UIWorldWarLeaderBoard::Init(EWorldWar_Camp campType) {
    m_CampType = campType;
    GetObject().SetActive(true);
    toggleGroup->ResetAllToggle();
    toggleGroup->NotifyToggles(0);
    ComponentExtension::ForceRebuildLayoutRecursively(*topPanel);
}

void UIWorldWarLeaderBoard::OnToggleValueChanged(int index, bool value) {
    if (value) SwitchPage(index);
}

void UIWorldWarLeaderBoard::SwitchPage(int index) {
    SetShown(m_CampLeaderboardNew, false);
    SetShown(m_WorldWarLeaderboard, false);
    if (index == 0) SetShown(m_CampLeaderboardNew, true);
    if (index == 1) SetShown(m_WorldWarLeaderboard, true);
}

}  // namespace game
