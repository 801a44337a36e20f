// The ranking of one camp's players, as a panel and as a screen. It shows the lists that were cached at login.
#pragma once
#include "game/ui/screen.h"

namespace game {

class RankModule : public Component {
    COMPONENT(RankModule, Component)
    FIELDS(bg, sort, playerName, lastOutput)

public:
    void Refresh(const CampRankData& data, EWorldWar_Camp campType);

private:
    Ref<Image> bg;
    Ref<NorvaneText> sort, playerName, lastOutput;
};

class CampLeaderboard : public Component {
    COMPONENT(CampLeaderboard, Component)
    FIELDS(NoneDataText, OutputTipButton, rowSample, rankScrollView, rankMe, toggleGroup)

public:
    void Init(EWorldWar_Camp campType);

protected:
    void Awake() override;

private:
    Ref<NorvaneText> NoneDataText;
    Ref<NorvaneButton> OutputTipButton;
    Ref<RankModule> rowSample, rankMe;
    Ref<ScrollView> rankScrollView;
    Ref<NorvaneToggleGroup> toggleGroup;  // tab i shows camp i + 1

    std::vector<Ref<RankModule>> rankList;
    EWorldWar_Camp selectCampType = EWorldWar_Camp::Lancelot;
};

class UIRankList : public UICanvasBase {
    COMPONENT(UIRankList, UICanvasBase)
    FIELDS(closeButton, leaderboard)

public:
    static constexpr const char* AssetName = "ui_campRank_leaderBoard";

    void Init(EWorldWar_Camp campType) { leaderboard->Init(campType); }

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeButton;
    Ref<CampLeaderboard> leaderboard;
};

}  // namespace game
