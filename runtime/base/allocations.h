// Counts heap allocations. Only the benchmark binary updates the counter.
#pragma once
#include <cstddef>

namespace rt {
extern std::size_t allocations;
}
