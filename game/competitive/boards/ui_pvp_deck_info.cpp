#include "game/competitive/boards/ui_pvp_deck_info.h"

#include "game/ui/common/cards/ui_legion_symbol.h"

namespace game {

REGISTER_SCREEN(UIPVPDeckInfo, UIPVPDeckInfo::AssetName)

void UIPVPDeckInfo::OpenPVP(const PVPRankData& rankData, const PVPDefenseData& defenseData) {
    WithScreen<UIPVPDeckInfo>([=](UIPVPDeckInfo& window) {
        window.SetPVP(rankData, defenseData);
        window.Open();
    });
}

void UIPVPDeckInfo::Set(const PVPRankData& rankData, const PVPDefenseData& defenseData, int fixedLevel) {
    ShowPlayer(rankData.symbol, rankData.name, rankData.level, defenseData.cardDeckScore);
    ShowCards(defenseData.enemyBattleUnits, fixedLevel == -1 ? rankData.level : fixedLevel);
}

void UIPVPDeckInfo::Set(const UserInfo& userInfo, const EnemyBattleUnits* enemyBattleUnits) {
    if (!enemyBattleUnits) LogError("UIPVPDeckInfo enemyBattleUnits == null");
    ShowPlayer(userInfo.symbols, userInfo.username, userInfo.lv, userInfo.corpsScore);
    ShowCards(enemyBattleUnits ? *enemyBattleUnits : EnemyBattleUnits(), userInfo.lv);
}

void UIPVPDeckInfo::SetPVP(const PVPRankData& rankData, const PVPDefenseData& defenseData) {
    Set(rankData, defenseData, GameTable::ParameterDataInt("PVP_PLAYER_DEFENSE_LEVEL"));
    SetShown(tierIcon, true);
    tierIcon->Set(rankData.rankStar);
}

void UIPVPDeckInfo::ShowPlayer(const std::vector<PlayerSymbolData>& symbol, const std::string& name, int level, int score) {
    legionSymbol->UpdateSymbolData(symbol);
    playerNameText->SetText(EscapeMarkup(name));
    playerLevelText->SetText(std::to_string(level));
    playerCorpScoreText->SetText(GeneralUtilities::ToAmountString(score));
    SetShown(tierIcon, false);
}

void UIPVPDeckInfo::ShowCards(const EnemyBattleUnits& deck, int tipLevel) {
    auto units = deck.heroes;
    units.insert(units.end(), deck.soldiers.begin(), deck.soldiers.end());
    for (std::size_t i = 0; i < playerBattleUnits.size(); ++i) {
        auto unit = i < units.size() && GameTable::BattleUnit->Find(units[i]->cardId) ? units[i] : nullptr;
        SetShown(playerBattleUnits[i], bool(unit));
        cardTipButtons[i]->OnClick.Clear();
        if (!unit) continue;
        playerBattleUnits[i]->Set(*unit, ESortMethod::Star);
        auto held = std::ranges::find_if(deck.items, [&](auto& item) { return item->uid == unit->GetEquipment(); });
        auto weapon = unit->UnitData()->IsHero() && held != deck.items.end() ? *held : nullptr;
        cardTipButtons[i]->OnClick += {this, [=] { UITip::OpenCard(*unit, tipLevel, weapon); }};
    }
}

}  // namespace game
