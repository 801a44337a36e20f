// The clan boss. Each fight pays the milestones of its own damage; the clan's total unlocks rewards to claim.
#include "localserver/boss_fights.h"
#include "localserver/clans.h"
#include "localserver/world.h"

namespace localserver::clan_boss {
namespace {

void StartFight(QuestRun& run) {
    Require(clans::HasClan(run.t), Code::NotClanMember);
    const Json boss = run.t.player["clan"]["boss"];
    Require(boss["groupId"] == run.quest["quest_group"], Code::DataNotFound);
    StartBossFight(run, boss);
}

void FinishFight(QuestRun& run) {
    auto& t = run.t;
    Json boss = t.player["clan"]["boss"];
    auto damage = std::int64_t(double(DamageDealt(run)) * DamageRate(run, "CLAN_QUEST_RATE_"));
    RecordBossFight(run, boss, damage);
    PayMilestones(run, "ClanReward", 0, double(damage));
    t.response["DiffClanBossData"] = t.player["clan"]["boss"] = boss;
    clans::OwnMember(t)["bossDmg"] += damage;
    t.response["DiffClanDmg"] = clans::OwnClan(t)["totalDmg"] += damage;
    clans::UpdateOwnClan(t);
    t.Count(MissionEvent::FightClanBoss);
}

void ClaimReward(Transaction& t) {
    constexpr int forWholeClan = 1;
    auto totalDamage = clans::OwnClan(t)["totalDmg"].Int();
    auto& reward = RequireRow("ClanReward", t.Param(0));
    Require(reward["type"].Int() == forWholeClan && reward["group_id"] == t.player["clan"]["boss"]["groupId"],
            Code::DataNotFound);
    Require(totalDamage >= reward["count"].Int(), Code::NotCorrect);
    auto& claimed = t.player["clan"]["weeklyReward"];
    Require(!claimed.Contains(reward["id"]), Code::RepeatOperation);
    claimed.Add(reward["id"]);
    t.response["rewardList"] = claimed;
    t.GrantReward(reward["reward_type"], reward["reward_id"], reward["reward_count"]);
    t.ReportGrants();
}

// The claims and the clan's damage are kept with the boss, so that no reward can be claimed twice for the same total.
void RenewClanBoss(Transaction& t) {
    auto& record = t.player["clan"];
    Json boss = record["boss"], clan{{"uid", record["uid"]}, {"claims", record["weeklyReward"]}};
    if (!boss) return;
    if (clans::HasClan(t)) {
        clan["total"] = clans::OwnClan(t)["totalDmg"];
        for (auto& member : clans::OwnClan(t)["memberList"].All()) clan["damage"][member["userid"].String()] = member["bossDmg"];
    }
    boss["clan"] = clan;
    bool isOther = RenewBoss(boss, t.State("formerClanBoss"), t.now);
    const Json kept = std::exchange(boss["clan"], {});
    record["boss"] = boss;
    if (!isOther) return;
    record["weeklyReward"] = kept["claims"].All();
    for (auto& [uid, former] : t.State("formerClans").Entries()) {
        if (!former.IsMap()) continue;  // disbanded
        former["totalDmg"] = 0;
        for (auto& member : former["memberList"].All()) member["bossDmg"] = 0;
    }
    if (!clans::HasClan(t)) return;
    const Json sums = kept["uid"] == record["uid"] ? kept : Json();
    clans::OwnClan(t)["totalDmg"] = sums["total"].Int();
    for (auto& member : clans::OwnClan(t)["memberList"].All())
        member["bossDmg"] = sums["damage"][member["userid"].String()].Int();
    clans::UpdateOwnClan(t);
}

// The other members fight on every day but the first. By the last day they have dealt what the world's record of their clan says.
void FightForOthers(Transaction& t) {
    constexpr int weeklyDamagePerLevel = 3500, fightingDays = 6;  // for a clan without a record
    if (!clans::HasClan(t)) return;
    const Json userId = t.player["userId"];
    auto& clan = clans::OwnClan(t);
    auto& members = clan["memberList"].All();
    std::int64_t levels = 0;
    for (auto& member : members)
        if (member["userid"] != userId) levels += member["lv"].Int();
    if (levels == 0) return;  // the player is alone
    auto* known = World()["clans"].Find("uid", clan["uid"]);
    auto total = known ? (*known)["totalDmg"].Int() : 0;
    if (total == 0) total = levels * weeklyDamagePerLevel;

    auto days = DayNumber(t.now) - DayNumber(t.player["clan"]["boss"]["startTime"].Int());
    for (auto& member : members) {
        if (member["userid"] == userId) continue;
        auto missing = total * member["lv"].Int() / levels * days / fightingDays - member["bossDmg"].Int();
        if (missing <= 0) continue;
        member["bossDmg"] += missing;
        clan["totalDmg"] += missing;
    }
    clans::UpdateOwnClan(t);
}

void StartDay(Transaction& t) {
    RenewClanBoss(t);
    FightForOthers(t);
}

const Rule rules[] = {{Cmd::ReceiveClanReward, &ClaimReward}};
const QuestKind kinds[] = {{{QuestType::ClanBoss}, &StartFight, &FinishFight}};
const Hook hooks[] = {{When::NewDay, &StartDay}, {When::Login, &RenewClanBoss}};

}  // namespace
}  // namespace localserver::clan_boss
