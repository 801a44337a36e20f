/*
 * Measures the network layer against a local server: the cost of one poll with nothing to do, and
 * the round trip of a command with 1000 bytes each way. Both call PollNetwork directly instead of
 * stepping whole frames.
 */
#include <benchmark/benchmark.h>

#include "localserver/local_server.h"
#include "runtime/loop/main_loop.h"
#include "runtime/net/http.h"
#include "runtime/net/network.h"
#include "runtime/net/socket_io.h"

namespace rt {
namespace {

void PollNetworkIdle(benchmark::State& state) {
    localserver::LocalServer server;
    server.ServeChat({});
    SocketIo chat(server.Address() + "socket.io/");
    // With argument 0 the chat stays closed, so the wait below ends at once. With 1, connecting is
    // finished before timing starts.
    if (state.range(0)) chat.Open();
    while (chat.Connected() != bool(state.range(0))) PollNetwork();
    for (auto _ : state) PollNetwork();
    chat.Close();
    ClearAll();
}
BENCHMARK(PollNetworkIdle)->ArgName("chat")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

void CommandOverLoopback(benchmark::State& state) {
    localserver::LocalServer server;
    server.Route("/game", localserver::Reply{.body = std::string(1000, 'b')});
    HttpRequest command{.url = server.Address() + "game", .method = "POST", .form = {{"params", std::string(1000, 'p')}}};
    for (auto _ : state) {
        // Construction is part of the measured time, as it sets up and starts the transfer.
        HttpExchange exchange(command);
        while (!exchange.Done()) PollNetwork();
    }
    ClearAll();
}
BENCHMARK(CommandOverLoopback)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace rt
