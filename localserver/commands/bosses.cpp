// World bosses and the clan boss.
#include "localserver/rules.h"

namespace localserver::bosses {
namespace {

void RenewBoss(Json& boss, std::int64_t now) {
    if (!RestartIfEnded(boss, now, "closeTime", {"startTime", "endTime", "closeTime"})) return;
    boss["totalDamage"] = 0;
    for (auto* map : {"heroMap", "battleHistory"}) boss[map] = Json::Map();
}

void RenewBosses(Transaction& t) {
    for (auto& boss : t.player["worldBoss"]["worldbossList"].All()) RenewBoss(boss, t.now);
    RenewBoss(t.player["clan"]["boss"], t.now);
}

const Hook hooks[] = {{When::NewDay, &RenewBosses}, {When::Login, &RenewBosses}};

}  // namespace
}  // namespace localserver::bosses
