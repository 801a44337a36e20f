// Lets a coroutine await the response to a request.
//
//   auto version = co_await PendingResponse<DVersionInfo>(&ServerAPI::RequestStoreVersion);
//   auto login = co_await PendingResponse<const AuthUserInfo>([&](auto done) { ServerAPI::RequestLogin(who, done); });
//
// Yields null if the request ends without calling back, which is detected by the callback being released.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

template <class D> class [[nodiscard]] PendingResponse final : public Wait {
public:
    template <class Send> explicit PendingResponse(Send send) {
        auto held = MakeShared<bool>();
        open = held;
        auto keep = [this, held](D& received) { response = MakeShared<D>(received); };
        if constexpr (std::is_invocable_v<Send, Action<D&>>) send(Action<D&>(&owner, keep));
        else
            send(Action<D*>(&owner, [keep](D* received) {
                if (received) keep(*received);
            }));
    }
    Shared<D> await_resume() const { return response; }

private:
    bool Ready() override { return response || open.expired(); }
    Entity owner;  // owns the callback, so a stopped coroutine is not called
    Shared<D> response;
    std::weak_ptr<bool> open;
};

}  // namespace game
