/*
 * Measures how long the friend list takes to initialise and lay out, with the setup kept outside
 * the timed loop.
 */
#include <benchmark/benchmark.h>

#include "game/bench_game.h"
#include "game/social/friends/friend_list.h"
#include "runtime/layouts/layout_reader.h"

namespace game {
namespace {

// Sorts, fills and lays out a full list of 50 friends.
void FillFriendList(benchmark::State& state) {
    BenchGame game;
    BenchGame::LogInSamplePlayer();
    // The sample player needs at least four friends, since at() is given indices 0 to 3. Each
    // added friend is a copy, not a second pointer to the same user.
    auto& friends = social::Lists().friendList;
    while (friends.size() < 50) friends.push_back(MakeShared<UserInfo>(*friends.at(friends.size() % 4)));
    auto& list = *Instantiate(*ReadLayout("<ui_friend/>", "friends")).GetInChildren<FriendList>();
    list.GetObject().SetActive(true);
    for (auto _ : state) {
        list.Init({});
        UpdateLayout();
    }
}
BENCHMARK(FillFriendList)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
