// The one way to reset static state. Game code normally uses it through PerSession<T>; use it directly for a plain static:
//
//   const StaticReset resetCache(Lifetime::Run, [] { cache.clear(); });
#pragma once
#include <functional>
#include <utility>

namespace rt {

enum class Lifetime {
    Session,  // reset when the game restarts, and by ClearAll
    Run       // survives a restart; reset only by ClearAll, between tests and at exit
};

// Instances must have static storage duration: they are never unregistered.
class StaticReset {
public:
    StaticReset(Lifetime lifetime, std::function<void()> reset)
        : lifetime(lifetime), reset(std::move(reset)), next(std::exchange(first, this)) {}
    StaticReset(const StaticReset&) = delete;

    // The end of the run also ends the session.
    static void End(Lifetime ended) {
        for (auto* entry = first; entry; entry = entry->next)
            if (entry->lifetime <= ended) entry->reset();
    }

private:
    const Lifetime lifetime;
    const std::function<void()> reset;
    const StaticReset* const next;
    static inline constinit const StaticReset* first = nullptr;
};

}  // namespace rt
