// The button of a mission leads to where the mission can be done.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"

namespace Norvane {
class NorvaneClickableBase;
}

namespace game {

// For its click: goes where its handlerId says, or tells what has to be unlocked first. The screen that owns the button is
// refreshed when the player comes back. Only stages of the story need their quest.
void SetAsRedirectButton(const NorvaneClickableBase& source, Action<> refreshCb, int mainStoryQuestId);

}  // namespace game
