// A mission's button opens the screen where the mission can be completed.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

// The click handler: opens the target given by handlerId, or shows what must be unlocked first. refreshCb runs when the
// player returns. Only story stages need the quest id.
void SetAsRedirectButton(const NorvaneClickableBase& source, Action<> refreshCb, int mainStoryQuestId);

}  // namespace game
