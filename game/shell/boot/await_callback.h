// Waits for a callback:  co_await AwaitCallback([&](Action<> done) { login.Setup(done); });
// If the callback is dropped, the wait never ends: start-up has then opened an error box that starts it again. Elsewhere, use
// Completion.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

class [[nodiscard]] AwaitCallback final : public Wait {
public:
    template <class F> explicit AwaitCallback(F start) {
        start(Action<>(&owner, [this] { called = true; }));
    }

private:
    bool Ready() override { return called; }
    Entity owner;  // owns the callback, so it is a no-op once the coroutine is stopped
    bool called = false;
};

}  // namespace game
