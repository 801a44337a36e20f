// The fixed world around the player: rivals and clans, defined in content/served/world.
#pragma once
#include "localserver/json.h"

namespace localserver {

const Json& World();  // {"rivals": [...], "clans": [...]}

Json::List RivalsNearLevel(std::int64_t level);  // all of them, the closest first

const Json& RankReward(const Json& arenaRank);  // the arena's reward for a rank, or null
Json MedalsOf(const Json& arenaRank);           // the ids of those that a lord of that rank wears

// A rival in the formats of the protocol.
Json UserInfoOf(const Json& rival, std::int64_t now);  // for friend lists, clans and profiles
Json RankDataOf(const Json& rival);                    // the arena standing
Json DefenseOf(const Json& rival);                     // the deck that defends in the arena and the temple
Json MatchOf(const Json& rival, std::int64_t now);     // an opponent: standing and defense together

// All decks fight at the same level in the arena. Converts a deck's power at its owner's level.
std::int64_t PowerInArena(const Json& power, const Json& level);

}  // namespace localserver
