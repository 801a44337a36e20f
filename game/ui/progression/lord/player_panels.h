// Public profiles: the player's own bar on the home screen (the layout part "player_information"), and the popup for another
// player.
#pragma once
#include "game/social/forward.h"
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"

namespace game {

class UIPlayerInformation : public Component {
    COMPONENT(UIPlayerInformation, Component)
    FIELDS(legionSymbol, playerName, levelText, expBar, batteryLevel, batteryLevelText, cpRankingText, pvpRankingText, buffTexts,
           leaderboardButton, buffOverviewButton)

public:
    void UpdatePlayerInformation(const PlayerStats& stats);
    void UpdateRanking();
    void UpdateBuffs();
    void SetCpRank(int rank);  // below 1: not ranked
    void SetPvpRank(int rank);

protected:
    void Awake() override;
    void Start() override;

private:
    void OnUpdateStats() { UpdatePlayerInformation(*Game::PlayerData()->stats); }
    void OnUpdatePvpRank(const EventArguments& arguments);
    void OnUpdateAchievementBuff() { UpdateBuffs(); }
    void OnUpdateAcademyBuff() { UpdateBuffs(); }
    void OnUpdateAlbumBuff() { UpdateBuffs(); }

    Ref<UILegionSymbol> legionSymbol;
    Ref<NorvaneText> playerName, levelText, batteryLevelText, cpRankingText, pvpRankingText;
    Ref<Image> expBar, batteryLevel;
    std::vector<Ref<NorvaneText>> buffTexts;
    Ref<NorvaneButton> leaderboardButton, buffOverviewButton;
    Subscriptions subscriptions;
};

class UIPlayerInfo : public UICanvasBase {
    COMPONENT(UIPlayerInfo, UICanvasBase)
    FIELDS(panel, closeBtn, playerInfo, onlineTimeText, introText, playerIdText, ratingText, clanText, mainstoryText,
           pvpRankNumberText, chatBtn, inviteBtn, blockBtn, unFriendBtn)

public:
    static constexpr const char* AssetName = "ui_player_info";

    using UICanvasBase::Open;
    void Open(const std::string& userId);  // stays empty for an unknown player
    void SetUI(const UserInfo& info);

protected:
    void Awake() override;

private:
    Ref<Object> panel;
    Ref<NorvaneButton> closeBtn;
    Ref<NorvaneButton> chatBtn, inviteBtn, blockBtn, unFriendBtn;  // hidden: this popup only informs
    Ref<ChatPlayerInfo> playerInfo;
    Ref<NorvaneText> onlineTimeText, introText, playerIdText, ratingText, clanText, mainstoryText, pvpRankNumberText;
    int lastRequest = 0;
};

}  // namespace game
