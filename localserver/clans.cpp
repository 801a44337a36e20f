#include "localserver/clans.h"

#include "localserver/world.h"

namespace localserver::clans {
namespace {

constexpr int dailyClanMission = 11, weeklyClanMission = 12;

// The rivals of a clan, and the members that it only names. These borrow the rest of their profile from a rival.
Json ProfilesOf(const Json& clan, std::int64_t now) {
    Json profiles = Json::List();
    auto& rivals = World()["rivals"].All();
    for (auto& rival : rivals)
        if (rival["clan"] == clan["uid"]) profiles.Add(UserInfoOf(rival, now));
    for (std::size_t number = 1; auto& name : clan["members"].All()) {
        auto profile = UserInfoOf(rivals[rivals.size() - 1 - number % rivals.size()], now);
        profile["userid"] = profile["uiid"] = clan["uid"].String() + "m" + std::to_string(number++);
        profile["username"] = name;
        profile["clanName"] = clan["name"];
        profiles.Add(profile);
    }
    return profiles;
}

// Shares the clan's experience and damage among its members, by level.
Json WithMembers(Json clan, std::int64_t now) {
    const Json profiles = ProfilesOf(clan, now);
    std::int64_t levels = 0;
    for (auto& profile : profiles.All()) levels += profile["lv"].Int();
    for (auto& profile : profiles.All()) {
        auto member = MemberOf(profile, profile["userid"] == clan["leaderUserId"] ? Leader : Member);
        auto share = [&](const char* key) { return clan[key].Int() * profile["lv"].Int() / levels; };
        member["exp"] = share("exp");
        member["weeklyDonate"] = share("exp") / 10;
        member["dailyDonate"] = share("exp") / 500 * 10;
        member["donateTime"] = profile["loginTime"];
        member["bossDmg"] = share("totalDmg");
        clan["memberList"].Add(member);
    }
    clan.Erase("members");
    return clan;
}

// Among the clans of the leaderboard; 0 without a score.
std::int64_t RankOn(const char* board, const Json& clan, std::int64_t score) {
    auto isAhead = [&](const Json& other) { return other["score"].Int() >= score && other["clanId"] != clan["uid"]; };
    return score > 0 ? std::ranges::count_if(Lookup("leaderboard")["clan"][board].All(), isAhead) + 1 : 0;
}

Json NewMissionRecord(int type) {
    Json record{{"recordMap", Json::Map()}, {"rewardList", Json::List()}, {"ptList", Json::List()}};
    for (auto& [id, mission] : Rows("CareerQuest"))
        if (mission["type"].Int() == type) record["recordMap"][id] = 0;
    return record;
}

}  // namespace

bool HasClan(const Transaction& t) { return std::as_const(t.player)["clan"].Has("info"); }

Json& OwnClan(Transaction& t) {
    Require(HasClan(t), Code::NotClanMember);
    return t.player["clan"]["info"];
}

Json& OwnMember(Transaction& t) {
    const Json userId = t.player["userId"];
    auto& members = OwnClan(t)["memberList"];
    if (!members.Find("userid", userId))
        members.Add(MemberOf({{"userid", userId}}, Position(t.player["clan"]["permission"].Int())));
    return *members.Find("userid", userId);
}

Json OtherClans(Transaction& t) {
    const Json former = t.State("formerClans"), ownUid = t.player["clan"]["uid"];
    Json clans = Json::List();
    for (auto& clan : World()["clans"].All())
        if (clan["uid"] != ownUid && !former.Has(clan["uid"].String())) clans.Add(WithMembers(clan, t.now));
    for (auto& [uid, clan] : former.Entries())
        if (clan.IsMap() && uid != ownUid.String()) clans.Add(clan);
    return clans;
}

Json SuggestionOf(const Json& clan) {
    Json suggestion{{"headcount", clan["memberList"].All().size()}};
    for (auto* key : {"uid", "name", "leaderUserId", "viceUserId", "exp", "intro", "post", "symbols", "auditType"})
        suggestion[key] = clan[key];
    if (auto* leader = clan["memberList"].Find("userid", clan["leaderUserId"])) suggestion["leaderData"] = *leader;
    return suggestion;
}

Json MemberOf(Json profile, Position position) {
    profile.Erase("topDeckMap");
    profile["permission"] = position;
    for (auto* key : {"exp", "dailyDonate", "weeklyDonate", "donateTime", "bossDmg", "bossOrder"}) profile[key] = 0;
    return profile;
}

// Donations, claims, resting heroes and the week's missions stay with the player, so changing clans earns nothing twice.
void Enter(Transaction& t, Json clan, Position position) {
    const Json kept = t.State("clanMissions");
    clan["dailyGiftMap"] = NewMissionRecord(dailyClanMission);
    clan["weeklyGiftMap"] = kept["week"].Int() == WeekNumber(t.now) ? kept["record"] : NewMissionRecord(weeklyClanMission);
    clan["auditList"] = Json::List();

    auto& record = t.player["clan"];
    record["uid"] = clan["uid"];
    record["permission"] = position;
    record["exp"] = 0;
    record["dailyClan"]["donateValue"] = 0;
    record["applyList"] = Json::List();
    record["info"] = std::move(clan);
    if (!record.Has("boss")) {
        Json boss = World()["clanBoss"];
        boss["startTime"] = NextWeek(t.now) - week;
        for (auto* key : {"endTime", "closeTime"}) boss[key] = NextWeek(t.now);
        record["boss"] = boss;
    }
    record["boss"]["totalDamage"] = 0;
    record["boss"]["battleHistory"] = Json::Map();
    t.State("clanApplications") = Json::Map();
    UpdateOwnClan(t);
}

void Leave(Transaction& t, bool disbands) {
    Json clan = OwnClan(t);
    const Json userId = t.player["userId"];
    clan["memberList"].RemoveWhere("userid", userId);
    if (clan["viceUserId"] == userId) clan["viceUserId"] = "";
    t.State("clanMissions") = {{"week", WeekNumber(t.now)}, {"record", std::as_const(clan)["weeklyGiftMap"]}};
    t.State("formerClans")[clan["uid"].String()] = disbands ? Json(false) : clan;

    auto& record = t.player["clan"];
    record.Erase("info");
    record["uid"] = "";
    record["permission"] = NoPosition;
    record["exp"] = 0;
}

void UpdateOwnClan(Transaction& t) {
    const Json& player = t.player;
    const Json name = OwnClan(t)["name"];
    auto& me = OwnMember(t);
    for (auto [to, from] :
         {std::pair{"username", "name"}, {"lv", "level"}, {"titles", "badgeList"}, {"symbols", "symbol"}, {"intro", "intro"}})
        me[to] = player["stats"][from];
    me["uiid"] = player["uiid"];
    me["corpsScore"] = player["cards"]["corpsScore"];
    me["dailyDonate"] = player["clan"]["dailyClan"]["donateValue"];
    me["loginTime"] = t.now;

    auto& clan = OwnClan(t);
    clan["headcount"] = clan["memberList"].All().size();
    clan["lvRank"] = RankOn("1", clan, clan["exp"].Int());
    clan["dmgRank"] = RankOn("2", clan, clan["totalDmg"].Int());
    auto& members = clan["memberList"].All();
    for (auto& member : members) {
        auto damage = member["bossDmg"].Int();
        auto forward = std::ranges::count_if(members, [=](const Json& other) { return other["bossDmg"].Int() > damage; });
        member["bossOrder"] = damage > 0 ? forward + 1 : -1;
        member["clanName"] = name;
    }
}

}  // namespace localserver::clans
