// Included first by every header of the game.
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
