// Opens the pre-battle screen of a friendly battle.
#pragma once
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/progress/player_record_cache.h"

namespace game {

// Returns false, and opens nothing, if the friend has no usable defense deck.
bool OpenFriendlyQuestInfoUI(const PVPRankData& opponent, const PlayerRecordCache::DefenseMap& decks);

}  // namespace game
