// Waits for the answer to a request, whatever becomes of it.
//
//   auto version = co_await Asked<DVersionInfo>(&ServerAPI::RequestStoreVersion);
//   auto login = co_await Asked<const AuthUserInfo>([&](auto callback) { ServerAPI::RequestLogin(who, callback); });
//
// Gives none if the request has ended without a word for its caller: then nobody holds the callback any more.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/frame/routine.h"

namespace game {

template <class D> class [[nodiscard]] Asked final : public Wait {
public:
    template <class Send> explicit Asked(Send send) {
        auto held = MakeShared<bool>();
        open = held;
        auto keep = [this, held](D& reply) { answer = MakeShared<D>(reply); };
        if constexpr (std::is_invocable_v<Send, Action<D&>>) send(Action<D&>(&owner, keep));
        else
            send(Action<D*>(&owner, [keep](D* reply) {
                if (reply) keep(*reply);
            }));
    }
    Shared<D> await_resume() const { return answer; }

private:
    bool Ready() override { return answer || open.expired(); }
    Entity owner;  // of the callback: a routine that was stopped hears nothing
    Shared<D> answer;
    std::weak_ptr<bool> open;
};

}  // namespace game
