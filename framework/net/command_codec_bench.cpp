#include "framework/net/command_codec.h"

#include <benchmark/benchmark.h>

namespace Norvane {
namespace {

// A kilobyte that does not compress well, as ids and numbers do.
std::string Command() {
    std::string json = R"({"mode":910601,"params":{"0":")";
    for (unsigned i = 0, x = 1; i < 980; ++i) json += char('a' + (x = x * 1103515245 + 12345) / 65536 % 26);
    return json + "\"}}";
}
constexpr SessionKey key{1, 2, 3};

void EncodeCommandOf1KB(benchmark::State& state) {
    auto json = Command();
    for (auto _ : state) benchmark::DoNotOptimize(EncodeCommand(json, &key));
}
BENCHMARK(EncodeCommandOf1KB)->Unit(benchmark::kMicrosecond);

void DecodeOutputOf1KB(benchmark::State& state) {
    auto secret = EncodeCommand(Command(), &key);
    for (auto _ : state) benchmark::DoNotOptimize(DecodeOutput(secret, &key));
}
BENCHMARK(DecodeOutputOf1KB)->Unit(benchmark::kMicrosecond);

void DeriveKeyOf1024Bits(benchmark::State& state) {
    std::string number(308, '7');
    for (auto _ : state) benchmark::DoNotOptimize(DeriveKey(number, number, number + "1", 128));
}
BENCHMARK(DeriveKeyOf1024Bits)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Norvane
