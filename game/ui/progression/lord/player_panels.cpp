#include "game/ui/progression/lord/player_panels.h"

#include "game/competitive/boards/ui_world_leaderboard.h"
#include "game/social/chat_player_info.h"
#include "game/ui/heroes/academy/ui_buff_overview.h"
#include "game/ui/progression/lord/lord_info.h"
#include "runtime/draw/markup.h"

namespace game {

REGISTER(UIPlayerInformation)
REGISTER_SCREEN(UIPlayerInfo, UIPlayerInfo::AssetName)

namespace {

constexpr auto unrankedMessage = "2320";

void ShowRank(NorvaneText& text, int rank) {
    text.SetText(rank < 1 ? Game::GetMessage(unrankedMessage) : Format("No.<size=35>{0}</size>", rank));
}

void OpenCorpsLeaderboard() {
    WithScreen<UIWorldLeaderBoard>([](UIWorldLeaderBoard& board) {
        board.CheckMainToggle();
        board.SetMainToggle(0);
        board.OpenLeaderBoard(0);
        board.Open();
    });
}

}  // namespace

void UIPlayerInformation::Awake() {
    subscriptions.Add(EPlayerDataEvent::UpdateStats, {this, &UIPlayerInformation::OnUpdateStats});
    subscriptions.Add(EPlayerDataEvent::UpdateCombatPower, {this, &UIPlayerInformation::UpdateRanking});
    subscriptions.Add(EUIEvent::UpdatePvpRank, {this, &UIPlayerInformation::OnUpdatePvpRank});
    subscriptions.Add(EUIEvent::UpdateAchievementBuff, {this, &UIPlayerInformation::OnUpdateAchievementBuff});
    subscriptions.Add(EUIEvent::UpdateAcademyBuff, {this, &UIPlayerInformation::OnUpdateAcademyBuff});
    subscriptions.Add(EUIEvent::UpdateAlbumBuff, {this, &UIPlayerInformation::OnUpdateAlbumBuff});
    leaderboardButton->OnClick += &OpenCorpsLeaderboard;
    buffOverviewButton->OnClick += [] { OpenScreen<UIBuffOverview>(); };
}

void UIPlayerInformation::Start() {
    SetShown(batteryLevel, false);
    SetShown(batteryLevelText, false);
    OnUpdateStats();
    UpdateRanking();
    UpdateBuffs();
}

void UIPlayerInformation::UpdatePlayerInformation(const PlayerStats& stats) {
    playerName->SetText(EscapeMarkup(stats.name));
    levelText->SetText(Game::GetMessage("2155", std::min(stats.level, stats.maxLevel)));
    expBar->SetFillAmount(LevelProgress(stats).Fraction());
    legionSymbol->UpdateSymbolData(stats.symbol);
}

void UIPlayerInformation::UpdateRanking() {
    auto& board = Game::ServerGeneralData()->corpsLeaderboardData;
    auto entry = std::ranges::find(board, Game::PlayerData()->userId, &RankData::userId);
    SetCpRank(entry == board.end() ? 0 : entry->rank);
    SetPvpRank(Game::PlayerData()->pvp->rankData.rankNumber);
}

void UIPlayerInformation::SetCpRank(int rank) { ShowRank(*cpRankingText, rank); }

void UIPlayerInformation::SetPvpRank(int rank) { ShowRank(*pvpRankingText, rank); }

void UIPlayerInformation::OnUpdatePvpRank(const EventArguments& arguments) {
    if (auto* rank = arguments.Get<int>(0)) SetPvpRank(*rank);
}

void UIPlayerInformation::UpdateBuffs() {
    using enum CommandContentType;
    constexpr std::array buffTypeList{MaxHpAdjust, CombatPower, CriticalHit, AttackSpeed, MoveSpeed};
    bool hasBonus = false;
    for (std::size_t i = 0; i < buffTexts.size(); ++i) {
        float total = 0;
        for (auto& [source, values] : PlayerBuffCaculator::Instance().BuffValueDict)
            if (auto* value = values.Find(buffTypeList.at(i))) total += *value;
        buffTexts[i]->SetText(DataExtensions::BuffValueToString(total));
        buffTexts[i]->GetTransform().Parent()->GetObject().SetActive(total != 0);  // with its icon
        hasBonus |= total != 0;
    }
    SetShown(buffOverviewButton, hasBonus);
}

void UIPlayerInfo::Awake() {
    UICanvasBase::Awake();
    closeBtn->OnClick += {this, &UIPlayerInfo::Close};
}

void UIPlayerInfo::Open(const std::string& userId) {
    UICanvasBase::Open();
    panel->SetActive(false);
    Action<const UserInfo&> show(this, [this, request = ++lastRequest](const UserInfo& info) {
        if (request == lastRequest) SetUI(info);
    });
    StartRoutine(this, "lookup", IfRunning::Parallel, StopWhen::Destroyed, Game::GetUserInfo(userId, show));
}

void UIPlayerInfo::SetUI(const UserInfo& info) {
    panel->SetActive(true);
    playerInfo->Set(info);
    onlineTimeText->SetText(info.onlineMsg());
    introText->SetText(info.intro.empty() ? Game::GetMessage("2720") : EscapeMarkup(info.intro));  // "No introduction yet"
    playerIdText->SetText(EscapeMarkup(info.uiid));
    ratingText->SetText(GeneralUtilities::ToAmountString(info.corpsScore));
    clanText->SetText(info.clanName.empty() ? Game::GetMessage("1302") : EscapeMarkup(info.clanName));  // "None"
    auto story = GameTable::MainStory->Find(info.mainstoryId());
    mainstoryText->SetText(story ? story->NameMsg() : "");
    bool isRanked = info.pvp.rankNumber > 0 && info.pvp.rankScore > 0;
    // "No. {0}"
    pvpRankNumberText->SetText(isRanked ? Game::GetMessage("2656", info.pvp.rankNumber) : Game::GetMessage(unrankedMessage));
}

}  // namespace game
