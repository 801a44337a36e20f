// The world bosses: their periods, and the fights against them.
#include "localserver/boss_fights.h"

namespace localserver::world_bosses {
namespace {

Json& BossOf(QuestRun& run) {
    auto* boss = run.t.player["worldBoss"]["worldbossList"].Find("groupId", run.quest["quest_group"]);
    Require(boss, Code::DataNotFound);
    return *boss;
}

void StartFight(QuestRun& run) { StartBossFight(run, BossOf(run)); }

void FinishFight(QuestRun& run) {
    Json boss = BossOf(run);
    auto before = boss["totalDamage"].Number(), rate = DamageRate(run, "WORLDBOSS_QUEST_RATE_");
    RecordBossFight(run, boss, DamageDealt(run));
    PayMilestones(run, "WMReward", rate * before, rate * boss["totalDamage"].Number());
    run.t.response["DiffWorldBossData"] = BossOf(run) = boss;
}

void RenewBosses(Transaction& t) {
    for (auto& boss : t.player["worldBoss"]["worldbossList"].All())
        RenewBoss(boss, t.State("formerBosses")[boss["groupId"].String()], t.now);
}

const QuestKind kinds[] = {{{QuestType::WorldBossA, QuestType::WorldBossB, QuestType::WorldBossC}, &StartFight, &FinishFight}};
const Hook hooks[] = {{When::NewDay, &RenewBosses}, {When::Login, &RenewBosses}};

}  // namespace
}  // namespace localserver::world_bosses
