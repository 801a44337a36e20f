// Which conditions of a quest were met, one flag each.
#pragma once
#include <array>

namespace game {

using QuestStars = std::array<bool, 3>;

}  // namespace game
