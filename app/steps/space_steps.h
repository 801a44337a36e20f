// The script step "tap": taps an object in space, by its name or by the class of one of its components.
#pragma once
#include "app/driver.h"

namespace game {

// Only if a touch reaches the object right now.
bool TryTapInSpace(rt::Driver& driver, std::string_view name);

}  // namespace game
