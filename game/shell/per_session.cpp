/*
 * Registers a reset that walks the linked list of session values and resets each one.
 */
#include "game/shell/per_session.h"

#include "runtime/frame/frame.h"

namespace game {
namespace {

[[maybe_unused]] const bool clearedToo = rt::AlsoClear(&SessionValue::ResetAll);

}  // namespace

void SessionValue::ResetAll() {
    for (auto* value = first; value; value = value->next) value->Reset();
}

}  // namespace game
