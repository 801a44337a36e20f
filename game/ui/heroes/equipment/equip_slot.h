// What the bag and the wingman screen have in common: a panel for what the hero has, one for the candidate, and the command that
// swaps them.
#pragma once

#include "game/ui/heroes/common/hero_utils.h"

namespace game::heroes {

// The candidate's panel takes the upper position while the hero's slot is empty.
void PlaceCandidatePanel(const Component& panel, bool slotFilled);
UChgEquipment EquipCommand(const HeroData& hero, const std::vector<std::string>& equipments, const std::string& wingman);
// After a successful command: returns the hero's new data, refreshes the red dots and announces a gain in power.
HeroPtr FinishEquip(const HeroData& hero, bool slotFilled);
void LogEmptySlot();

}  // namespace game::heroes
