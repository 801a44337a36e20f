// The script step "surrender": gives up the running battle, also a new player's first one.
#pragma once

namespace game {

bool TrySurrender();  // false if no battle is being prepared or fought

}  // namespace game
