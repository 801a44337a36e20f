// A saved deck: which cards stand on which places, and which places the player has locked.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EDeckType, Normal = 1, WorldWar_Defense, Temple, PVP_DEFENSE, WorldBoss_A, PVP_Friend, PVP_OFFENSE, WorldWar_Attack,
     ClanBoss, ChallengeMoney, ChallengeEXP, ChallengeMaterial, Tower, WorldBoss_B, WorldBoss_C, Collab)

// A bool that can stand in a list which is read and written.
struct DeckLock {
    using RtStored = bool;
    bool locked = false;
    operator bool() const { return locked; }
};

struct PlayerDeckData {
    static constexpr int MAX_CARD_COUNT = 6;
    static constexpr std::string_view HERO_KEY = "heroes", SOLDIER_KEY = "soldiers";  // of both maps
    using CardMap = OrderedMap<std::string, std::vector<std::string>>;
    using LockMap = OrderedMap<std::string, std::vector<DeckLock>>;

    std::string id;  // a number: a hundred times the EDeckType, and which of that type
    std::string name;
    CardMap cardMap;  // uids
    LockMap lockMap;
    int score = 0;
    std::array<std::string, MAX_CARD_COUNT> cardArray;  // the heroes by place, "" where nobody stands
    std::array<bool, MAX_CARD_COUNT> lockArray{};       // their locks
    FIELDS(id, name, cardMap, lockMap, score, (cardArray, Local), (lockArray, Local))
    void AfterRead();

    EDeckType type() const;
    const std::vector<std::string>& HeroDic() const { return cardMap.At(HERO_KEY); }
    const std::vector<std::string>& SoldierDic() const { return cardMap.At(SOLDIER_KEY); }
    const std::vector<DeckLock>& HeroLockDic() const { return lockMap.At(HERO_KEY); }
    const std::vector<DeckLock>& SoldierLockDic() const { return lockMap.At(SOLDIER_KEY); }

    static int GetHeroMaxCount() { return MAX_CARD_COUNT; }
    int FindIndex(std::string_view cardUid) const;  // the hero's place, or -1; "" finds the first that is free
    bool HasCard(std::string_view cardUid) const { return !cardUid.empty() && FindIndex(cardUid) >= 0; }
    bool IsFull(bool isHero) const;
    bool IsEmpty() const { return HeroDic().empty() && SoldierDic().empty(); }
    bool CheckLockState(int index) const { return lockArray.at(index); }
    std::vector<DeckLock> GetLockList() const;  // those of occupied places, heroes first
    std::string ToString() const;

    // Of cards that the player owns; others are left out.
    static int GetCardId(std::string_view cardUid);  // 0 for others
    std::vector<int> GetAllCardIds() const;          // heroes first
    std::vector<int> GetHeroCardIds() const;
    std::vector<int> GetSoldierCardIds() const;
    std::vector<Shared<struct PlayerCardData>> GetCardData() const;  // the heroes, without gaps

    // The heroes' power with that of the soldiers that follow them, at that level of the player; -1 stands for the power as it
    // is.
    int GetDeckScore(int fixedLevel) const;
    int GetDeckPower(int activeUnits, int fixedLevel, bool isCountSoldier) const;  // of the first ones
    bool IsSame(const PlayerDeckData& other) const;                                // the same units and locks

    // All of these change this deck alone. The server hears of it through the deck commands.
    bool AddCard(const std::string& cardUid);
    bool RemoveCard(std::string_view cardUid);  // those behind it move up, with their locks
    // Puts the first card on the second one's place. If it stood in the deck already, the two change places.
    bool SwitchCard(const std::string& sourceCardUid, const std::string& targetCardUid);
    void SetLockState(int index, bool isLock);  // from 6 on those of soldiers
    void ClearAll();
    void ClearHero();  // "cardArray" stays as it was
    void SetDisplayName(std::string displayName) { name = std::move(displayName); }
    void SetTableAll(const CardMap& inputCardMap, const LockMap& inputLockMap);
    void SetTableAll(bool isHero, const std::vector<int>& inputCardIds);  // unit ids; "cardArray" stays as it was

private:
    void ShowCards();
    void ShowLocks();
};

}  // namespace game
