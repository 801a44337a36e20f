// The player's place within a world war camp: tracked tiles, and applications to move to another guild.
#include "localserver/rules.h"

namespace localserver::war_camps {
namespace {

constexpr int mostTrackedTiles = 5, guildsPerCamp = 5;

void RequireCamp(Transaction& t) { Require(std::as_const(t.player)["worldwar"]["campId"].Int() != 0, Code::NotCorrect); }

void TrackTile(Transaction& t) {
    RequireCamp(t);
    auto tile = t.Param(0).String();
    bool isTracked = t.Param(1).IsTrue();
    auto& tracked = t.State("trackedTiles");
    tracked[tile] = true;
    if (!isTracked) tracked.Erase(tile);
    Require(tracked.Entries().size() <= mostTrackedTiles, Code::WorldwarUsertagLimit);
    t.response["DiffTileData"][tile] = {{"top", isTracked}};
}

// A new application replaces the pending one.
void ChangeGuild(Transaction& t) {
    RequireCamp(t);
    auto type = t.Param(0).String();
    auto guild = t.Param(1).Int();
    if (type == "cancel") Require(t.State("appliedGuild").Int() != 0, Code::DataNotFound);
    else Require(type == "apply" && guild >= 1 && guild <= guildsPerCamp, Code::ParameterError);
    t.response["apply"] = t.State("appliedGuild") = type == "cancel" ? 0 : guild;
}

const Rule rules[] = {{Cmd::TileTrack, &TrackTile}, {Cmd::ChangeGuild, &ChangeGuild}};
const Hook hooks[] = {{When::NewWeek, [](Transaction& t) { t.State("appliedGuild") = 0; }}};

}  // namespace
}  // namespace localserver::war_camps
