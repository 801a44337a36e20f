// What the local server has to tell, as it stands in content/served: JSON. Moments are written there from now on, such as
// "now-30d", "now+2h" or "now+5m".
#pragma once
#include <cstdint>
#include <string>

namespace localserver {

std::string ReadServed(const std::string& name, std::int64_t now);

// A player to try everything with: all that the game server knows of one.
inline std::string SamplePlayer(std::int64_t now) { return ReadServed("player.json", now); }

}  // namespace localserver
