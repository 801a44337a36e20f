#include "game/competitive/boards/lord_leaderboards.h"

namespace game {

REGISTER(UILordRankLeaderBoard)
REGISTER(LordRankListView)
REGISTER(ChallengeLeaderboard)
REGISTER_SCREEN(UIChallengeLeaderBoard, UIChallengeLeaderBoard::AssetName)

namespace {

// The id of the message that explains a board's score, or null.
const char* ExplanationOf(EQuestType type) {
    switch (type) {
        case EQuestType::Temple: return "2224";
        case EQuestType::PVP: return "2318";
        case EQuestType::Money:
        case EQuestType::EXP: return "2225";
        case EQuestType::Material: return "2226";
        case EQuestType::Tower: return "3564";
        default: return nullptr;
    }
}

}  // namespace

void MarkTab(const std::vector<Ref<NorvaneToggle>>& tabs, int index) {
    for (int i = 0; auto& tab : tabs) tab->SetIsOn(i++ == index, false);
}

void UILordRankLeaderBoard::Init(const std::vector<RankData>& leaderboardMap) {
    auto& content = *leaderBoardScrolView->content;
    ClearEntries(content);
    RankData own;
    own.GenerateMyData(FillLeaderboard(&leaderboardMap, [&](auto& entry) { AddEntry(rowSample, content).Init(entry); }));
    lordRankMe->Init(own);
}

void LordRankListView::Init(EQuestType type, std::vector<RankData> leaderboardMap, EWorldWar_Camp camp) {
    m_EQuestType = type;
    m_LeaderboardMap = std::move(leaderboardMap);
    if (m_NoDataObj) m_NoDataObj->SetActive(m_LeaderboardMap.empty());
    if (!std::exchange(m_Inited, true)) m_LoopListView->Init(0, std::bind_front(&LordRankListView::OnGetItemByIndex, this));
    SetCamp(camp);
    if (m_LordRankMe) m_LordRankMe->InitChallengeMe(type, FillLeaderboard(&m_LeaderboardMap, [](auto&) {}));
}

void LordRankListView::SetCamp(EWorldWar_Camp camp) {
    m_Camp = camp;
    m_LoopListView->SetItemCount(int(m_LeaderboardMap.size()));
}

Object* LordRankListView::OnGetItemByIndex(RecyclingList& list, int index) {
    if (index < 0 || index >= std::ssize(m_LeaderboardMap)) return nullptr;
    auto& item = list.NewItem();
    try {
        auto& row = *item.Get<LordRankModule>();
        row.InitChallenge(m_EQuestType, m_LeaderboardMap[std::size_t(index)]);
        row.SetBG(LordRankModule::BackgroundOf(m_Camp));
    } catch (const std::exception& error) { LogError(error.what()); }
    return &item;
}

void ChallengeLeaderboard::Awake() {
    tipButton->OnClick += {this, [] { UITip::OpenMessage("2228", "2229"); }};  // the rules
    OnTabSelected(this, toggleGroup->Toggles(), [this](std::size_t index) { Init(typeList.at(index)); });
}

void ChallengeLeaderboard::Init(int index) {
    if (index < 0 || index >= std::ssize(typeList)) index = 0;
    MarkTab(toggleGroup->Toggles(), index);
    Init(typeList[std::size_t(index)]);
}

void ChallengeLeaderboard::Init(EQuestType type) {
    auto tab = std::ranges::find(typeList, type);
    currentIdx = tab == typeList.end() ? -1 : int(tab - typeList.begin());
    auto& content = *leaderBoardScrolView->content;
    ClearEntries(content);
    ScrollToTop(*leaderBoardScrolView);
    SetShown(tipButton, type != EQuestType::Tower);
    if (auto* explanation = ExplanationOf(type)) opinionText->SetMessageIndex(explanation);
    auto* own = FillLeaderboard(Game::ServerGeneralData()->challengeLeaderboardData.Find(type),
                                [&](auto& entry) { AddEntry(rowSample, content).InitChallenge(type, entry); });
    lordRankMe->InitChallengeMe(type, own);
}

}  // namespace game
