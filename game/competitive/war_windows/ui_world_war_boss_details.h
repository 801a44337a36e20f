// A boss tile of the world war map: the boss, both camps' damage against it, and the way into the fight.
#pragma once
#include "game/competitive/forward.h"
#include "game/competitive/war_windows/focused_tile.h"

namespace game {

class UIWorldWarBossDetails : public UIViewBase {
    COMPONENT(UIWorldWarBossDetails, UIViewBase)
    FIELDS(tileNameText, backButton, btnInvade, bossImg, bossNameText, campScoreLeft, campScoreRight, m_WinTextColor,
           m_LoseTextColor)

public:
    static constexpr const char* AssetName = "ui_worldwar_boss_details";

    void Init(WorldWarTile& worldWarTile, const DGetTile& dGetTile, bool isInvadeable, EWorldWar_TagType flagNum = {});
    void Open(Action<> closed = {}) override;

protected:
    void Awake() override;

private:
    bool IsWorldWarRulePass();  // shows the reason for a refusal

    Ref<NorvaneText> tileNameText, bossNameText, campScoreLeft, campScoreRight;
    Ref<NorvaneButton> backButton, btnInvade;
    Ref<Image> bossImg;
    ETextColor m_WinTextColor = ETextColor::GradientGold, m_LoseTextColor = ETextColor::White;

    FocusedTile focus;

public:
    // Unused interface (docs/architecture.md)

    // Unlike the invade button, these three check the opening hours and the camp's reach.
    void OnInvadeButtonClick();
    void OnInvadeGuaridanButtonClick();  // i.e. guardian
    void OnInvestButtonClick() { IsWorldWarRulePass(); }
    void OnViewPvpDataClick() { focus.ViewGuardianDeck(); }
    void HaveOutput() { Game::ShowMessageBox("2588", {}); }  // already invested
};

}  // namespace game
