// Waits for a callback:  co_await Called([&](Action<> done) { login.Setup(done); });
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

class [[nodiscard]] Called final : public Wait {
public:
    template <class F> explicit Called(F start) {
        start(Action<>(&owner, [this] { called = true; }));
    }

private:
    bool Ready() override { return called; }
    Entity owner;  // owns the callback, so it is a no-op once the coroutine is stopped
    bool called = false;
};

}  // namespace game
