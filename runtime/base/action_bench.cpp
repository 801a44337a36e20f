#include "runtime/base/action.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <new>

static std::size_t allocations = 0;
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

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
