#include "game/competitive/war_boards/camp_leaderboard_new.h"

#include "game/competitive/boards/lord_leaderboards.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/war_windows/war_utils.h"

namespace game {

REGISTER(RankModuleNew)
REGISTER(BossRankModule)
REGISTER(CampLeaderboardNew)

void RankModuleNew::Refresh(const CampRankDataNew& data) {
    auto showSide = [this](NorvaneText& text, Object& decoration, int count, int other) {
        text.SetText(ToText(count));
        text.SetTextColor(count >= other ? m_WinTextColor : m_LoseTextColor);
        decoration.SetActive(count >= other);
    };
    GetObject().SetActive(true);
    showSide(*leftOccupiedCountText, *leftWinDeco, data.m_LeftOccupiedCount, data.m_RightOccupiedCount);
    showSide(*rightOccupiedCountText, *rightWinDeco, data.m_RightOccupiedCount, data.m_LeftOccupiedCount);
}

void BossRankModule::Refresh(const WorldWarBossRankData& data, EWorldWar_Camp) {
    auto showSide = [this](NorvaneText& text, Object& effect, std::int64_t score, bool holdsBoss) {
        text.SetText(GeneralUtilities::ToAmountString(score));
        text.SetTextColor(holdsBoss ? m_WinTextColor : m_LoseTextColor);
        effect.SetActive(holdsBoss);
    };
    showSide(*leftScoreText, *leftVictoryVFX, data.m_LeftCampScore, data.LeftWin());
    showSide(*rightScoreText, *rightVictoryVFX, data.m_RightCampScore, data.RightWin());
    bossNameText->SetText(data.m_Boss->NameMsg());
    SetSpriteOrDisable(*bossIcon, data.m_Boss->WorldWarBossIcon());
}

void CampLeaderboardNew::Init() { m_LoopListView->Init(0, std::bind_front(&CampLeaderboardNew::OnGetItemByIndex, this)); }

void CampLeaderboardNew::OnEnable() { Refresh(EWorldWar_Camp(WarUtils::OwnCamp())); }

void CampLeaderboardNew::Refresh(EWorldWar_Camp campType) {
    auto detail = Game::WorldWarData().CurGetWarDetailCache;
    if (!detail) return;
    GetObject().SetActive(true);
    selectCampType = campType;
    auto& bosses = m_WorldWarBossRankDatas;
    bosses.clear();
    for (auto& [questId, boss] : detail->WorldWarBossRankDatas())
        if (boss.m_Boss) bosses.push_back(boss);

    SetShown(NoneDataText, bosses.empty());
    SetShown(rankScrollView, !bosses.empty());
    if (bosses.empty()) return;
    m_LoopListView->SetItemCount(int(bosses.size()));
    rankModuleNew->Refresh({int(std::ranges::count_if(bosses, &WorldWarBossRankData::LeftWin)),
                            int(std::ranges::count_if(bosses, &WorldWarBossRankData::RightWin))});
}

Object* CampLeaderboardNew::OnGetItemByIndex(RecyclingList& list, int index) {
    return ProvideRow<BossRankModule>(list, m_WorldWarBossRankDatas, index,
                                      [this](auto& row, auto& boss) { row.Refresh(boss, selectCampType); });
}

}  // namespace game
