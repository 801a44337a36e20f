// A value that belongs to the logged-in account, such as a cache, a counter or the last result. A restart resets every
// instance automatically.
//
//   static PerSession<int> lastWarTile{-1};
//   if (*lastWarTile >= 0) ...
#pragma once
#include <utility>

namespace game {

class SessionValue {
public:
    SessionValue(const SessionValue&) = delete;
    static void ResetAll();

protected:
    SessionValue() : next(std::exchange(first, this)) {}
    virtual void Reset() = 0;

private:
    SessionValue* next;  // all instances are static, so none is ever unlinked
    static inline constinit SessionValue* first = nullptr;
};

template <class T> class PerSession final : SessionValue {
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
    void Reset() override { value = initial; }
    T initial{}, value{};
};

}  // namespace game
