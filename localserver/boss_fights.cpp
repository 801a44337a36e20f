#include "localserver/boss_fights.h"

namespace localserver {
namespace {

constexpr std::int64_t heroRest = hour;

Json NextPeriod(Json boss, std::int64_t now) {
    auto shift = DayStart(now) - boss["startTime"].Int();
    for (auto* key : {"startTime", "closeTime"}) boss[key] += shift;
    boss["endTime"] = boss["closeTime"];
    boss["totalDamage"] = 0;
    for (auto* map : {"heroMap", "battleHistory"}) boss[map] = Json::Map();
    for (auto* key : {"clan", "isRewarded"}) boss.Erase(key);
    return boss;
}

}  // namespace

bool RenewBoss(Json& boss, Json& former, std::int64_t now) {
    if (!boss.Has("closeTime")) return false;
    auto period = UpdatePeriod(boss, former, now);
    if (period == Period::Ended) {
        former = Json::List{boss};
        boss = NextPeriod(boss, now);
    }
    for (auto& [uid, end] : boss["heroMap"].Entries()) LimitTime(end, now + heroRest);
    return period != Period::Current;
}

void StartBossFight(QuestRun& run, const Json& boss) {
    Require(run.t.now >= boss["startTime"].Int() && run.t.now < boss["closeTime"].Int(), Code::WorldbossTimeError);
    StartStandardQuest(run);
}

std::int64_t DamageDealt(const QuestRun& run) {
    std::int64_t damage = 0;
    for (auto& unit : run.request["UnitDmgList"].All()) damage += std::max<std::int64_t>(0, unit["total"].Int());
    return damage;
}

double DamageRate(const QuestRun& run, std::string_view parameterPrefix) {
    std::int64_t position = 0;
    for (auto& [id, quest] : Rows("Quest")) {
        position += quest["quest_group"].Int() == run.quest["quest_group"].Int();
        if (id == run.Id()) break;
    }
    return Parameter(Numbered(parameterPrefix, position));
}

void RecordBossFight(QuestRun& run, Json& boss, std::int64_t damage) {
    auto& t = run.t;
    for (auto& uid : std::as_const(t.State("startedQuest"))["CardList"].All()) boss["heroMap"][uid.String()] = t.now + heroRest;
    boss["totalDamage"] += damage;
    auto battle = std::to_string(boss["battleHistory"].Entries().size() + 1);
    boss["battleHistory"][battle] = {{"questId", run.quest["id"]}, {"damage", damage}};
    t.response["DiffDamage"] = damage;
    t.response["KillGroupCount"] = run.request["KillGroupCount"].Int();
    t.response["QuestStar"] = EarnedStars(run);
}

void PayMilestones(QuestRun& run, const std::string& rewardTable, double from, double to) {
    constexpr int milestone = 2;
    auto& t = run.t;
    for (auto& [id, row] : Rows(rewardTable)) {
        if (row["type"].Int() != milestone || row["quest_id"] != run.quest["id"]) continue;
        if (row["count"].Number() <= from || row["count"].Number() > to) continue;
        t.GrantReward(row["reward_type"], row["reward_id"], row["reward_count"]);
        t.response["DiffRewardIdList"].Add(row["id"]);
    }
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
}

}  // namespace localserver
