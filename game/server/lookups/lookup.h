// Shared helpers for REST lookups.
#pragma once
#include "framework/core/engine.h"
#include "framework/net/network_manager.h"
#include "game/server/responses/d_base.h"
#include "game/shell/fatal_errors.h"

namespace game {

struct Lookup {
    NetStatus server;
    std::string path;
    HttpMethod method = HttpMethod::GET;
    bool hasHeader = false;
    HttpFields form = {};
};

// If the login has expired, shows a message box that restarts the game, and returns true.
bool EndExpiredLogin(Norvane::ReturnCode code);
bool LogRefusal(const char* name, const DBase& response);  // false for a success, which logs nothing

// The handler is called for every response; an unparsable one is passed as an empty record. If the handler throws,
// the restart box opens.
template <class D, class Handler> void Ask(const Lookup& lookup, Handler handle) {
    auto receive = [handle](RestResponse<D>* envelope) {
        D unreadable;
        auto* response = envelope ? envelope->Output() : nullptr;
        RunOrShowFatalError([&] { handle(response ? *response : unreadable); });
    };
    auto& network = *Engine::NetworkManager();
    network.RestSendApi<D>(lookup.server, lookup.path, {network.AsEntity(), receive}, 0, lookup.method, lookup.hasHeader,
                           lookup.form);
}

}  // namespace game
