#include "runtime/base/type.h"
#include "runtime/frame/frame.h"
#include "runtime/object/object.h"
#include "runtime/standin/sketch.h"

#include <benchmark/benchmark.h>

namespace samples {
namespace {

using namespace rt;

// Goal: 7 ms, since it happens while a screen opens.
void SketchClan(benchmark::State& state) {
    auto& type = *FindClass("SampleClan");
    for (auto _ : state) benchmark::DoNotOptimize(SketchScreen(type, {1920, 1080}));
    ClearAll();
}
BENCHMARK(SketchClan)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace samples
