/*
 * Measures encoding a command, decoding a response and deriving a session key. The inputs are
 * computed without outside randomness, so each run works on the same data.
 */
#include "framework/net/command_codec.h"

#include <benchmark/benchmark.h>

#include "framework/net/request.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace Norvane {
namespace {

using rt::ToJson;

struct Command : IRequest {
    int Mode() const override { return 910601; }
    const CommandParams& Params() const override { return params; }
    CommandParams params;
};

// One kilobyte of poorly compressible text, like ids and numbers.
Request CommandOf1KB() {
    std::string text;
    // The unsigned product wraps at 2^32, which is well defined. Dividing by 65536 uses the upper
    // bits: the first x is 1103527590, giving 16838, and 16838 % 26 = 16 is the letter q.
    for (unsigned i = 0, x = 1; i < 980; ++i) text += char('a' + (x = x * 1103515245 + 12345) / 65536 % 26);
    Command command;
    command.params["0"] = {ToJson(text)};
    return Request(command);
}
constexpr SessionKey key{1, 2, 3};

void WriteAndEncode1KB(benchmark::State& state) {
    auto command = CommandOf1KB();
    for (auto _ : state) benchmark::DoNotOptimize(EncodeCommand(command.ToString(), &key));
}
BENCHMARK(WriteAndEncode1KB)->Unit(benchmark::kMicrosecond);

void DecodeOutput1KB(benchmark::State& state) {
    // Encoded once outside the loop, so only decoding is timed.
    auto secret = EncodeCommand(CommandOf1KB().ToString(), &key);
    for (auto _ : state) benchmark::DoNotOptimize(DecodeOutput(secret, &key));
}
BENCHMARK(DecodeOutput1KB)->Unit(benchmark::kMicrosecond);

void ProcKeyOf1024Bits(benchmark::State& state) {
    // 308 digits make a 1023-bit base and exponent; the appended 1 gives a larger, odd modulus.
    std::string number(308, '7');
    for (auto _ : state) benchmark::DoNotOptimize(ProcKey(number, number, number + "1", 128));
}
BENCHMARK(ProcKeyOf1024Bits)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Norvane
