/*
 * Keeps a deck's hero and soldier uids and their locks in two maps, and mirrors the hero half into
 * the six-slot cardArray and lockArray. Edits change the maps first, and most then run the Sync
 * methods so that slot lookups, which read the arrays, agree with them. Id lists and comparisons
 * read the maps directly, while power and names start from cardArray. Uids become cards through
 * the player's inventory, so the player data must be loaded before such calls.
 */
#include "game/player/records/cards/player_deck_data.h"

#include "framework/core/utils/string_extension.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerDeckData)

namespace {

const PlayerCardInventory& Cards() { return *Game::PlayerData()->cards; }

// Uids that give id 0 are dropped, so the result can be shorter than the input and its positions
// need not match deck slots.
std::vector<int> CardIds(const std::vector<std::string>& uids) {
    std::vector<int> ids;
    for (auto& uid : uids)
        if (int id = PlayerDeckData::GetCardId(uid)) ids.push_back(id);
    return ids;
}

// Missing trailing entries mean unlocked.
void EnsureSize(std::vector<DeckLock>& locks, std::size_t places) { locks.resize(std::max(locks.size(), places)); }

}  // namespace

void PlayerDeckData::AfterRead() {
    // The const getters read with At and cannot create a key, so both keys are added before the
    // syncs use them.
    for (auto key : {HERO_KEY, SOLDIER_KEY}) {
        cardMap.Add(key);
        lockMap.Add(key);
    }
    SyncCardArray();
    SyncLockArray();
}

void PlayerDeckData::SyncCardArray() {
    auto& heroes = HeroDic();
    // Slots past the last hero are blanked so that no removed uid lingers: with two heroes, slots
    // 2 to 5 become "". Heroes past the sixth are not mirrored.
    for (std::size_t i = 0; i < cardArray.size(); ++i) cardArray[i] = i < heroes.size() ? heroes[i] : "";
}

void PlayerDeckData::SyncLockArray() {
    auto& locks = HeroLockDic();
    for (std::size_t i = 0; i < lockArray.size(); ++i) lockArray[i] = i < locks.size() && locks[i];
}

// Integer division drops the deck's number: "405" gives 4, which is PVP_DEFENSE.
EDeckType PlayerDeckData::type() const { return EDeckType(std::atoi(id.c_str()) / 100); }

// Searches cardArray, so the answer reflects the last sync and covers heroes only.
int PlayerDeckData::FindIndex(std::string_view cardUid) const {
    auto found = std::ranges::find(cardArray, cardUid);
    return found == cardArray.end() ? -1 : int(found - cardArray.begin());
}

bool PlayerDeckData::IsFull(bool isHero) const { return !isHero || HeroDic().size() >= MAX_CARD_COUNT; }

std::vector<DeckLock> PlayerDeckData::GetLockList() const {
    std::vector<DeckLock> all;
    for (auto key : {HERO_KEY, SOLDIER_KEY}) {
        auto locks = lockMap.At(key);
        // Works on a copy, so the stored locks keep their length. Two heroes with six locks and
        // one soldier with none give three entries, the last one unlocked.
        locks.resize(cardMap.At(key).size());
        all.insert(all.end(), locks.begin(), locks.end());
    }
    return all;
}

std::string PlayerDeckData::ToString() const {
    auto name = [](auto& uid) {
        auto card = Cards().Find(uid);
        return card ? card->UnitData()->NameMsg() : "NULL";
    };
    return id + ", [" + StringExtension::ConcatToString(cardArray, name, ", ") + "]";
}

int PlayerDeckData::GetCardId(std::string_view cardUid) {
    auto card = Cards().Find(cardUid);
    return card ? card->cardId : 0;
}

std::vector<int> PlayerDeckData::GetHeroCardIds() const { return CardIds(HeroDic()); }
std::vector<int> PlayerDeckData::GetSoldierCardIds() const { return CardIds(SoldierDic()); }

std::vector<int> PlayerDeckData::GetAllCardIds() const {
    auto ids = GetHeroCardIds(), soldiers = GetSoldierCardIds();
    ids.insert(ids.end(), soldiers.begin(), soldiers.end());
    return ids;
}

// Skipping cards moves later heroes up, so an index into the result is not a slot index.
std::vector<Shared<PlayerCardData>> PlayerDeckData::GetCardData() const {
    std::vector<Shared<PlayerCardData>> cards;
    for (auto& uid : cardArray)
        if (auto card = Cards().Find(uid)) cards.push_back(card);
    return cards;
}

int PlayerDeckData::GetDeckScore(int fixedLevel) const {
    if (fixedLevel != -1) return GetDeckPower(MAX_CARD_COUNT, fixedLevel, true);
    // This local hides the field of the same name, which stays unchanged.
    int score = 0;
    for (auto& card : GetCardData()) {
        auto soldier = card->GetEquipmentSoldier();
        score += card->CombatPower + (soldier ? soldier->CombatPower : 0);
    }
    return score;
}

int PlayerDeckData::GetDeckPower(int activeUnits, int fixedLevel, bool isCountSoldier) const {
    int power = 0;
    for (auto& card : GetCardData()) {
        // Tested before it is decremented, so 2 counts two heroes and 0 or less counts none. A
        // hero's soldier does not use up the count.
        if (activeUnits-- <= 0) break;
        power += card->GetCombatPower(fixedLevel, card->plus);
        auto soldier = isCountSoldier ? card->GetEquipmentSoldier() : nullptr;
        if (soldier) power += soldier->GetCombatPower(fixedLevel, card->plus);  // soldiers use their hero's plus level
    }
    return power;
}

