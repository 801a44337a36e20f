#include "game/competitive/boards/ui_world_leaderboard.h"

namespace game {

REGISTER_SCREEN(UIWorldLeaderBoard, UIWorldLeaderBoard::AssetName)

void UIWorldLeaderBoard::Awake() {
    UICanvasBase::Awake();
    OnTabSelected(this, mainToggleList, [this](std::size_t index) { OpenLeaderBoard(int(index)); });
}

// The camp board belongs to the world war, which is not built yet, so its tab stays locked.
void UIWorldLeaderBoard::CheckMainToggle() {
    mainToggleList.at(Camp)->SetInteractable(false);
    worldWarToggleLock->SetActive(true);
}

void UIWorldLeaderBoard::OpenLeaderBoard(int baseType) {
    if (std::exchange(panelType, baseType) == baseType) return;
    SetShown(uiLordRankLeaderBoard, baseType == Lord);
    SetShown(challengeLeaderboard, baseType == Challenge);
    SetShown(worldBossLeaderboard, baseType == WorldBoss);
    SetShown(uiPVPLeaderboardWindow, baseType == Arena);
    switch (baseType) {
        case Lord: return uiLordRankLeaderBoard->Init(Game::ServerGeneralData()->corpsLeaderboardData);
        case Challenge: return challengeLeaderboard->Init(0);
        case WorldBoss: return worldBossLeaderboard->Reset();
        case Arena: return uiPVPLeaderboardWindow->Init();
    }
}

}  // namespace game
