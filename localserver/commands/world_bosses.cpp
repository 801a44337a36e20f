// The world bosses: their periods, and the fights against them.
#include "localserver/boss_fights.h"
#include "localserver/served.h"

namespace localserver::world_bosses {
namespace {

Json& BossOf(QuestRun& run) {
    auto* boss = run.t.player["worldBoss"]["worldbossList"].Find("groupId", run.quest["quest_group"]);
    Require(boss, Code::DataNotFound);
    return *boss;
}

// The total damage at the last fight against this quest, which has paid its milestones up to there.
double PaidDamage(const Json& boss, const Json& questId) {
    auto damage = boss["totalDamage"].Int();
    for (auto fights = boss["battleHistory"].Entries().size(); fights > 0; --fights) {
        auto& fight = boss["battleHistory"][std::to_string(fights)];
        if (fight["questId"] == questId) break;
        damage -= fight["damage"].Int();
    }
    return double(damage);
}

void StartFight(QuestRun& run) { StartBossFight(run, BossOf(run)); }

void FinishFight(QuestRun& run) {
    Json boss = BossOf(run);
    auto paid = PaidDamage(boss, run.quest["id"]), rate = DamageRate(run, "WORLDBOSS_QUEST_RATE_");
    RecordBossFight(run, boss, DamageDealt(run));
    PayMilestones(run, "WMReward", rate * paid, rate * boss["totalDamage"].Number());
    run.t.response["DiffWorldBossData"] = BossOf(run) = boss;
}

void RenewBosses(Transaction& t) {
    for (auto& boss : t.player["worldBoss"]["worldbossList"].All())
        RenewBoss(boss, t.State("formerBosses")[boss["groupId"].String()], t.now);
}

const QuestKind kinds[] = {{{QuestType::WorldBossA, QuestType::WorldBossB, QuestType::WorldBossC}, &StartFight, &FinishFight}};
const Hook hooks[] = {{When::NewDay, &AddBosses}, {When::Login, &RenewBosses}};

}  // namespace
}  // namespace localserver::world_bosses
