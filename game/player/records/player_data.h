// All that the server knows of the logged-in player, a record for each feature. One that it did not send is none.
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
    std::shared_ptr<struct PlayerStats> stats;
    std::shared_ptr<struct PlayerCardInventory> cards;
    std::shared_ptr<struct PlayerItemInventory> items;
    std::shared_ptr<struct PlayerBuildings> buildings;
    std::shared_ptr<struct PlayerPatrols> patrols;
    std::shared_ptr<struct PlayerRecords> records;
    std::shared_ptr<struct PlayerPurchaseData> purchase;
    std::shared_ptr<struct PlayerPVP> pvp;
    std::shared_ptr<struct PlayerTemple> temple;
    std::shared_ptr<struct PlayerSocial> social;
    std::shared_ptr<struct PlayerWorldWar> worldwar;
    std::shared_ptr<struct PlayerStarCrumb> starCrumb;
    std::shared_ptr<struct PlayerMonsterArena> monsterArena;
    std::shared_ptr<struct PlayerSoldierWar> soldierWar;
    std::shared_ptr<struct PlayerChickenRacing> chickenRacing;
    std::shared_ptr<struct PlayerIsland> island;
    std::shared_ptr<struct PlayerBow> bow;
    std::shared_ptr<struct PlayerChickenBurn> chickenBurn;
    std::shared_ptr<struct PlayerWorldBoss> worldboss;
    std::shared_ptr<struct PlayerClan> clan;
    OrderedMap<int, int> skillTreeMap;                // the level of each group
    std::shared_ptr<struct PlayerSettings> settings;  // the server does not send it
    std::shared_ptr<struct PlayerMailbox> mailbox;
    FIELDS(accountId, userId, uiid, (createTimestamp, "create_at"), lang, stats, cards, items, buildings, patrols,
           (records, "record"), purchase, pvp, temple, social, worldwar, starCrumb, monsterArena, soldierWar, chickenRacing,
           island, bow, chickenBurn, (worldboss, "worldBoss"), clan, skillTreeMap, (settings, Local), mailbox)

    // Once all of it has been read: every record with a method Derive() works out what is not sent.
    void Derive();
    std::string ClanName() const;  // empty without a clan

    void UpdateTemple(std::shared_ptr<PlayerTemple> newData);
    void UpdateClan(std::shared_ptr<PlayerClan> newData);
    void UpdateSkillTree(const OrderedMap<int, int>& diffMap);
};

}  // namespace game
