// Reads the JSON files in content/served. Timestamps there are relative to the current time, such as
// "now-30d", "now+2h" or "now+5m".
#pragma once
#include <cstdint>
#include <string>

namespace localserver {

std::string ReadServed(const std::string& name, std::int64_t now);

// The complete record of an advanced sample player.
inline std::string SamplePlayer(std::int64_t now) { return ReadServed("player.json", now); }

}  // namespace localserver
