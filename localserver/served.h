// Reads the JSON in content/served. Timestamps there are relative to the current time, "now", "now-30d", "now+2h",
// "now+5m", to the start of the calendar's day, "today+5d", or to that of its current cycle, "cycle+21d".
#pragma once
#include <cstdint>
#include <string>

#include "localserver/json.h"

namespace localserver {

// The directory that holds served/ and tables/; "content" by default. Set it before the server starts.
void SetContentRoot(std::string folder);
std::string ContentPath(const std::string& relative);

// The served texts are written in Korean; english.json maps each to its translation.
void ServeInEnglish(bool on);
bool ServesEnglish();

// Reads NAME.json, or merges all files of the directory NAME, on top of `base`. Objects merge by key, and other values replace.
// A list under "key+" is appended to the list "key"; an entry with the "uid" or "id" of an existing one replaces it.
Json ReadServed(const std::string& name, std::int64_t now, Json base = {});

// The initial record of "newcomer", "sample" or "veteran". Each is a directory in players/ that extends the one before.
Json PlayerTemplate(std::string_view name, std::int64_t now);

// The sample player as the client receives it.
std::string SamplePlayer(std::int64_t now);

}  // namespace localserver
