// The world's bosses and the player's fights against them.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

// One fight against a world or clan boss.
struct ClanBossRecord {
    int questId = 0;
    std::int64_t damage = 0;
    FIELDS(questId, damage)
};

struct WorldBossData {
    int bossId = 0;
    int groupId = 0;
    OrderedMap<std::string, std::int64_t> heroMap;  // cooldown end by card uid
    float totalDamage = 0;
    OrderedMap<std::int64_t, ClanBossRecord> battleHistory;
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;    // of the fights
    std::int64_t closeTime = 0;  // of the event
    FIELDS(bossId, groupId, heroMap, totalDamage, battleHistory, startTime, endTime, closeTime)
};

struct PlayerWorldBoss {
    std::vector<Shared<WorldBossData>> WorldBossList;
    FIELDS((WorldBossList, "worldbossList"))

    // Uses the first boss of the group. The timestamp is 0 for a card that has not fought.
    bool IsCardCooldown(int groupId, std::string_view uid) const;
    bool TryGetCardCooldown(int groupId, std::string_view uid, std::int64_t& cdStamp) const;
    void UpdateWorldBossData(const Shared<WorldBossData>& boss);  // moves it to the end of the list
};

}  // namespace game
