// Clans.
#include "localserver/rules.h"

namespace localserver::clans {
namespace {

void GetClan(Transaction& t) {
    Require(t.player["clan"].Has("info"), Code::NotClanMember);
    t.response["clanInfo"] = t.player["clan"]["info"];
    t.response["clanBoss"] = t.player["clan"]["boss"];
}

void ResetDonations(Transaction& t) {
    t.player["clan"]["dailyClan"] = {{"donateCount", 0}, {"donateValue", 0}, {"donateTime", 0}};
}

void ResetWeeklyRewards(Transaction& t) { t.player["clan"]["weeklyReward"] = Json::List(); }

const Rule rules[] = {{Cmd::GetClan, &GetClan}};
const Hook hooks[] = {{When::NewDay, &ResetDonations}, {When::NewWeek, &ResetWeeklyRewards}};

}  // namespace
}  // namespace localserver::clans
