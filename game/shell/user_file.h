// Files that belong to one of the users of this device: "promptCache_u17.sav".
#pragma once
#include <string>
#include <string_view>

namespace game {

// The id comes from a server, so it is escaped: it cannot leave the directory or collide with another user's file.
std::string UserFile(std::string_view kind, std::string_view userId);

}  // namespace game
