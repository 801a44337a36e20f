/*
 * Collects callbacks and runs them in order, logging a standard exception without dropping the
 * rest.
 */
#include "runtime/frame/later.h"

#include "runtime/base/log.h"

#include <utility>
#include <vector>

namespace rt {
namespace {

std::vector<Action<>> later;

}  // namespace

void Later(Action<> work) { later.push_back(std::move(work)); }

void RunLater() {
    // Swapping the list out keeps the loop valid when work calls Later.
    for (auto& work : std::exchange(later, {})) {
        try {
            work();
        } catch (const std::exception& e) { LogError(e.what()); }
    }
}

void ClearLater() { later.clear(); }

}  // namespace rt
