// The world war's leaderboard, with a page for the camps and one for the bosses. Each page refreshes itself when it is shown.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIWorldWarLeaderBoard : public UICanvasBase {
    COMPONENT(UIWorldWarLeaderBoard, UICanvasBase)
    FIELDS(closeButton, m_CampLeaderboardNew, m_WorldWarLeaderboard, toggleGroup, topPanel)

public:
    static constexpr const char* AssetName = "ui_worldwar_leaderBoard";

    void Init(EWorldWar_Camp campType);  // activates the screen and shows the camp page
    void OnToggleValueChanged(int index, bool value);
    void SwitchPage(int index);

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeButton;
    Ref<CampLeaderboardNew> m_CampLeaderboardNew;
    Ref<WorldWarLeaderboard> m_WorldWarLeaderboard;
    Ref<NorvaneToggleGroup> toggleGroup;
    Ref<RectTransform> topPanel;
    EWorldWar_Camp m_CampType = EWorldWar_Camp::Lancelot;
};

}  // namespace game
