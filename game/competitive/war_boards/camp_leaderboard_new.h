// The camp page of the world war's leaderboard: both camps' scores against every boss, and how many bosses each one holds.
#pragma once
#include "game/competitive/world_war_boss_rank_data.h"
#include "game/ui/common/row_lists.h"

namespace game {

struct CampRankDataNew {
    int m_LeftOccupiedCount = 0, m_RightOccupiedCount = 0;
};

// The number of bosses that each camp holds. On a tie both camps are shown as winning.
class RankModuleNew : public Component {
    COMPONENT(RankModuleNew, Component)
    FIELDS(bg, leftOccupiedCountText, rightOccupiedCountText, leftWinDeco, rightWinDeco, m_WinTextColor, m_LoseTextColor)

public:
    void Refresh(const CampRankDataNew& data);

private:
    Ref<Image> bg;
    Ref<NorvaneText> leftOccupiedCountText, rightOccupiedCountText;
    Ref<Object> leftWinDeco, rightWinDeco;
    ETextColor m_WinTextColor = ETextColor::GradientGold, m_LoseTextColor = ETextColor::GradientWhite;
};

class BossRankModule : public Component {
    COMPONENT(BossRankModule, Component)
    FIELDS(bg, bossIcon, leftScoreText, rightScoreText, bossNameText, leftVictoryVFX, rightVictoryVFX, m_WinTextColor,
           m_LoseTextColor)

public:
    void Refresh(const WorldWarBossRankData& data, EWorldWar_Camp campType);

private:
    Ref<Image> bg, bossIcon;
    Ref<NorvaneText> leftScoreText, rightScoreText, bossNameText;
    Ref<Object> leftVictoryVFX, rightVictoryVFX;
    ETextColor m_WinTextColor = ETextColor::GradientGold, m_LoseTextColor = ETextColor::GradientWhite;
};

class CampLeaderboardNew : public Component {
    COMPONENT(CampLeaderboardNew, Component)
    FIELDS(NoneDataText, rankScrollView, rankModuleNew, m_LoopListView)

public:
    void Init();
    void Refresh(EWorldWar_Camp campType);  // does nothing before the war's details have arrived

protected:
    void Awake() override { Init(); }
    void OnEnable() override;

private:
    Object* OnGetItemByIndex(RecyclingList& list, int index);

    Ref<NorvaneText> NoneDataText;
    Ref<ScrollView> rankScrollView;
    Ref<RankModuleNew> rankModuleNew;
    Ref<RecyclingList> m_LoopListView;

    EWorldWar_Camp selectCampType = EWorldWar_Camp::Lancelot;
    std::vector<WorldWarBossRankData> m_WorldWarBossRankDatas;
};

}  // namespace game
