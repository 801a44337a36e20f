// The logged-in player's server state, one record per feature. Records that the server did not send are null.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerData {
    std::string accountId, userId;
    std::string uiid;  // the id that players see
    std::int64_t createTimestamp = 0;
    std::string lang;
    Shared<struct PlayerStats> stats;
    Shared<struct PlayerCardInventory> cards;
    Shared<struct PlayerItemInventory> items;
    Shared<struct PlayerBuildings> buildings;
    Shared<struct PlayerPatrols> patrols;
    Shared<struct PlayerRecords> records;
    Shared<struct PlayerPurchaseData> purchase;
    Shared<struct PlayerPVP> pvp;
    Shared<struct PlayerTemple> temple;
    Shared<struct PlayerSocial> social;
    Shared<struct PlayerWorldWar> worldwar;
    Shared<struct PlayerStarCrumb> starCrumb;
    Shared<struct PlayerMonsterArena> monsterArena;
    Shared<struct PlayerSoldierWar> soldierWar;
    Shared<struct PlayerChickenRacing> chickenRacing;
    Shared<struct PlayerIsland> island;
    Shared<struct PlayerBow> bow;
    Shared<struct PlayerChickenBurn> chickenBurn;
    Shared<struct PlayerWorldBoss> worldboss;
    Shared<struct PlayerClan> clan;
    OrderedMap<int, int> skillTreeMap;       // the level of each group
    Shared<struct PlayerSettings> settings;  // the server does not send it
    Shared<struct PlayerMailbox> mailbox;
    FIELDS(accountId, userId, uiid, (createTimestamp, "create_at"), lang, stats, cards, items, buildings, patrols,
           (records, "record"), purchase, pvp, temple, social, worldwar, starCrumb, monsterArena, soldierWar, chickenRacing,
           island, bow, chickenBurn, (worldboss, "worldBoss"), clan, skillTreeMap, (settings, Local), mailbox)

    // Call once after parsing: runs OnParsed() on every record that has one.
    void OnParsed();
    // Starts the mailbox's and the star crumbs' timers. Call when a player logs in.
    void StartTimers();
    std::string ClanName() const;  // empty without a clan

    void UpdateTemple(Shared<PlayerTemple> newData);
    void UpdateClan(Shared<PlayerClan> newData);
    void UpdateSkillTree(const OrderedMap<int, int>& diffMap);
};

}  // namespace game
