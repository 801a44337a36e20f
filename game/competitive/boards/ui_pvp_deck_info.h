// Shows another player's deck. Fill it with one of the setters, then open it.
#pragma once
#include "game/competitive/arena/arena_utils.h"
#include "game/competitive/widgets/pvp_icons.h"

namespace game {

class UIPVPDeckInfo : public UICanvasBase {
    COMPONENT(UIPVPDeckInfo, UICanvasBase)
    FIELDS(legionSymbol, tierIcon, playerNameText, playerLevelText, playerCorpScoreText, playerBattleUnits, cardTipButtons)

public:
    static constexpr const char* AssetName = "ui_pvp_deck_info";
    static void OpenPVP(const PVPRankData& rankData, const PVPDefenseData& defenseData);

    // The cards' tips use fixedLevel, or the player's level if it is -1.
    void Set(const PVPRankData& rankData, const PVPDefenseData& defenseData, int fixedLevel);
    void Set(const UserInfo& userInfo, const EnemyBattleUnits* enemyBattleUnits);
    void SetPVP(const PVPMatchData& match) { SetPVP(*match.rankData, *match.defenseData); }
    void SetPVP(const PVPRankData& rankData, const PVPDefenseData& defenseData);
    void SetWorldWar(const PVPMatchData& match) { Set(*match.rankData, *match.defenseData, -1); }
    void SetUserInfoCommonVer(const UserInfo& userInfo, EQuestType questType, int groupId) {
        Set(userInfo, userInfo.GetDeckCommon(questType, groupId));
    }
    const std::string& PlayerName() const { return playerNameText->Text(); }

private:
    void ShowPlayer(const std::vector<PlayerSymbolData>& symbol, const std::string& name, int level, int score);
    void ShowCards(const EnemyBattleUnits& deck, int tipLevel);

    Ref<UILegionSymbol> legionSymbol;
    Ref<PVPTierIcon> tierIcon;
    Ref<NorvaneText> playerNameText, playerLevelText, playerCorpScoreText;
    std::vector<Ref<UICard>> playerBattleUnits;
    std::vector<Ref<NorvaneButton>> cardTipButtons;
};

}  // namespace game
