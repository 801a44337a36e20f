/*
 * Owns the player's cards and keeps several views of them in step: a list sorted by cardId, a map
 * by uid, lists by group and by weapon, and counts by quality. OnParsed builds these views after
 * loading, and UpdateCards then changes them card by card through Merge, which takes the old
 * record out of every view before it puts the new one in. Merge also updates prompt nodes and the
 * card's power. Events for the whole batch follow once all cards are merged. Decks and the corps
 * score are updated separately.
 */
#include "game/player/records/cards/player_card_inventory.h"

#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/utils/enum_utils.h"
#include "game/platform/analytics/event_log.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/drop_unknown.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/shell/prompt_cache.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/arm_table.h"
#include "game/tables/growth/talent_table.h"
#include "game/tables/social/legion_symbol_table.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerCardInventory)

namespace {

using CardPtr = PlayerCardInventory::CardPtr;

int IdOf(const CardPtr& card) { return card->cardId; }

// Card lists are sorted by cardId; equal ids keep insertion order.
void Insert(std::vector<CardPtr>& cards, const CardPtr& card) {
    // Upper bound places a new card behind those with the same id, so lookups that take the first
    // match keep returning the older card.
    cards.insert(std::ranges::upper_bound(cards, card->cardId, {}, IdOf), card);
}

void Erase(std::vector<CardPtr>& cards, const CardPtr& card) {
    // The binary search narrows the list to equal ids, and the pointer then picks the exact card.
    // The card must be in the list with the cardId it was inserted under, since the result goes to
    // erase unchecked.
    auto same = std::ranges::equal_range(cards, card->cardId, {}, IdOf);
    cards.erase(std::ranges::find(same, card));
}

// Screens look up the deck that they edit, so each type has at least one.
void AddMissingDecks(OrderedMap<std::string, Shared<PlayerDeckData>>& decks) {
    for (auto type : EnumUtils::AllValues<EDeckType>()) {
        // The first deck of a type has the number type * 100 + 1, so type 1 gets "101".
        auto id = std::to_string(int(type) * 100 + 1);
        auto [deck, isNew] = decks.Add(id);
        if (!isNew) continue;
        *deck = MakeShared<PlayerDeckData>();
        (*deck)->id = id;
        (*deck)->AfterRead();
    }
}

int Grade(const CardPtr& card) { return TalentData::Grade(card->UnitData()->Star, card->UnitData()->Quality); }

// Whether a talent ring unlocks between the two grades.
bool OpensTalents(int group, int before, int now) {
    return std::ranges::any_of(GameTable::Talent->GroupMap(group), [=](auto& ring) {
        // The old grade is excluded and the new one included: a ring that needs 5 opens on the way
        // from 4 to 5, but not from 5 to 6.
        int needed = ring->UnlockGrade();
        return before < needed && needed <= now;
    });
}

// Some legion symbol icons are unlocked by owning a hero.
bool OpensSymbolIcon(int group) {
    auto opens = [=](auto& symbol) { return symbol.Type == 2 && symbol.UnLockCond == 2 && symbol.UnlockParam == group; };
    return GameTable::LegionSymbol->First(opens) != nullptr;
}

}  // namespace

void PlayerCardInventory::OnParsed() {
    // Has to run first, because indexing reads the unit row of every remaining card.
    DropUnknown(cardList, &PlayerCardData::cardId, *GameTable::BattleUnit);
    cardDic.clear();
    for (auto& card : cardList) cardDic[card->uid] = card;
    // For a repeated uid the map holds the last card, so the earlier ones are dropped here.
    // Otherwise the list would contain cards that Find cannot return.
    std::erase_if(cardList, [&](auto& card) { return cardDic.At(card->uid) != card; });
    SortCardList();
    // The indexes start empty, or parsing the same inventory again would enter and count each card
    // twice.
    groups.clear();
    wearers.clear();
    qualities.clear();
    for (auto& card : cardList) Index(card);
    // Iterates over a copy, because the loop erases from the map itself.
    for (auto& [id, deck] : OrderedMap(deckMap))
        if (!deck) deckMap.Erase(id);
    // Follows the removal of null decks, so a first deck that was null is replaced by an empty
    // one.
    AddMissingDecks(deckMap);
    // Equal scores mean that no increase is reported right after loading.
    oldCorpsScore = corpsScore;
}

void PlayerCardInventory::SortCardList() { std::ranges::stable_sort(cardList, {}, IdOf); }

std::vector<CardPtr> PlayerCardInventory::GetTestBattleCards() const {
    std::vector<CardPtr> cards;
    for (int unitId : {8, 209, 610, 10105, 10505, 11105, 11705, 11905}) cards.push_back(GetCardData(unitId));
    return cards;
}

// Take must undo exactly what is done here. The caller maintains cardList and cardDic.
void PlayerCardInventory::Index(const CardPtr& card) {
    auto& unit = *card->UnitData();
    Insert(groups[unit.GroupIndex], card);
    if (auto weapon = card->GetEquipment(); !weapon.empty()) wearers[weapon].push_back(card);
    ++qualities[unit.Quality];
}

// Reads group, weapon and quality from the card itself, so these must still be what they were when
// it was indexed. The entry in cardDic stays for the caller to replace or erase.
void PlayerCardInventory::Take(const CardPtr& card) {
    auto& unit = *card->UnitData();
    Erase(cardList, card);
    Erase(groups[unit.GroupIndex], card);
    if (auto weapon = card->GetEquipment(); !weapon.empty()) std::erase(wearers[weapon], card);
    --qualities[unit.Quality];
}

