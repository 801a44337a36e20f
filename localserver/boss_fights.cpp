#include "localserver/boss_fights.h"

namespace localserver {

bool RenewBoss(Json& boss, std::int64_t now) {
    if (!RestartIfEnded(boss, now, "closeTime", {"startTime", "endTime", "closeTime"})) return false;
    boss["totalDamage"] = 0;
    for (auto* map : {"heroMap", "battleHistory"}) boss[map] = Json::Map();
    return true;
}

void StartBossFight(QuestRun& run, const Json& boss) {
    Require(run.t.now >= boss["startTime"].Int() && run.t.now < boss["endTime"].Int(), Code::WorldbossTimeError);
    StartStandardQuest(run);
}

std::int64_t DamageDealt(const QuestRun& run) {
    std::int64_t damage = 0;
    for (auto& unit : run.request["UnitDmgList"].All()) damage += std::max<std::int64_t>(0, unit["total"].Int());
    return damage;
}

std::int64_t FinishBossFight(QuestRun& run, Json& boss, const std::string& rewardTable) {
    constexpr int milestone = 2, heroRest = hour;
    auto& t = run.t;
    auto damage = DamageDealt(run);
    for (auto& uid : std::as_const(t.State("startedQuest"))["CardList"].All()) boss["heroMap"][uid.String()] = t.now + heroRest;
    auto before = boss["totalDamage"].Int();
    boss["totalDamage"] = before + damage;
    auto battle = std::to_string(boss["battleHistory"].Entries().size() + 1);
    boss["battleHistory"][battle] = {{"questId", run.quest["id"]}, {"damage", damage}};
    t.response["DiffDamage"] = damage;
    t.response["KillGroupCount"] = run.request["KillGroupCount"].Int();
    t.response["QuestStar"] = EarnedStars(run);

    for (auto& [id, row] : Rows(rewardTable)) {
        if (row["type"].Int() != milestone || row["quest_id"] != run.quest["id"]) continue;
        if (row["count"].Int() <= before || row["count"].Int() > before + damage) continue;
        t.GrantReward(row["reward_type"], row["reward_id"], row["reward_count"]);
        t.response["DiffRewardIdList"].Add(row["id"]);
    }
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
    return damage;
}

}  // namespace localserver