bool PlayerDeckData::IsSame(const PlayerDeckData& other) const {
    // Ids are compared instead of uids, so two copies of one unit match. The sizes are checked as
    // well because the id lists leave out cards that are not owned.
    return HeroDic().size() == other.HeroDic().size() && SoldierDic().size() == other.SoldierDic().size() &&
           GetHeroCardIds() == other.GetHeroCardIds() && GetSoldierCardIds() == other.GetSoldierCardIds() &&
           std::ranges::equal(HeroLockDic(), other.HeroLockDic()) && std::ranges::equal(SoldierLockDic(), other.SoldierLockDic());
}

bool PlayerDeckData::AddCard(const std::string& cardUid) {
    auto card = Cards().Find(cardUid);
    if (!card) return false;
    bool isHero = card->UnitData()->IsHero();
    int limit = isHero ? Game::GetDeckAvailableHeroCount(type()) : Game::GetDeckAvailableSoldierCount(type());
    auto& cards = cardMap[isHero ? HERO_KEY : SOLDIER_KEY];
    // The signed size keeps the comparison correct for a limit of 0 or less, which refuses the
    // card. Locks are not touched, since a missing entry reads as unlocked.
    if (std::ssize(cards) >= limit) return false;
    cards.push_back(cardUid);
    SyncCardArray();
    return true;
}

bool PlayerDeckData::RemoveCard(std::string_view cardUid) {
    auto& heroes = cardMap[HERO_KEY];
    auto found = std::ranges::find(heroes, cardUid);
    bool isHere = found != heroes.end();
    if (isHere) {
        auto& locks = lockMap[HERO_KEY];
        std::size_t limit = Game::GetDeckAvailableHeroCount(type());
        // Each lock takes its right neighbour's value. With a limit of 4, six locks and index 2
        // removed, place 2 takes lock 3, and places 3 to 5 become unlocked.
        for (std::size_t i = found - heroes.begin(); i < locks.size(); ++i)
            locks[i] = {i + 1 < std::min(limit, locks.size()) && locks[i + 1]};
        // Erased only after the loop, because erasing invalidates the iterator that gives the
        // starting index.
        heroes.erase(found);
    }
    SyncCardArray();
    SyncLockArray();
    return isHere;
}

bool PlayerDeckData::SwitchCard(const std::string& sourceCardUid, const std::string& targetCardUid) {
    auto source = Cards().Find(sourceCardUid), target = Cards().Find(targetCardUid);
    if (!HasCard(targetCardUid) || !source || !target || source->UnitData()->IsHero() != target->UnitData()->IsHero())
        return false;
    auto key = source->UnitData()->IsHero() ? HERO_KEY : SOLDIER_KEY;
    auto& cards = cardMap[key];
    auto& locks = lockMap[key];
    auto from = std::ranges::find(cards, sourceCardUid), to = std::ranges::find(cards, targetCardUid);
    // HasCard looked in cardArray, which can lag behind the map, for example after ClearHero, so
    // the target must be found here too before it is dereferenced.
    if (to == cards.end()) return false;
    // Must come before the reference below is taken, since growing the vector can move its
    // elements. It also puts both card positions within range of the locks.
    EnsureSize(locks, cards.size());
    auto& lock = locks.at(std::size_t(to - cards.begin()));
    if (from == cards.end()) {
        *to = sourceCardUid;
        // A card from outside the deck does not inherit the lock of the card it replaces.
        lock = {};
    } else {
        // Locks are swapped along with the cards, so each card keeps its own.
        std::swap(locks.at(std::size_t(from - cards.begin())), lock);
        std::swap(*from, *to);
    }
    SyncCardArray();
    SyncLockArray();
    return true;
}

void PlayerDeckData::SetLockState(int index, bool isLock) {
    bool isHero = index < MAX_CARD_COUNT;
    auto& locks = lockMap[isHero ? HERO_KEY : SOLDIER_KEY];
    // Index 7 becomes soldier place 1, and the list grows to two entries if it is shorter.
    auto place = std::size_t(isHero ? index : index - MAX_CARD_COUNT);
    EnsureSize(locks, place + 1);
    locks.at(place) = {isLock};
    SyncLockArray();
}

void PlayerDeckData::ClearAll() {
    cardMap[SOLDIER_KEY].clear();
    lockMap[SOLDIER_KEY].clear();
    ClearHero();
    SyncCardArray();
    SyncLockArray();
}

// Leaves lockArray as it was too; ClearAll therefore syncs both arrays after this call.
void PlayerDeckData::ClearHero() {
    cardMap[HERO_KEY].clear();
    lockMap[HERO_KEY].assign(MAX_CARD_COUNT, {});
}

void PlayerDeckData::SetTableAll(const CardMap& inputCardMap, const LockMap& inputLockMap) {
    cardMap = inputCardMap;
    lockMap = inputLockMap;
    // Adds whichever key the given maps lack, then refreshes both arrays.
    AfterRead();
}

// Ids without a matching card are skipped, which closes the gap they would leave. The locks stay
// as they are.
void PlayerDeckData::SetTableAll(bool isHero, const std::vector<int>& inputCardIds) {
    auto& uids = cardMap[isHero ? HERO_KEY : SOLDIER_KEY];
    uids.clear();
    for (int id : inputCardIds)
        if (auto card = Cards().GetCardData(id)) uids.push_back(card->uid);
}

}  // namespace game
