// The command-line front of the battle simulation (docs/battle_simulation.md). Each function throws if it finds a fault.
#pragma once
#include <string>

namespace app {

// Prints the event log and the end hash. The source is a scenario file, or the seed of a random scenario.
void SimulateBattle(const std::string& tableDirectory, const std::string& source);

// Fights a scenario with the seeds 1 to `seeds`, and prints how often it is won and how its lengths spread.
void CompareSeeds(const std::string& tableDirectory, const std::string& source, int seeds);

// Audits the random scenarios with the seeds from 1 to count, and prints those that fail.
void SoakBattles(const std::string& tableDirectory, int count);

}  // namespace app
