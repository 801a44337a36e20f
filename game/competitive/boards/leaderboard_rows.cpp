#include "game/competitive/boards/leaderboard_rows.h"

#include "game/competitive/war_windows/war_utils.h"
#include "game/ui/progression/lord/player_panels.h"

namespace game {

REGISTER(LeaderboardRow)
REGISTER(PVPLeaderboardSummary)
REGISTER(LordRankModule)

namespace {

constexpr int unranked = 10000;
constexpr auto noCamp = "2611";

void ShowRankReward(const Ref<ItemReward>& slot, int id, int amount) {
    SetShown(slot, id > 0 && amount > 0);
    if (id > 0 && amount > 0) slot->Init(id, amount);
}

}  // namespace

RankData LeaderboardRow::OwnData() {
    auto& player = *Game::PlayerData();
    return {.rank = unranked,
            .userId = player.userId,
            .uiid = player.uiid,
            .name = player.stats->name,
            .lv = player.stats->level,
            .score = player.cards->corpsScore,
            .campId = WarUtils::OwnCamp()};
}

void LeaderboardRow::Awake() {
    auto onClicked = [this] {
        if (HasUser()) WithScreen<UIPlayerInfo>([id = userId](UIPlayerInfo& info) { info.Open(id); });
    };
    userInfoBtn->OnClick += {this, onClicked};
    if (!deckBtn) return;
    auto openDeck = [this] {
        if (!userId.empty()) Game::OpenUI::UIPVPDeckInfo(userId, m_QuestType, worldBossGroupId);
    };
    deckBtn->OnClick += {this, openDeck};
}

void LeaderboardRow::SetDeckButton(bool value) {
    if (deckBtn) SetShown(deckBtn, value);
    if (deckIcon) SetShown(deckIcon, value);
}

void LeaderboardRow::ShowPlayer(const RankData& data, NorvaneText& nameText) {
    uiid = data.uiid;
    userId = data.userId;
    nameText.SetText(EscapeMarkup(data.name));
    ShowCamp(data.campId);
    SetDeckButton(false);
    GetObject().SetActive(true);
}

void LeaderboardRow::ShowRank(int rank, bool isRanked, const Ref<NorvaneText>& unrankedText) {
    SetShown(rankIcon, isRanked);
    SetShown(unrankedText, !isRanked);
    if (isRanked) rankIcon->Set(rank);
}

void LeaderboardRow::ShowCamp(int campId) {
    SetShown(campIcon, campId > 0);
    if (campId > 0) campIcon->SetSprite(Game::GetWorldWarSprite(Format("ic_camp_0{0}", campId)));
}

void PVPLeaderboardSummary::ShowSummary(const RankData& data, bool isRanked, std::string_view scoreText) {
    ShowPlayer(data, *playerNameText);
    ShowRank(data.rank, isRanked, notInLeaderboardText);
    playerLevelText->SetText(Format("Lv.{0}", data.lv));
    playerRankScoreText->SetText(scoreText);
}

void PVPLeaderboardSummary::Init(const PVPRankData& rank, const PVPDefenseData& defense, Callback clicked, int campId) {
    rankData = rank;
    defenseData = defense;
    onClicked = std::move(clicked);
    RankData shown{
        .rank = rank.rankNumber, .userId = rank.userId, .uiid = rank.uiid, .name = rank.name, .lv = rank.level, .campId = campId};
    ShowSummary(shown, rank.rankNumber > 0, GeneralUtilities::ToAmountString(rank.rankScore));
    rankIconImage->Set(rank.rankStar);
    SetClickHandler(detailButton, {this, &PVPLeaderboardSummary::OnDetailButtonClicked});

    auto reward = GameTable::LeaderboardReward->GetPvpReward(rankData.rankNumber);
    ShowRankReward(itemReward1, reward ? reward->rewardId : 0, reward ? reward->rewardCount : 0);
    SetShown(badgeIcon, bool(reward));
    if (reward) badgeIcon->SetByRank(rankData.rankNumber);
    auto tier = GameTable::PvpTier->Find(rankData.rankStar);
    ShowRankReward(itemReward2, tier ? tier->RewardId : 0, tier ? tier->RewardAmount : 0);
}

void PVPLeaderboardSummary::InitAsPlayerSelf(PVPRankData rank, int campId) {
    auto own = OwnData();
    rank.name = own.name;
    rank.level = own.lv;
    Init(rank, {}, {}, campId);
}

void PVPLeaderboardSummary::InitWorldBoss(EQuestType type, int groupId, const RankData* data, const LeaderboardRewardData* reward,
                                          bool isMe) {
    m_QuestType = type;
    worldBossGroupId = groupId;
    auto shown = isMe ? OwnData() : *data;
    shown.uiid = data ? data->uiid : "";
    shown.userId = data ? data->userId : "";
    if (data) shown.rank = data->rank;
    ShowSummary(shown, data != nullptr, data ? GeneralUtilities::ToAmountString(data->score) : "--");
    SetDeckButton(!isMe && data->rank <= SHOW_DECK_RANK);
    ShowRankReward(itemReward1, data && reward ? reward->rewardId : 0, reward ? reward->rewardCount : 0);
}

void LordRankModule::ShowLord(const RankData& data, std::string_view scoreText) {
    ShowPlayer(data, *name_text);
    ShowRank(data.rank, data.HasRank(), none_sort);
    lord_Lv->SetText(Game::GetMessage("2155", data.lv));
    output_num->SetText(scoreText);
}

void LordRankModule::Init(const RankData& data) {
    ShowLord(data, GeneralUtilities::ToAmountString(data.score));
    ShowCamp(0);
    SetShown(rankType, false);
    campText->SetText(data.clanName.empty() ? Game::GetMessage("1687") : EscapeMarkup(data.clanName));  // no clan
}

void LordRankModule::InitMe(const RankData* data) {
    auto own = OwnData();
    if (data) own.rank = data->rank;
    ShowLord(own, GeneralUtilities::ToAmountString(own.score));
    campText->SetText(own.campId > 0 ? Game::GetCampName(EWorldWar_Camp(own.campId)) : Game::GetMessage(noCamp));
    if (own.campId > 0) campIcon->SetSprite(Game::GetWorldWarCampSprite(own.campId));
    else SetShown(rankType, false);
}

void LordRankModule::InitNone() {
    auto own = OwnData();
    own.uiid = own.userId = "";
    Init(own);
    campText->SetText(Game::GetMessage(noCamp));
}

std::string LordRankModule::GetScoreString(EQuestType type, std::int64_t score) {
    constexpr int scorePerFloor = 100000;
    if (type != EQuestType::Tower) return GeneralUtilities::ToAmountString(score);
    return Game::GetMessage("3566", score / scorePerFloor, score % scorePerFloor);  // floor and points
}

void LordRankModule::InitChallengeInner(const RankData& data, std::string_view scoreText) {
    ShowLord(data, scoreText);
    userInfoIcon->SetActive(HasUser());
}

void LordRankModule::InitChallenge(EQuestType type, const RankData& data) {
    m_QuestType = type;
    InitChallengeInner(data, GetScoreString(type, data.score));
    SetDeckButton(data.rank <= SHOW_DECK_RANK);
}

void LordRankModule::InitChallengeMe(EQuestType type, const RankData* data) {
    m_QuestType = type;
    auto own = OwnData();
    if (type == EQuestType::WorldWar) SetBG(EWorldWarExtension::GetBGIndex(EWorldWar_Camp(own.campId)));
    if (data) {
        own.rank = data->rank;
        own.campId = data->campId;
    }
    InitChallengeInner(own, data ? GetScoreString(type, data->score) : "--");
}

void LordRankModule::SetBG(int index) {
    bool exists = index >= 0 && index < std::ssize(m_BGSettings);
    bg->SetOverrideSprite(exists ? m_BGSettings[std::size_t(index)].DynamicSprite() : nullptr);
}

}  // namespace game
