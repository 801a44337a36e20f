#include "game/competitive/boards/ui_world_leaderboard.h"

#include "game/competitive/war_windows/war_utils.h"

namespace game {

REGISTER_SCREEN(UIWorldLeaderBoard, UIWorldLeaderBoard::AssetName)

void UIWorldLeaderBoard::Awake() {
    UICanvasBase::Awake();
    OnTabSelected(this, mainToggleList, [this](std::size_t index) { OpenLeaderBoard(int(index)); });
}

bool UIWorldLeaderBoard::CheckWorldWar() {
    if (!WarUtils::IsFirstWarRunning()) return false;
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return now < WarUtils::TodayAt("WORLDWAR_MAINTAINSTART") || now > WarUtils::TodayAt("WORLDWAR_MAINTAINEND");
}

void UIWorldLeaderBoard::CheckMainToggle() {
    bool isWarRunning = CheckWorldWar();
    mainToggleList.at(Camp)->SetInteractable(isWarRunning);
    worldWarToggleLock->SetActive(!isWarRunning);
}

void UIWorldLeaderBoard::OpenLeaderBoard(int baseType) {
    if (std::exchange(panelType, baseType) == baseType) return;
    SetShown(uiLordRankLeaderBoard, false);
    SetShown(challengeLeaderboard, false);
    SetShown(worldBossLeaderboard, false);
    SetShown(uiPVPLeaderboardWindow, false);
    SetShown(campLeaderboard, false);
    switch (baseType) {
        case Lord: OpenLoadLeaderBoard(); break;
        case Challenge: OpenChallengeLeaderBoard(); break;
        case WorldBoss: OpenWorldBossLeaderBoard(); break;
        case Arena: OpenPVPLeaderBoard(); break;
        case Camp: OpenCampLeaderBoard(campLeaderBoardType); break;
    }
}

void UIWorldLeaderBoard::OpenLoadLeaderBoard() {
    uiLordRankLeaderBoard->Init(Game::ServerGeneralData()->corpsLeaderboardData);
    SetShown(uiLordRankLeaderBoard, true);
}

void UIWorldLeaderBoard::OpenChallengeLeaderBoard() {
    SetShown(challengeLeaderboard, true);
    challengeLeaderboard->Init(0);
}

void UIWorldLeaderBoard::OpenWorldBossLeaderBoard() {
    SetShown(worldBossLeaderboard, true);
    worldBossLeaderboard->Reset();
}

void UIWorldLeaderBoard::OpenPVPLeaderBoard() {
    uiPVPLeaderboardWindow->Init();
    SetShown(uiPVPLeaderboardWindow, true);
}

void UIWorldLeaderBoard::OpenCampLeaderBoard(int camp) {
    campLeaderBoardType = camp == -1 ? int(EWorldWar_Camp::Lancelot) : camp;
    campLeaderboard->Init(EWorldWar_Camp(campLeaderBoardType));
    SetShown(campLeaderboard, true);
}

}  // namespace game
