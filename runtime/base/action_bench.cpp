#include "runtime/base/action.h"

#include "runtime/base/allocations.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

struct Listener : Entity {
    void Hear(int by) { heard += by; }
    int heard = 0;
};

void RaiseEventWithTenHandlers(benchmark::State& state) {
    std::vector<Listener> listeners(10);
    Event<int> event;
    for (auto& listener : listeners) event += {&listener, &Listener::Hear};
    std::size_t before = allocations;
    for (auto _ : state) event(1);
    state.counters["allocations"] = double(allocations - before);
    benchmark::DoNotOptimize(listeners.front().heard);
}
BENCHMARK(RaiseEventWithTenHandlers);

}  // namespace
}  // namespace rt
