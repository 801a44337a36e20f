// A saved deck: the card in each slot, and which slots the player has locked.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EDeckType, Normal = 1, WorldWar_Defense, Temple, PVP_DEFENSE, WorldBoss_A, PVP_Friend, PVP_OFFENSE, WorldWar_Attack,
     ClanBoss, ChallengeMoney, ChallengeEXP, ChallengeMaterial, Tower, WorldBoss_B, WorldBoss_C, Collab)

// A serializable bool wrapper that avoids std::vector<bool>.
struct DeckLock {
    using RtStored = bool;
    bool locked = false;
    operator bool() const { return locked; }
};

struct PlayerDeckData {
    static constexpr int MAX_CARD_COUNT = 6;
    static constexpr std::string_view HERO_KEY = "heroes", SOLDIER_KEY = "soldiers";  // keys of both maps
    using CardMap = OrderedMap<std::string, std::vector<std::string>>;
    using LockMap = OrderedMap<std::string, std::vector<DeckLock>>;

    std::string id;  // numeric: 100 * EDeckType + the deck's number
    std::string name;
    CardMap cardMap;  // uids
    LockMap lockMap;
    int score = 0;
    std::array<std::string, MAX_CARD_COUNT> cardArray;  // hero uid per slot, "" if empty
    std::array<bool, MAX_CARD_COUNT> lockArray{};       // their locks
    FIELDS(id, name, cardMap, lockMap, score, (cardArray, Local), (lockArray, Local))
    void AfterRead();

    EDeckType type() const;
    const std::vector<std::string>& HeroDic() const { return cardMap.At(HERO_KEY); }
    const std::vector<std::string>& SoldierDic() const { return cardMap.At(SOLDIER_KEY); }
    const std::vector<DeckLock>& HeroLockDic() const { return lockMap.At(HERO_KEY); }
    const std::vector<DeckLock>& SoldierLockDic() const { return lockMap.At(SOLDIER_KEY); }

    static int GetHeroMaxCount() { return MAX_CARD_COUNT; }
    int FindIndex(std::string_view cardUid) const;  // slot index or -1; "" finds the first free slot
    bool HasCard(std::string_view cardUid) const { return !cardUid.empty() && FindIndex(cardUid) >= 0; }
    bool IsEmpty() const { return HeroDic().empty() && SoldierDic().empty(); }
    bool CheckLockState(int index) const { return lockArray.at(index); }
    std::string ToString() const;

    // Cards that the player does not own are skipped.
    static int GetCardId(std::string_view cardUid);  // 0 if not owned
    std::vector<int> GetHeroCardIds() const;
    std::vector<int> GetSoldierCardIds() const;
    std::vector<Shared<struct PlayerCardData>> GetCardData() const;  // the heroes, without gaps

    // Total power of the heroes and their soldiers at the given player level; -1 uses the stored power.
    int GetDeckScore(int fixedLevel) const;
    int GetDeckPower(int activeUnits, int fixedLevel, bool isCountSoldier) const;  // the first activeUnits cards only
    bool IsSame(const PlayerDeckData& other) const;                                // the same units and locks

    // Local edits only; the deck commands send them to the server.
    bool AddCard(const std::string& cardUid);
    bool RemoveCard(std::string_view cardUid);  // later cards shift up with their locks
    // Puts the source card in the target's slot, or swaps them if both are in the deck.
    bool SwitchCard(const std::string& sourceCardUid, const std::string& targetCardUid);
    void SetLockState(int index, bool isLock);  // indices from 6 address soldiers
    void ClearAll();
    void ClearHero();  // does not update cardArray
    void SetDisplayName(std::string displayName) { name = std::move(displayName); }
    void SetTableAll(const CardMap& inputCardMap, const LockMap& inputLockMap);
    void SetTableAll(bool isHero, const std::vector<int>& inputCardIds);  // unit ids; does not update cardArray

private:
    void SyncCardArray();
    void SyncLockArray();

public:
    // Unused interface (docs/architecture.md)
    bool IsFull(bool isHero) const;
    std::vector<DeckLock> GetLockList() const;  // locks of the occupied slots, heroes first
    std::vector<int> GetAllCardIds() const;     // heroes first
};

}  // namespace game
