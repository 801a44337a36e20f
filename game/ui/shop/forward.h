// Forward declarations for the shop and the summons.
#pragma once
#include "game/forward.h"

namespace game {

class EventPassPanel;
class LevelPassPanel;
class UINoviceBuyPassPanel;

}  // namespace game
