/*
 * Keeps a list of handlers for each group id and passes a new time scale to the handlers of one
 * group. A group comes into being with its first handler and stays known when its last one is
 * removed.
 */
#include "framework/core/time/time_scale_controller.h"

#include <algorithm>

namespace Norvane {

void TimeScaleController::AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler) {
    timeHandlerGroupMap[groupId].push_back(std::move(handler));
}

void TimeScaleController::RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler) {
    auto group = timeHandlerGroupMap.find(groupId);
    if (group == timeHandlerGroupMap.end()) return;
    auto& handlers = group->second;
    auto found = std::ranges::find_if(handlers, [&](auto& one) { return one.Same(handler); });
    if (found != handlers.end()) handlers.erase(found);
}

void TimeScaleController::SetTimeScale(const std::string& groupId, float scale) const {
    // Loops over a copy, so a handler may add or remove handlers while it is being updated.
    for (auto& handler : std::vector(timeHandlerGroupMap.at(groupId)))
        if (handler) handler->UpdateTimeScale(scale);
}

}  // namespace Norvane
