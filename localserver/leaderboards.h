// The served leaderboards are fixed lists of rivals and clans; the player's own entries come from the save.
#pragma once
#include "localserver/json.h"

namespace localserver {

// Adds or replaces the entries of the player and of the player's clan, and ranks every board again.
void AddOwnEntries(Json& boards, const Json& player);

// Gives a rival the arena rank that counts the player: who is behind the player drops by one.
Json OnLadder(Json rival, const Json& player);

// The heroes of a saved deck, and their weapons, as the leaderboards show them.
Json UnitsOf(const Json& player, const std::string& deckId);

}  // namespace localserver
