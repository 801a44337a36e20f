// The treasure island.
#include "localserver/rules.h"

namespace localserver::island {
namespace {

void RenewIsland(Transaction& t) {
    auto& island = t.player["island"];
    if (island["deadlineTime"].Int() > t.now) return;
    island["deadlineTime"] = NextWeek(t.now);
    island["map"] = Json::Map();
    for (int node = 1; node <= 7; ++node) island["map"]["1"][Numbered("node_", node)] = 0;
}

const Hook hooks[] = {{When::NewDay, &RenewIsland}, {When::Login, &RenewIsland}};

}  // namespace
}  // namespace localserver::island
