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
};

}  // namespace game
