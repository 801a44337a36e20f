/*
 * Holds queued work until the main loop runs it, in order.
 */
#include "runtime/frame/deferred.h"

#include "runtime/base/log.h"

#include <utility>
#include <vector>

namespace rt {
namespace {

std::vector<Action<>> deferred;

}  // namespace

void RunNextFrame(Action<> work) { deferred.push_back(std::move(work)); }

void RunDeferred() {
    // The list is emptied first, so work queued by this work waits for the next call.
    for (auto& work : std::exchange(deferred, {})) {
        try {
            work();
        } catch (const std::exception& e) { LogError(e.what()); }
    }
}

void ClearDeferred() { deferred.clear(); }

}  // namespace rt
