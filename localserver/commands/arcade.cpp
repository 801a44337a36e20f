// The archery field and the chicken burn game. Each of their classes can be started once a day.
#include "localserver/quests.h"

namespace localserver::arcade {
namespace {

constexpr int eggColors = 3, burntChickPenalty = 5, coinsPerPlay = 100, coinsPerPoint = 5;

Json& StartClass(QuestRun& run, Json& classes) {
    RequireOpen(run);
    auto& record = RequireClass(classes, run.request["BetNumber"]);
    Require(!record["bet"].IsTrue(), Code::QuestCountLimit);
    record["bet"] = 1;
    return record;
}

// Only the class that was started last can be finished, and only once.
Json& FinishClass(QuestRun& run, Json& classes) {
    const Json& started = run.t.State("startedQuest");
    Require(started["QuestId"] == run.quest["id"] && started["BetNumber"] == run.request["BetNumber"], Code::NotCorrect);
    auto& record = RequireClass(classes, run.request["BetNumber"]);
    record["bet"] = 1;  // a new day may have begun during the play
    run.won = false;    // missions must not count it as a battle won
    return record;
}

Json& BowGames(Transaction& t) { return t.player["bow"]["bowList"]; }
Json& BurnClasses(Transaction& t) { return t.player["chickenBurn"]["chickenBurnList"]; }

void StartArchery(QuestRun& run) { run.t.response["DiffBowData"] = StartClass(run, BowGames(run.t)); }

// Every target pays diamonds, and so does every second left in a cleared stage.
void FinishArchery(QuestRun& run) {
    auto& game = FinishClass(run, BowGames(run.t));
    std::int64_t diamonds = 0;
    for (auto& [id, stage] : game["stagesDic"].Entries()) {
        auto& reported = run.request["BowResult"][id];
        for (auto [key, limit] : {std::pair{"targetHit", "target"}, {"bowUse", "bow"}, {"timeSpend", "time"}}) {
            auto value = std::clamp<std::int64_t>(reported[key].Int(), 0, stage[limit].Int());
            stage[key] = value;
        }
        bool cleared = reported["stats"].IsTrue() && stage["targetHit"].Int() == stage["target"].Int();
        auto secondsLeft = cleared ? stage["time"].Int() - stage["timeSpend"].Int() : 0;
        auto reward = IntParameter("BOW_GAME_REWARD") * (stage["targetHit"].Int() + secondsLeft);
        stage["stats"] = int(cleared);
        stage["reward"] = reward;
        diamonds += reward;
    }
    run.t.response["DiffBowData"] = game;
    run.t.Grant(items::diamond, diamonds);
}

void StartBurn(QuestRun& run) { run.t.response["DiffBurnData"] = StartClass(run, BurnClasses(run.t)); }

// Grants the chests that the points pass. After the last one the points start again at 0.
std::int64_t AddBurnPoints(Transaction& t, std::int64_t score) {
    auto before = t.player["chickenBurn"]["chickenBurnScore"].Int(), after = before + score;
    std::int64_t top = 0;
    for (auto& [id, chest] : Rows("ChickenBurnReward")) {
        top = chest["point"].Int();
        if (before < top && top <= after) t.GrantDrop(chest["drop_id"]);
    }
    if (after >= top) after = 0;
    t.player["chickenBurn"]["chickenBurnScore"] = after;
    return after;
}

// A play that misses the goal has used all of its time, so it scores 0.
void FinishBurn(QuestRun& run) {
    auto& t = run.t;
    auto spent = run.request["SpendTime"].Int(), burnt = run.request["BurnFeather"].Int();
    Require(spent >= 0 && burnt >= 0, Code::ParameterError);
    auto secondsLeft = IntParameter("CHICKEN_BURN_TIME_LIMIT") - spent;
    auto score = std::max<std::int64_t>(0, secondsLeft * IntParameter("CHICKEN_BURN_RATE") - burnt * burntChickPenalty);
    auto& record = FinishClass(run, BurnClasses(t));
    record["score"] = score;
    t.response["DiffBurnData"] = record;
    t.Grant(items::money, coinsPerPlay + score * coinsPerPoint);
    t.response["DiffBurnScore"] = AddBurnPoints(t, score);
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
}

void RenewGames(Transaction& t) {
    Json groups = Json::Map();
    for (auto& [id, row] : Rows("BowGame"))
        groups[row["group_id"].String()][id] = {
            {"target", row["target_amount"]}, {"bow", row["bow_amount"]}, {"time", row["time"]}, {"timeSpend", row["time"]}};
    BowGames(t) = Json::List();
    for (auto& [group, stages] : groups.Entries()) BowGames(t).Add({{"bet", 0}, {"stagesDic", stages}});

    BurnClasses(t) = Json::List();
    for (int color = 0; color < eggColors; ++color) BurnClasses(t).Add({{"bet", 0}, {"type", color}, {"score", 0}});
}

const QuestKind kinds[] = {{{QuestType::Bow}, &StartArchery, &FinishArchery},
                           {{QuestType::ChickenBurn}, &StartBurn, &FinishBurn}};
const Hook hooks[] = {{When::NewDay, &RenewGames}};

}  // namespace
}  // namespace localserver::arcade
