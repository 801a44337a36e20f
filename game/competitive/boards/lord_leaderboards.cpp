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
        case EQuestType::Temple: return "2224";  // "Ranked by the best temple score"
        case EQuestType::PVP: return "2318";     // "Ranked by arena score"
        case EQuestType::Money:
        case EQuestType::EXP: return "2225";       // "Ranked by the best dungeon score"
        case EQuestType::Material: return "2226";  // "Ranked by the best score in the material dungeon"
        case EQuestType::Tower: return "3564";     // "Ranked by the highest floor reached"
        default: return nullptr;
    }
}

}  // namespace

void MarkTab(const std::vector<Ref<NorvaneToggle>>& tabs, int index) {
    for (int i = 0; auto& tab : tabs) tab->SetIsOnSilently(i++ == index);
}

void UILordRankLeaderBoard::Init(const std::vector<RankData>& leaderboardMap) {
    auto& content = *leaderBoardScrolView->content;
    DestroyEntries(lordRankList);
    RankData own;
    own.GenerateMyData(FillLeaderboard(
        &leaderboardMap, [&](auto& entry) { lordRankList.emplace_back(&AddEntry(rowSample, content))->Init(entry); }));
    lordRankMe->Init(own);
}

void LordRankListView::Init(EQuestType type, std::vector<RankData> leaderboardMap, EWorldWar_Camp camp) {
    m_EQuestType = type;
    m_LeaderboardMap = std::move(leaderboardMap);
    if (m_NoDataObj) m_NoDataObj->SetActive(m_LeaderboardMap.empty());
    if (!std::exchange(m_Inited, true)) m_LoopListView->Init(0, std::bind_front(&LordRankListView::OnGetItemByIndex, this));
    SetCamp(camp);
    if (!m_LordRankMe) return;
    auto own = std::ranges::find(m_LeaderboardMap, Game::PlayerData()->userId, &RankData::userId);
    m_LordRankMe->InitChallengeMe(type, own == m_LeaderboardMap.end() ? nullptr : &*own);
}

void LordRankListView::SetCamp(EWorldWar_Camp camp) {
    m_Camp = camp;
    m_LoopListView->SetItemCount(int(m_LeaderboardMap.size()));
}

Object* LordRankListView::OnGetItemByIndex(RecyclingList& list, int index) {
    return ProvideRow<LordRankModule>(list, m_LeaderboardMap, index, [this](auto& row, auto& entry) {
        row.InitChallenge(m_EQuestType, entry);
        row.SetBG(EWorldWarExtension::GetBGIndex(m_Camp));
    });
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
    DestroyEntries(lordRankList);
    ScrollToTop(*leaderBoardScrolView);
    SetShown(tipButton, type != EQuestType::Tower);
    if (auto* explanation = ExplanationOf(type)) opinionText->SetMessageIndex(explanation);
    auto* own = FillLeaderboard(Game::ServerGeneralData()->challengeLeaderboardData.Find(type), [&](auto& entry) {
        lordRankList.emplace_back(&AddEntry(rowSample, content))->InitChallenge(type, entry);
    });
    lordRankMe->InitChallengeMe(type, own);
}

}  // namespace game
