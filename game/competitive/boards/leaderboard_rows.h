// The rows of the leaderboards. Each board also uses one for the player's own standing.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/competitive/widgets/pvp_icons.h"
#include "game/competitive/widgets/rank_widgets.h"
#include "game/ui/common/row_lists.h"

namespace game {

inline constexpr int shownLeaderboardRows = 50;

// A player's rank and camp, with buttons for the profile and the deck.
class LeaderboardRow : public Component {
    COMPONENT(LeaderboardRow, Component)
    FIELDS(rankIcon, userInfoBtn, deckBtn, deckIcon, campIcon)

public:
    static constexpr int SHOW_DECK_RANK = 10;
    void SetDeckButton(bool value);

protected:
    // The player's identity and camp, without a rank.
    static RankData OwnData();

    void Awake() override;
    void ShowPlayer(const RankData& data, NorvaneText& nameText);
    void ShowRank(int rank, bool isRanked, const Ref<NorvaneText>& unrankedText);
    void ShowCamp(int campId);
    bool HasUser() const { return !uiid.empty() && !userId.empty(); }

    Ref<RankIcon> rankIcon;
    Ref<NorvaneEmptyButton> userInfoBtn;
    Ref<NorvaneButton> deckBtn;  // optional
    Ref<Image> deckIcon;         // optional
    Ref<Image> campIcon;

    std::string uiid, userId;
    EQuestType m_QuestType = EQuestType::WorldBossA;  // with the group, selects the deck to show
    int worldBossGroupId = 0;
};

// A row of the arena's and the world bosses' boards, with the rewards of its rank.
class PVPLeaderboardSummary : public LeaderboardRow {
    COMPONENT(PVPLeaderboardSummary, LeaderboardRow)
    FIELDS(playerNameText, playerLevelText, playerRankScoreText, notInLeaderboardText, rankIconImage, detailButton, badgeIcon,
           itemReward1, itemReward2)

public:
    using Callback = Action<const PVPRankData&, const PVPDefenseData&>;

    void Init(const PVPRankData& rank, const PVPDefenseData& defense, Callback clicked, int campId);
    void Init(const PVPMatchData& match, Callback clicked, int campId) {
        Init(*match.rankData, *match.defenseData, std::move(clicked), campId);
    }
    void InitAsPlayerSelf(PVPRankData rank, int campId);
    // Only the player's own row may have no data.
    void InitWorldBoss(EQuestType type, int groupId, const RankData* data, const LeaderboardRewardData* reward, bool isMe);
    void OnDetailButtonClicked() { onClicked(rankData, defenseData); }

private:
    void ShowSummary(const RankData& data, bool isRanked, std::string_view scoreText);

    Ref<NorvaneText> playerNameText, playerLevelText, playerRankScoreText, notInLeaderboardText;
    Ref<PVPTierIcon> rankIconImage;
    Ref<NorvaneButton> detailButton;
    Ref<PVPBadgeIcon> badgeIcon;
    Ref<ItemReward> itemReward1, itemReward2;

    PVPRankData rankData;
    PVPDefenseData defenseData;
    Callback onClicked;
};

// A row of the combat power, challenge and world war boss boards.
class LordRankModule : public LeaderboardRow {
    COMPONENT(LordRankModule, LeaderboardRow)
    FIELDS(name_text, lord_Lv, none_sort, output_num, rankType, bg, campText, userInfoIcon, m_BGSettings)

public:
    void Init(const RankData& data);
    void InitChallenge(EQuestType type, const RankData& data);
    void InitChallengeMe(EQuestType type, const RankData* data);
    void SetBG(int index);
    static std::string GetScoreString(EQuestType type, std::int64_t score);

private:
    void ShowLord(const RankData& data, std::string_view scoreText);
    void InitChallengeInner(const RankData& data, std::string_view scoreText);

    Ref<RankType> rankType;
    Ref<Image> bg;
    Ref<NorvaneText> name_text, lord_Lv, none_sort, output_num, campText;
    Ref<Object> userInfoIcon;
    std::vector<DynamicSpriteSetting> m_BGSettings;

public:
    // Unused interface (docs/architecture.md)
    void InitMe(const RankData* data);  // null if unranked
    void InitNone();
};

// Calls addRow(entry) for the entries that a board shows. Returns the player's entry, wherever it is, or null.
template <class F> const RankData* FillLeaderboard(const std::vector<RankData>* entries, F addRow) {
    const RankData* own = nullptr;
    for (std::size_t i = 0; entries && i < entries->size(); ++i) {
        auto& entry = (*entries)[i];
        if (i < shownLeaderboardRows) addRow(entry);
        if (entry.userId == Game::PlayerData()->userId) own = &entry;
    }
    return own;
}

}  // namespace game
