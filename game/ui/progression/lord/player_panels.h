// Public profiles: the player's own bar on the home screen (the layout part "player_information"), and the popup for another
// player.
#pragma once
#include "game/ui/common/cards/ui_legion_symbol.h"
#include "game/ui/screen.h"

namespace game {

class UIPlayerInformation : public Component {
    COMPONENT(UIPlayerInformation, Component)
    FIELDS(legionSymbol, playerName, levelText, expBar, cpRankingText, pvpRankingText, buffTexts, leaderboardButton,
           buffOverviewButton)

public:
    void UpdatePlayerInformation(const PlayerStats& stats);
    void UpdateRanking();
    void UpdateBuffs();

protected:
    void Start() override;

private:
    void OnUpdateStats() { UpdatePlayerInformation(*Game::PlayerData()->stats); }
    void OnUpdatePvpRank(const EventArguments& arguments);

    Ref<UILegionSymbol> legionSymbol;
    Ref<NorvaneText> playerName, levelText, cpRankingText, pvpRankingText;
    Ref<Image> expBar;
    std::vector<Ref<NorvaneText>> buffTexts;
    Ref<NorvaneButton> leaderboardButton, buffOverviewButton;
};

class UIPlayerInfo : public UICanvasBase {
    COMPONENT(UIPlayerInfo, UICanvasBase)
    FIELDS(panel, legionSymbol, nameText, serverText, onlineTimeText, introText, playerIdText, ratingText, clanText,
           mainstoryText, pvpRankNumberText)

public:
    static constexpr const char* AssetName = "ui_player_info";

    using UICanvasBase::Open;
    void Open(const std::string& userId);  // stays empty for an unknown player
    void SetUI(const UserInfo& info);

private:
    Ref<Object> panel;
    Ref<UILegionSymbol> legionSymbol;
    Ref<NorvaneText> nameText, serverText, onlineTimeText, introText, playerIdText, ratingText, clanText, mainstoryText,
        pvpRankNumberText;
    int lastRequest = 0;
};

}  // namespace game
