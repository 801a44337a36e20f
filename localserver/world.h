// The fixed world around the player: rivals and clans, defined in content/served/world.
#pragma once
#include "localserver/json.h"

namespace localserver {

const Json& World();  // {"rivals": [...], "clans": [...]}

Json::List RivalsNearLevel(std::int64_t level);  // all of them, the closest first

// A rival in the formats of the protocol.
Json UserInfoOf(const Json& rival, std::int64_t now);  // for friend lists, clans and profiles
Json RankDataOf(const Json& rival);                    // the arena standing
Json DefenseOf(const Json& rival);                     // the deck that defends in the arena and the temple
Json MatchOf(const Json& rival, std::int64_t now);     // an opponent: standing and defense together

}  // namespace localserver
