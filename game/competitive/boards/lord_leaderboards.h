// The boards of combat power and of the challenge modes. They show the rankings that were cached at login.
#pragma once
#include "game/competitive/boards/leaderboard_rows.h"

namespace game {

class UILordRankLeaderBoard : public LeaderBoard {
    COMPONENT(UILordRankLeaderBoard, LeaderBoard)
    FIELDS(leaderBoardScrolView, rowSample, lordRankMe)
    METHODS(LoadRankTip)

public:
    void Init(const std::vector<RankData>& leaderboardMap);
    void LoadRankTip() { UITip::OpenMessage("1436", "2185"); }  // "Power ranking"

private:
    Ref<ScrollView> leaderBoardScrolView;  // i.e. scroll
    Ref<LordRankModule> rowSample, lordRankMe;
    std::vector<Ref<LordRankModule>> lordRankList;
};

// A board of any length, with recycled rows in a camp's colors.
class LordRankListView : public Component {
    COMPONENT(LordRankListView, Component)
    FIELDS(m_LoopListView, m_LordRankMe, m_NoDataObj)

public:
    void Init(EQuestType type, std::vector<RankData> leaderboardMap, EWorldWar_Camp camp);
    void SetCamp(EWorldWar_Camp camp);

private:
    Object* OnGetItemByIndex(RecyclingList& list, int index);

    Ref<RecyclingList> m_LoopListView;
    Ref<LordRankModule> m_LordRankMe;  // optional
    Ref<Object> m_NoDataObj;           // optional
    EQuestType m_EQuestType{};
    EWorldWar_Camp m_Camp{};
    std::vector<RankData> m_LeaderboardMap;
    bool m_Inited = false;
};

class ChallengeLeaderboard : public Component {
    COMPONENT(ChallengeLeaderboard, Component)
    FIELDS(leaderBoardScrolView, rowSample, lordRankMe, opinionText, tipButton, toggleGroup)

public:
    void Init() { Init(currentIdx); }
    void Init(int index);
    void Init(EQuestType type);  // leaves the tabs as they are

protected:
    void Awake() override;

private:
    static constexpr std::array typeList{EQuestType::Temple, EQuestType::Money, EQuestType::EXP, EQuestType::Material,
                                         EQuestType::Tower};

    Ref<ScrollView> leaderBoardScrolView;
    Ref<LordRankModule> rowSample, lordRankMe;
    Ref<NorvaneText> opinionText;
    Ref<NorvaneButton> tipButton;
    Ref<NorvaneToggleGroup> toggleGroup;
    std::vector<Ref<LordRankModule>> lordRankList;
    int currentIdx = 0;  // -1 for a type without a tab
};

class UIChallengeLeaderBoard : public UICanvasBase {
    COMPONENT(UIChallengeLeaderBoard, UICanvasBase)
    FIELDS(leaderboard)

public:
    static constexpr const char* AssetName = "ui_challenge_leaderboard";
    void Init(EQuestType type) { leaderboard->Init(type); }

private:
    Ref<ChallengeLeaderboard> leaderboard;
};

// Calls select(index) whenever one of the tabs is switched on.
template <class F> void OnTabSelected(Component* owner, const std::vector<Ref<NorvaneToggle>>& tabs, F select) {
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        auto onToggled = [=](NorvaneToggle& tab) {
            if (tab.IsOn()) select(i);
        };
        tabs[i]->OnValueChanged += {owner, onToggled};
    }
}
// Switches one tab on and the others off, without events.
void MarkTab(const std::vector<Ref<NorvaneToggle>>& tabs, int index);

}  // namespace game
