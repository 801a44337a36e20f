// Plays a newcomer's first days, an hour a day, to check the pacing of the sample game. The battles are simulated with the
// heroes, weapons and soldiers that such a player has by then; everything else is a command to the embedded server.
#pragma once
#include <string>

namespace app {

// Prints each day's progress, longest battle and news, and finally the missions and items without an end or a use.
void PlayNewcomerDays(const std::string& tableDirectory, int days);

}  // namespace app
