// Common includes and forward declarations for the game's headers. In namespace game, the framework's names need no prefix.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "framework/core/service.h"
#include "game/forward.h"

namespace game {

using namespace Norvane;

}  // namespace game
