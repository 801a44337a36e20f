/*
 * Fills the window from a tile's quest, the quest's boss and the cached scores, and starts the
 * fight through the shared focus. Init has to run before a button is pressed, since the handlers
 * read the tile that it stores there. The quest leads to the boss, so a tile without a quest shows
 * no boss data.
 */
#include "game/competitive/war_windows/ui_world_war_boss_details.h"

#include "game/competitive/war_map/world_war_tile.h"
#include "game/competitive/world_war_boss_rank_data.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIWorldWarBossDetails, UIWorldWarBossDetails::AssetName)

void UIWorldWarBossDetails::Awake() {
    UIViewBase::Awake();
    backButton->OnClick += {this, &UIWorldWarBossDetails::Close};
    btnInvade->OnClick += {this, [this] { focus.OpenMonsterBattle(); }};
}

void UIWorldWarBossDetails::Init(WorldWarTile& worldWarTile, const DGetTile& dGetTile, bool isInvadeable, EWorldWar_TagType) {
    // With no holder, the focus gets default holder data; a guardian can still come from dGetTile.
    focus.Set(nullptr, worldWarTile, dGetTile, isInvadeable);
    auto quest = worldWarTile.GetQuestData();
    // The button follows the quest, because OpenMonsterBattle has nothing to open without one.
    btnInvade->SetInteractable(bool(quest));
    tileNameText->SetText(quest ? quest->NameMsg() : "");
    auto boss = quest ? DataExtensions::GetBattleUnitData(*quest) : nullptr;
    if (!boss) return;

    bossNameText->SetText(boss->NameMsg());
    SetSpriteOrDisable(*bossImg, boss->WorldWarBossIcon());
    // The text color marks the side that holds the boss, as told by the rank data and not by
    // comparing the scores here.
    auto showScore = [this](NorvaneText& text, std::int64_t score, bool holdsBoss) {
        text.SetText(GeneralUtilities::ToAmountString(score));
        text.SetTextColor(holdsBoss ? m_WinTextColor : m_LoseTextColor);
    };
    auto scores = worldWarTile.GetWorldWarBossRankData();
    showScore(*campScoreLeft, scores.m_LeftCampScore, scores.LeftWin());
    showScore(*campScoreRight, scores.m_RightCampScore, scores.RightWin());
}

void UIWorldWarBossDetails::Open(Action<> closed) {
    EnableBackButton(true);
    UIViewBase::Open(std::move(closed));
}

void UIWorldWarBossDetails::OnInvadeButtonClick() {
    if (IsWorldWarRulePass()) focus.OpenMonsterBattle();
}

void UIWorldWarBossDetails::OnInvadeGuaridanButtonClick() {
    if (IsWorldWarRulePass()) focus.OpenGuardianBattle();
}

bool UIWorldWarBossDetails::IsWorldWarRulePass() {
    // The general check comes first; if it refuses, the camp's reach is not looked at.
    if (!Game::CheckWorldWarCanPlay(true)) return false;
    if (!focus.invadeAble) Game::ShowMessageBox("2435", {});  // out of the camp's reach
    return focus.invadeAble;
}

}  // namespace game
