// Runs a callback on which a flow depends. If it throws, the flow cannot continue, so the player gets the restart box.
// The equivalent for coroutines is  co_await OnError(&Game::ShowFatalError).
#pragma once
#include "game/shell/game.h"
#include "runtime/base/log.h"

namespace game {

template <class F> void RunOrShowFatalError(F run) {
    try {
        run();
    } catch (const std::exception& e) {
        LogError(e.what());
        Game::ShowFatalError();
    }
}

}  // namespace game
