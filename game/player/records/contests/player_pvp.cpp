/*
 * Applies arena updates to the player's records and reports some of them through events, prompt
 * checks and stored preferences. A rise in tier sets a preference flag and may also announce a
 * map. The price of an attack depends on the bought count, which is read from the purchase record
 * each time.
 */
#include "game/player/records/contests/player_pvp.h"

#include "framework/core/prompt/prompt_manager.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/player_prefs_key.h"
#include "game/tables/contests/pvp_tier_table.h"
#include "game/tables/game_table.h"
#include "runtime/base/type.h"
#include "runtime/files/preferences.h"

#include <algorithm>

namespace game {

REGISTER(PVPRankData)
REGISTER(EnemyBattleUnits)
REGISTER(EnemyUnitBuff)
REGISTER(PVPDefenseData)
REGISTER(PVPMatchData)
REGISTER(PlayerPVP)

namespace {

// Entries are matched by id and the shared pointer itself is swapped. Without a match the list
// stays as it is; nothing is appended.
void Replace(PlayerPVP::Matches& matches, const Shared<PVPMatchData>& match) {
    std::ranges::replace_if(matches, [&](auto& other) { return other->id == match->id; }, match);
}

// Stores the id of the map's defense deck, as its editor expects: "401" for the first map.
void AnnounceMap(const std::string& battleField) {
    auto& maps = GameTable::PvpTier->PvpMapNameList;
    auto map = std::ranges::find(maps, battleField, [](auto& tier) { return tier->BattleFieldName; });
    // A battlefield outside the list leaves the stored id alone and triggers no prompt check.
    if (map == maps.end()) return;
    // The position is zero-based, so the third map gives 2 + 1, padded to "403".
    Preferences::SetText(PlayerPrefsKey::CHALLENGE_PVP_NEW_MAP, Format("4{0:00}", map - maps.begin() + 1));
    Game::PromptManager().CheckNode("pvp_new_map");
}

}  // namespace

void PVPDefenseData::UpdateDefenseData(std::string battleFieldKey, std::string cardDeckIndex, OrderedMap<int, int> positionsMap) {
    // Read before cardDeckIndex is moved from below, as its content is unspecified afterwards. The
    // deck must exist in the map.
    cardDeckScore = Game::PlayerData()->cards->deckMap.At(cardDeckIndex)->score;
    this->battleFieldKey = std::move(battleFieldKey);
    this->cardDeckIndex = std::move(cardDeckIndex);
    this->positionsMap = std::move(positionsMap);
}

std::vector<Shared<BuffData>> PVPDefenseData::GetUnitSkinBuffList(int groupIndex) const {
    std::vector<Shared<BuffData>> buffs;
    // A group without an entry yields an empty list.
    if (auto* ids = enemyUnitBuff.skinBuffMap.Find(groupIndex))
        for (int id : *ids) buffs.push_back(GameTable::BuffData(id));
    return buffs;
}

// Both conditions count: "10007" qualifies, but "100071" is too long. The rank data must be
// present.
bool PVPMatchData::isGoalkeeper() const { return rankData->userId.size() == 5 && rankData->userId[0] == '1'; }

int PlayerPVP::purchaseCount() const {
    auto& purchase = Game::PlayerData()->purchase;
    auto* bought = purchase ? purchase->questMap.Find(EQuestType::PVP) : nullptr;
    // A missing purchase record or arena entry counts as nothing bought.
    return bought ? *bought : 0;
}

const Shared<const ChargeData>& PlayerPVP::GetBuyCountCharge() const {
    int bought = purchaseCount();
    // Counts 0 to 4 use the first charge, 5 to 9 the second, and 10 or more the third.
    return GameTable::ChargeData(bought < 5 ? "PVP_CHARGE_3" : bought < 10 ? "PVP_CHARGE_4" : "PVP_CHARGE_5");
}

bool PlayerPVP::isAdvancedMode() const { return rankData.rankScore >= GameTable::ParameterDataInt("PVP_SCORE_LIMIT"); }

void PlayerPVP::UpdateRankNumber(int to) {
    rankData.rankNumber = to;
    Game::EventManager().SendEvent(EUIEvent::UpdatePvpRank, to);
}

void PlayerPVP::UpdateRankStar(int to) {
    // The exchange stores the new tier and returns the old one, so a fall is recorded as well.
    // Going from 5 to 6 compares 6 > 5.
    bool rises = to > std::exchange(rankData.rankStar, to);
    if (!rises) return;
    Preferences::SetInt(PlayerPrefsKey::CHALLENGE_PVP_TIER_UP, 1);
    // A tier that is not in the table keeps the flag set above but announces no map.
    if (auto tier = GameTable::PvpTier->Find(to)) AnnounceMap(tier->BattleFieldName);
}

void PlayerPVP::UpdateDefenseList(Matches to) {
    // Stored before the event goes out, so that listeners reading the list find the new one.
    defensesList = std::move(to);
    Game::EventManager().SendEvent(EUIEvent::UpdateDefenseList);
}

void PlayerPVP::UpdateSingleMatchData(const Shared<PVPMatchData>& match) { Replace(matchList, match); }
void PlayerPVP::UpdateSingleDefenseData(const Shared<PVPMatchData>& match) { Replace(defensesList, match); }

void PlayerPVP::UpdatePurchaseCount() { Game::PromptManager().CheckNode("pvp_count"); }

void PlayerPVP::ClearLostList() {
    // Amounts drop to 0 but the item keys remain, so the list does not become empty and later
    // losses add up from 0.
    for (auto& [item, amount] : loseList) amount = 0;
}

}  // namespace game
