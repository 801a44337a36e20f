// The boss page of the world war's leaderboard: the players of one camp, by their score against the selected boss.
#pragma once
#include "game/competitive/boards/lord_leaderboards.h"
#include "game/competitive/forward.h"

namespace game {

class WorldWarLeaderboard : public Component {
    COMPONENT(WorldWarLeaderboard, Component)
    FIELDS(leaderBoardScrolView, tipButton, m_LordRankListView, m_BossToggleGroup, m_BossToggleTmp, m_BossTogglesRoot,
           m_CampToggle)

public:
    struct BossData {
        Shared<const BattleUnitData> m_BossUnit;
        BossRankData m_BossRankData;
    };

    void Init();  // makes the tabs, once, for the bosses known at that time
    void RefreshData();
    void Refresh(int index);
    void OnCampChange(NorvaneToggle& toggle);

protected:
    void Awake() override { Init(); }
    void OnEnable() override;

private:
    Ref<ScrollView> leaderBoardScrolView;  // i.e. scroll
    Ref<NorvaneButton> tipButton;
    Ref<LordRankListView> m_LordRankListView;
    Ref<NorvaneToggleGroup> m_BossToggleGroup;
    Ref<WorldWarBossToggle> m_BossToggleTmp;
    Ref<RectTransform> m_BossTogglesRoot;
    Ref<NorvaneToggle> m_CampToggle;  // on for Lion, off for Lancelot

    int currentIdx = 0;
    bool m_Inited = false;
    EWorldWar_Camp m_Camp{};
    std::vector<BossData> m_BossDatas;
    std::vector<Ref<WorldWarBossToggle>> m_WorldWarBossToggles;
};

class WorldWarBossToggle : public Component {
    COMPONENT(WorldWarBossToggle, Component)
    FIELDS(m_NorvaneToggle, m_BossNameText, m_BossIcon)

public:
    void Init(int index, const WorldWarLeaderboard::BossData& bossData);
    NorvaneToggle& Toggle() const { return *m_NorvaneToggle; }

    int m_Index = -1;

private:
    Ref<NorvaneToggle> m_NorvaneToggle;
    Ref<NorvaneText> m_BossNameText;
    Ref<Image> m_BossIcon;
};

}  // namespace game