CardPtr PlayerCardInventory::Find(std::string_view uid) const {
    auto* card = cardDic.Find(uid);
    return card ? *card : nullptr;
}

CardPtr PlayerCardInventory::GetCardData(int cardId) const {
    // Finds the first of several equal ids and relies on the list being sorted.
    auto found = std::ranges::lower_bound(cardList, cardId, {}, IdOf);
    return found == cardList.end() || IdOf(*found) != cardId ? nullptr : *found;
}

CardPtr PlayerCardInventory::GetCardDataByGroup(int group) const {
    auto* cards = groups.Find(group);
    // Take can leave an empty list behind for a group, so finding the key is not enough.
    return cards && !cards->empty() ? cards->front() : nullptr;
}

int PlayerCardInventory::GetCardLevel(int battleUnitId) const {
    auto card = GetCardData(battleUnitId);
    return card ? card->level : 1;
}

bool PlayerCardInventory::GetCorpsScore(int& score) const {
    score = corpsScore;
    return oldCorpsScore < corpsScore;
}

bool PlayerCardInventory::CheckSoldierInTrial(int battleUnitId) const {
    if (!GameTable::BattleUnitData(battleUnitId)->IsSoldier()) return false;
    int required = GameTable::ArmData(battleUnitId)->RequiredBuildingIndex;
    auto& owned = Game::PlayerData()->buildings;
    return !owned || std::ranges::none_of(owned->buildingList, [=](auto& building) { return building->buildingId == required; });
}

void PlayerCardInventory::UpdateCards(const std::vector<CardPtr>& newCards) {
    bool heroes = false;
    // The operator |= does not short-circuit, so every card is merged even after a hero was found.
    for (auto& card : newCards) heroes |= Merge(card);
    if (heroes) Game::Prompt::UpdateAllHeroNode(Game::Prompt::PromptType::heroCardBond);
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateCard, newCards);
    // Copies: each lookup may insert, which invalidates references to the other entries.
    int orange = qualities[EQualityColor::Orange], purple = qualities[EQualityColor::Purple];
    // A quality that has no cards yet is inserted as 0 and reported as such.
    int golden = qualities[EQualityColor::Golden];
    Game::EventLogProcessor().SendEvent(EventLogPoint::HaveQualityHeros, orange, purple, golden);
}

// Returns true if the card is a hero that the player still owns.
bool PlayerCardInventory::Merge(const CardPtr& card) {
    auto& unit = *card->UnitData();
    auto old = Find(card->uid);
    auto& seen = Game::PromptCache();
    // A card that was not owned starts from grade 0, so every ring up to its grade counts as newly
    // opened.
    int before = 0;
    if (old) {
        before = Grade(old);
        // The old record must leave before the new one enters, as only it knows the former id,
        // group and weapon. This also works if both are the same object.
        Take(old);
    }
    if (seen && OpensTalents(unit.GroupIndex, before, Grade(card))) seen->NewTalent[card->uid] = true;
    // Only a negative amount removes a card; one with amount 0 stays.
    bool stays = card->amount >= 0;
    if (stays) {
        Insert(cardList, card);
        Index(card);
        cardDic[card->uid] = card;
        if (unit.IsHero()) {
            Game::AddOrUpdateLordNode(EBadgeType::hero, unit.GroupIndex);
            Game::Prompt::AddOrUpdateHeroNode(card);
        }
    } else {
        cardDic.Erase(card->uid);
        if (unit.IsHero()) {
            Game::Prompt::RemoveHeroNode(card->uid);  // also removes the hero's summon node
            // Has to follow the removal, which would otherwise delete this node again.
            Game::Prompt::AddOrUpdateNode(Game::Prompt::PromptType::heroCardSummon, unit.GroupIndex);
        }
    }
    // Only a uid that was not owned before can open an icon. The table search comes last and is
    // skipped while the flag is already set.
    if (seen && !old && !seen->NewSymbolIcon && OpensSymbolIcon(unit.GroupIndex)) {
        seen->NewSymbolIcon = true;
        Game::PromptManager().CheckNode("lordSymbolIcon");
    }
    // The new record does not carry over the power of the old one, so it is computed here.
    card->CalculateCombatPower();
    return stays && unit.IsHero();
}

void PlayerCardInventory::UpdateCard(const CardPtr& newCard) {
    UpdateCards({newCard});
    Game::CheckCardDataForLoginEffect();
}

void PlayerCardInventory::UpdateDecks(const OrderedMap<std::string, Shared<PlayerDeckData>>& source) {
    // Replaces the pointer, so whoever still holds the old deck keeps the old contents.
    for (auto& [id, deck] : source)
        if (auto* known = deckMap.Find(id); known && deck) *known = deck;
}

void PlayerCardInventory::UpdateCorpsScore(int source) {
    if (!source) return;
    // From 5, a source of 7 leaves 5 and 7, an increase. A second 7 leaves 7 and 7, which ends it.
    oldCorpsScore = std::exchange(corpsScore, source);
    Game::EventManager().SendEvent(EPlayerDataEvent::UpdateCombatPower, corpsScore);
    Game::EventLogProcessor().SendEvent(EventLogPoint::CombatPowerUp, oldCorpsScore, corpsScore);
}

// Call this after the item has changed, since the power is computed from the weapon found in the
// inventory at that moment.
void PlayerCardInventory::UpdateWearers(std::string_view weaponUid) {
    if (auto* cards = wearers.Find(weaponUid))
        for (auto& card : *cards) card->CalculateCombatPower();
}

}  // namespace game
