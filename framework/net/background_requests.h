// Commands that refresh data without being asked for by the player:
//
//   InBackground([&] { ServerAPI::RequestUpdateMail(refresh, onRefreshed); });
//   auto detail = co_await InBackground([&] { return ServerAPI::RequestGetWarDetail.SendAsync({}); });
//
// The callback always runs. After a failure, which the player doesn't notice, a command's response is empty and a lookup's is
// null. Nothing blocks input meanwhile. This also applies to requests that the callback sends.
#pragma once
#include <utility>
#include "runtime/base/log.h"

namespace Norvane {

class BackgroundRequests {
public:
    static bool AreSent() { return areSent; }  // during a call of InBackground, and while such a response is handled
    static rt::LogLevel FailureLevel() { return areSent ? rt::LogLevel::Warning : rt::LogLevel::Error; }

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
