// For benchmarks: how often memory has been asked for. Only their program counts.
#pragma once
#include <cstddef>

namespace rt {
extern std::size_t allocations;
}
