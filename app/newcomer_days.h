// Plays a newcomer's first days, an hour a day, to check the pacing of the sample game. The battles are simulated with the
// heroes, weapons and soldiers that such a player has by then; everything else is a command to the embedded server.
#pragma once
#include <string>

namespace app {

// Prints the player's tables of docs/progression.md, and the missions and items without an end or a use. The table of habits
// in the source has the players' names; throws UsageError for another one.
void PlayNewcomerDays(const std::string& tableDirectory, int days, const std::string& player);

}  // namespace app
