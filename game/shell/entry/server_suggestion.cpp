/*
 * Supplies the ids that ServerChoice::Sorted ranks above otherwise equal servers that are not
 * suggested.
 */
#include "game/shell/entry/server_suggestion.h"

#include "game/tables/game_table.h"
#include "game/tables/social/server_country_table.h"

namespace game {

std::vector<std::string> DummyServerSuggestion::GetSuggestions() const { return GameTable::ServerCountry->GetByCountry("NONE"); }

}  // namespace game
