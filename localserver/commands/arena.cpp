// The arena.
#include "localserver/rules.h"
#include "localserver/world.h"

namespace localserver::arena {
namespace {

// Three random rivals among the six who are closest to the player's level.
void DrawOpponents(Transaction& t) {
    auto rivals = World()["rivals"].All();
    std::ranges::stable_sort(rivals, {}, [&](const Json& rival) { return std::abs(rival["level"].Int() - t.Level()); });
    rivals.resize(std::min<std::size_t>(rivals.size(), 6));
    while (rivals.size() > 3) rivals.erase(rivals.begin() + t.Random(std::ssize(rivals)));
    auto& matches = t.player["pvp"]["matchList"] = Json::List();
    for (auto& rival : rivals) matches.Add(MatchOf(rival, t.now));
}

void RefreshStanding(Transaction& t) {
    const Json& player = t.player;
    auto& rank = t.player["pvp"]["rankData"];
    for (auto* key : {"userId", "uiid"}) rank[key] = player[key];
    for (auto* key : {"name", "level", "symbol"}) rank[key] = player["stats"][key];
    rank["corpsScore"] = player["cards"]["corpsScore"];
    if (player["pvp"]["matchList"].All().empty()) DrawOpponents(t);
}

void GetPvp(Transaction& t) {
    for (auto* part : {"rankData", "defenseData", "defensesList"}) t.response[part] = t.player["pvp"][part];
}

void GetMatches(Transaction& t) {
    t.response["matchList"] = t.player["pvp"]["matchList"];
    t.response["rankNumber"] = t.player["pvp"]["rankData"]["rankNumber"];
}

const Rule rules[] = {{Cmd::GetPvp, &GetPvp}, {Cmd::MatchList, &GetMatches}};
const Hook hooks[] = {{When::NewDay, &DrawOpponents}, {When::Login, &RefreshStanding}};

}  // namespace
}  // namespace localserver::arena
