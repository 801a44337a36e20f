// A value that belongs to the logged-in account, such as a cache, a counter or the last result. A restart resets every
// instance automatically.
//
//   static PerSession<int> lastWarTile{-1};
//   if (*lastWarTile >= 0) ...
#pragma once
#include <utility>
#include "runtime/base/static_reset.h"

namespace game {

template <class T> class PerSession {
public:
    PerSession() = default;
    explicit PerSession(T initial) : initial(initial), value(std::move(initial)) {}
    T& operator*() { return value; }
    T* operator->() { return &value; }
    PerSession& operator=(T to) {
        value = std::move(to);
        return *this;
    }

private:
    T initial{}, value{};
    const rt::StaticReset reset{rt::Lifetime::Session, [this] { value = initial; }};
};

}  // namespace game
