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

// Each period is rewarded once, even if the clock returns to it.
void RewardRank(Transaction& t, Json& boss) {
    auto damage = boss["totalDamage"].Int();
    if (damage <= 0 || std::exchange(boss["isRewarded"], true).IsTrue()) return;
    auto isAhead = [=](const Json& rival) { return rival["score"].Int() >= damage; };
    auto rank = std::ranges::count_if(Lookup("leaderboard")["worldboss"][boss["groupId"].String()].All(), isAhead) + 1;
    for (auto& [id, row] : Rows("LeaderboardReward"))
        if (row["type_id"] == boss["groupId"] && rank >= row["rank_min"].Int() && rank <= row["rank_max"].Int())
            t.SendMail(Message("boss_rank_mail"), Message("boss_rank_mail_text"),
                       {{row["reward_id"].String(), row["reward_count"]}});
}

// A save of an earlier version may lack a boss.
void AddBosses(Transaction& t) {
    auto& bosses = t.player["worldBoss"]["worldbossList"];
    const Json newcomer = PlayerTemplate("newcomer", t.now);
    for (auto& boss : newcomer["worldBoss"]["worldbossList"].All())
        if (!bosses.Find("groupId", boss["groupId"])) bosses.Add(boss);
}

void RenewBosses(Transaction& t) {
    for (auto& boss : t.player["worldBoss"]["worldbossList"].All()) {
        auto& former = t.State("formerBosses")[boss["groupId"].String()];
        RenewBoss(boss, former, t.now);
        for (auto& one : former.All())
            if (one["closeTime"].Int() <= t.now) RewardRank(t, one);
    }
}

const QuestKind kinds[] = {{{QuestType::WorldBossA, QuestType::WorldBossB, QuestType::WorldBossC}, &StartFight, &FinishFight}};
const Hook hooks[] = {{When::NewDay, &AddBosses}, {When::Login, &RenewBosses}};

}  // namespace
}  // namespace localserver::world_bosses
