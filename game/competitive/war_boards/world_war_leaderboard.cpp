/*
 * Fills the boss page from the cached war detail. Init makes the tabs and handlers, OnEnable
 * rereads the detail and shows the first boss, and a change of tab or camp ends in Refresh, which
 * passes one camp's users to the list view. A tab's index is also the index into m_BossDatas, but
 * the tabs are made once while the list is rebuilt on enabling, so their lengths can differ.
 */
#include "game/competitive/war_boards/world_war_leaderboard.h"

#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_windows/war_utils.h"
#include "game/competitive/world_war_boss_rank_data.h"

namespace game {

REGISTER(WorldWarLeaderboard)
REGISTER(WorldWarBossToggle)

namespace {

Shared<DGetWarDetail> WarDetailOrLog() {
    auto detail = Game::WorldWarData().CurGetWarDetailCache;
    if (!detail) LogError("WorldWarLeaderboard warDetail == null");
    return detail;
}

}  // namespace

void WorldWarLeaderboard::Init() {
    // The flag is set before any work, so repeated calls add no second set of tabs or handlers.
    if (std::exchange(m_Inited, true)) return;
    SetShown(tipButton, false);
    RefreshData();
    for (int index = 0; auto& boss : m_BossDatas) {
        auto& tab = m_WorldWarBossToggles.emplace_back(&AddEntry(m_BossToggleTmp, *m_BossTogglesRoot));
        tab->Init(index, boss);
        m_BossToggleGroup->AddAndBind(tab->Toggle(), index++);
    }
    auto onToggled = [this](int index, bool isOn) {
        // The tab that goes off is ignored.
        if (isOn) Refresh(index);
    };
    m_BossToggleGroup->OnToggleValueChanged += {this, onToggled};
    m_Camp = EWorldWar_Camp(WarUtils::OwnCamp());
    // Set silently, so that showing the own camp does not count as a change by the player.
    m_CampToggle->SetIsOnSilently(m_Camp == EWorldWar_Camp::Lion);
    m_CampToggle->OnValueChanged += {this, &WorldWarLeaderboard::OnCampChange};
}

void WorldWarLeaderboard::OnEnable() {
    RefreshData();
    Refresh(0);
}

void WorldWarLeaderboard::RefreshData() {
    auto detail = WarDetailOrLog();
    // Without a detail the previous list stays.
    if (!detail) return;
    m_BossDatas.clear();
    for (auto& [questId, ranking] : *detail->bossMap)
        if (auto unit = detail->GetWorldWarBossRankData(questId).m_Boss) m_BossDatas.push_back({unit, ranking});
}

void WorldWarLeaderboard::Refresh(int index) {
    if (!WarDetailOrLog()) return;
    if (index >= std::ssize(m_BossDatas)) {
        LogError(Format("WorldWarLeaderboard.Refresh index({0}) >= m_BossDatas.Count({1})", index, m_BossDatas.size()));
        return;
    }
    currentIdx = index;
    MarkTab(m_BossToggleGroup->Toggles(), index);
    ScrollToTop(*leaderBoardScrolView);
    // A negative index passes the check above, but becomes a huge size_t, so at() throws and the
    // error is logged.
    try {
        auto& ranking = m_BossDatas.at(std::size_t(index)).m_BossRankData;
        m_LordRankListView->Init(EQuestType::WorldWar, ranking.GetCampData(int(m_Camp)).users, m_Camp);
    } catch (const std::exception& error) { LogError(error.what()); }
}

void WorldWarLeaderboard::OnCampChange(NorvaneToggle& toggle) {
    m_Camp = toggle.IsOn() ? EWorldWar_Camp::Lion : EWorldWar_Camp::Lancelot;
    // Keeps the selected boss and changes only the camp.
    Refresh(currentIdx);
}

void WorldWarBossToggle::Init(int index, const WorldWarLeaderboard::BossData& bossData) {
    m_Index = index;
    m_BossNameText->SetText(bossData.m_BossUnit->NameMsg());
    SetSpriteOrDisable(*m_BossIcon, bossData.m_BossUnit->WorldWarBossIcon());
}

}  // namespace game
