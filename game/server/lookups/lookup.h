// The common form of everything that is asked of a server by its path.
#pragma once
#include "framework/core/engine.h"
#include "framework/net/network_manager.h"
#include "game/server/responses/d_base.h"

namespace game {

struct Lookup {
    NetStatus server;
    std::string path;
    HttpMethod method = HttpMethod::GET;
    bool hasHeader = false;
    HttpFields form = {};
};

bool IsLoginOver(Norvane::ReturnCode code);  // then it also says so, and restarts the game
// Whether the answer can be used. A refusal is logged.
bool IsGranted(const char* name, const DBase& answer);

// The handler always hears of an answer: of one that cannot be read with an empty record.
template <class D, class Handler> void Ask(const Lookup& lookup, Handler handle) {
    auto receive = [handle](RestResponse<D>* response) {
        D unreadable;
        auto* answer = response ? response->Output() : nullptr;
        handle(answer ? *answer : unreadable);
    };
    auto& network = *Engine::NetworkManager();
    network.RestSendApi<D>(lookup.server, lookup.path, {network.AsEntity(), receive}, 0, lookup.method, lookup.hasHeader,
                           lookup.form);
}

}  // namespace game
