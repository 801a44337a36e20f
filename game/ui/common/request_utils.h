// Helpers for screens that send requests and present the responses.
#pragma once
#include "game/ui/common/widgets.h"

namespace game {

// Logs the outcome of the action, and returns whether it succeeded.
bool LogOutcome(const DBase& response, std::string_view action);

// Edits a part of the player's profile. The command names the part, e.g. "editName".
void ModifyUser(const std::string& command, const std::string& data, Action<DModifyUser&> callback);

// Shows received items. An empty hint keeps the default. If the popup cannot be requested, calls onClosed and returns false.
bool OpenRewardPopup(std::string_view titleId, std::string_view hintId, const Amounts& items, bool fly, Action<> onClosed = {});

}  // namespace game
