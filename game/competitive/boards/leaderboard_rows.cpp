#include "game/competitive/boards/leaderboard_rows.h"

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
            .campId = player.worldwar ? player.worldwar->campId : 0};
}

void LeaderboardRow::Awake() {
    userInfoBtn->OnClick += {this, [this] {
                                 if (HasUser()) WithScreen<UIPlayerInfo>([id = userId](UIPlayerInfo& info) { info.Open(id); });
                             }};
    deckBtn->OnClick += {this, [this] {
                             if (!userId.empty()) Game::OpenUI::UIPVPDeckInfo(userId, questType, worldBossGroupId);
                         }};
}

void LeaderboardRow::ShowPlayer(const RankData& data, std::string_view levelText, std::string_view scoreText) {
    uiid = data.uiid;
    userId = data.userId;
    playerNameText->SetText(EscapeMarkup(data.name));
    playerLevelText->SetText(levelText);
    playerRankScoreText->SetText(scoreText);
    ShowCamp(data.campId);
    SetDeckButton(false);
    GetObject().SetActive(true);
}

void LeaderboardRow::ShowRank(int rank, bool isRanked) {
    SetShown(rankIcon, isRanked);
    SetShown(notInLeaderboardText, !isRanked);
    if (isRanked) rankIcon->Set(rank);
}

void LeaderboardRow::ShowCamp(int campId) {
    SetShown(campIcon, campId > 0);
    if (campId > 0) campIcon->SetSprite(Game::GetWorldWarSprite(Format("ic_camp_0{0}", campId)));
}

void PVPLeaderboardSummary::Init(const PVPRankData& rankData, const PVPDefenseData& defenseData, Callback onClicked, int campId) {
    ShowPlayer({.userId = rankData.userId, .uiid = rankData.uiid, .name = rankData.name, .campId = campId},
               Format("Lv.{0}", rankData.level), std::to_string(rankData.rankScore));
    ShowRank(rankData.rankNumber, rankData.rankNumber > 0);
    rankIconImage->Set(rankData.rankStar);
    SetClickHandler(detailButton, {this, [=] {
                                       if (onClicked) onClicked(rankData, defenseData);
                                   }});

    auto reward = GameTable::LeaderboardReward->GetPvpReward(rankData.rankNumber);
    ShowRankReward(itemReward1, reward ? reward->rewardId : 0, reward ? reward->rewardCount : 0);
    SetShown(badgeIcon, bool(reward));
    if (reward) badgeIcon->SetByRank(rankData.rankNumber);
    auto tier = GameTable::PvpTier->Find(rankData.rankStar);
    ShowRankReward(itemReward2, tier ? tier->RewardId : 0, tier ? tier->RewardAmount : 0);
}

void PVPLeaderboardSummary::InitAsPlayerSelf(PVPRankData rankData, int campId) {
    auto own = OwnData();
    rankData.name = own.name;
    rankData.level = own.lv;
    Init(rankData, {}, {}, campId);
}

void PVPLeaderboardSummary::InitWorldBoss(EQuestType type, int groupId, const RankData* data, const LeaderboardRewardData* reward,
                                          bool isMe) {
    questType = type;
    worldBossGroupId = groupId;
    auto shown = isMe ? OwnData() : *data;
    shown.uiid = data ? data->uiid : "";
    shown.userId = data ? data->userId : "";
    ShowPlayer(shown, Format("Lv.{0}", shown.lv), data ? std::to_string(data->score) : "--");
    ShowRank(data ? data->rank : 0, data != nullptr);
    SetDeckButton(!isMe && data->rank <= SHOW_DECK_RANK);
    ShowRankReward(itemReward1, data && reward ? reward->rewardId : 0, reward ? reward->rewardCount : 0);
}

void LordRankModule::ShowLord(const RankData& data, std::string_view scoreText) {
    ShowPlayer(data, Game::GetMessage("2155", data.lv), scoreText);  // the level
    ShowRank(data.rank, data.HasRank());
}

void LordRankModule::Init(const RankData& data) {
    ShowLord(data, std::to_string(data.score));
    ShowCamp(0);
    SetShown(rankType, false);
    campText->SetText(data.clanName.empty() ? Game::GetMessage("1687") : EscapeMarkup(data.clanName));  // no clan
}

void LordRankModule::InitMe(const RankData* data) {
    auto own = OwnData();
    if (data) own.rank = data->rank;
    ShowLord(own, std::to_string(own.score));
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
    if (type != EQuestType::Tower) return std::to_string(score);
    return Game::GetMessage("3566", score / scorePerFloor, score % scorePerFloor);  // floor and points
}

void LordRankModule::InitChallengeInner(const RankData& data, std::string_view scoreText) {
    ShowLord(data, scoreText);
    userInfoIcon->SetActive(HasUser());
}

void LordRankModule::InitChallenge(EQuestType type, const RankData& data) {
    questType = type;
    InitChallengeInner(data, GetScoreString(type, data.score));
    SetDeckButton(data.rank <= SHOW_DECK_RANK);
}

void LordRankModule::InitChallengeMe(EQuestType type, const RankData* data) {
    questType = type;
    auto own = OwnData();
    if (type == EQuestType::WorldWar) SetBG(BackgroundOf(EWorldWar_Camp(own.campId)));
    if (data) {
        own.rank = data->rank;
        own.campId = data->campId;
    }
    InitChallengeInner(own, data ? GetScoreString(type, data->score) : "--");
}

int LordRankModule::BackgroundOf(EWorldWar_Camp camp) {
    return camp == EWorldWar_Camp::Lancelot ? 0 : camp == EWorldWar_Camp::Lion ? 1 : -1;
}

void LordRankModule::SetBG(int index) {
    bool exists = index >= 0 && index < std::ssize(m_BGSettings);
    bg->SetOverrideSprite(exists ? m_BGSettings[std::size_t(index)].DynamicSprite() : nullptr);
}

}  // namespace game
