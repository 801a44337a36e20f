// Commands that refresh data without being asked for by the player:
//
//   InBackground([&] { ServerAPI::RequestUpdateMail(refresh, onRefreshed); });
//   auto detail = co_await InBackground([&] { return ServerAPI::RequestGetWarDetail.SendAsync({}); });
//
// A failure is only logged, and nothing blocks input meanwhile. This also applies to commands that the callback sends.
#pragma once
#include <utility>

namespace Norvane {

class BackgroundRequests {
public:
    static bool AreSent() { return areSent; }  // during a call of InBackground, and while such a response is handled

private:
    static inline bool areSent = false;
    template <class F> friend auto InBackground(F send);
};

template <class F> auto InBackground(F send) {
    struct Scope {
        const bool before = std::exchange(BackgroundRequests::areSent, true);
        ~Scope() { BackgroundRequests::areSent = before; }
    } scope;
    return send();
}

}  // namespace Norvane
