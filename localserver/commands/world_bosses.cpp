// Fights against the world bosses: the damage adds up, and each milestone that it passes pays its reward.
#include "localserver/calendar.h"
#include "localserver/quests.h"

namespace localserver::world_bosses {
namespace {

Json& BossOf(QuestRun& run) {
    auto* boss = run.t.player["worldBoss"]["worldbossList"].Find("groupId", run.quest["quest_group"]);
    Require(boss, Code::DataNotFound);
    return *boss;
}

void StartFight(QuestRun& run) {
    const auto& boss = BossOf(run);
    Require(run.t.now >= boss["startTime"].Int() && run.t.now < boss["endTime"].Int(), Code::WorldbossTimeError);
    StartStandardQuest(run);
}

void FinishFight(QuestRun& run) {
    constexpr int milestone = 2, heroRest = hour;
    auto& t = run.t;
    std::int64_t damage = 0;
    for (auto& unit : run.request["UnitDmgList"].All()) damage += std::max<std::int64_t>(0, unit["Total"].Int());
    const Json fighters = t.State("startedQuest")["CardList"];
    auto& boss = BossOf(run);
    for (auto& uid : fighters.All()) boss["heroMap"][uid.String()] = t.now + heroRest;
    auto before = boss["totalDamage"].Int();
    boss["totalDamage"] = before + damage;
    auto battle = std::to_string(boss["battleHistory"].Entries().size() + 1);
    boss["battleHistory"][battle] = {{"questId", run.quest["id"]}, {"damage", damage}};
    t.response["DiffWorldBossData"] = boss;
    t.response["DiffDamage"] = damage;
    t.response["KillGroupCount"] = run.request["KillGroupCount"].Int();
    t.response["QuestStar"] = EarnedStars(run);

    for (auto& [id, row] : Rows("WMReward")) {
        if (row["type"].Int() != milestone || row["quest_id"] != run.quest["id"]) continue;
        if (row["count"].Int() <= before || row["count"].Int() > before + damage) continue;
        t.GrantReward(row["reward_type"], row["reward_id"], row["reward_count"]);
        t.response["DiffRewardIdList"].Add(row["id"]);
    }
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
}

const QuestKind kinds[] = {{{QuestType::WorldBossA, QuestType::WorldBossB, QuestType::WorldBossC}, &StartFight, &FinishFight}};

}  // namespace
}  // namespace localserver::world_bosses
