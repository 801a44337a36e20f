// Chicken racing: one race a day in each class. The runners' scripts are drawn when the bet is paid, and the ranking follows
// from them.
#include "localserver/quests.h"
#include "runtime/base/decimal.h"

#include <algorithm>
#include <cmath>

namespace localserver::racing {
namespace {

constexpr double goal = 28;
constexpr std::size_t lanes = 4;

struct Clip {
    double distance, seconds;
};

std::vector<Clip> ClipsOf(const std::string& letter) {
    constexpr Clip dash{1, 0.333}, pause{0, 1}, slip{-2, 0.667};
    if (letter == "e") return {dash, pause, slip};
    if (letter == "f") return {slip, pause, dash};
    return {{letter == "a" ? 3. : letter == "b" ? 4. : letter == "c" ? 6. : 0., 2}};
}

// Infinite if the script stops short of the goal.
double FinishTime(const Json& script) {
    double position = 0, time = 0;
    for (auto& letter : script.All())
        for (auto [distance, seconds] : ClipsOf(letter.String())) {
            if (position + distance >= goal) return time + seconds * (goal - position) / distance;
            position += distance;
            time += seconds;
        }
    return INFINITY;
}

Json DrawScript(Transaction& t) {
    constexpr std::string_view letters = "aaaabbbbccccdef";
    Json script = Json::List();
    while (std::isinf(FinishTime(script))) script.Add(std::string(1, letters[std::size_t(t.Random(std::ssize(letters)))]));
    return script;
}

// Runners that stay near the average pace all fit in the camera's view.
bool KeepsPace(const Json& script) {
    constexpr double pace = 1.55, tolerance = 4;
    double lead = 0;
    for (auto& letter : script.All()) {
        for (auto [distance, seconds] : ClipsOf(letter.String())) lead += distance - pace * seconds;
        if (std::abs(lead) > tolerance) return false;
    }
    return true;
}

// Fastest first. The times are far enough apart for the order at the goal to be visible.
std::vector<Json> DrawCloseRace(Transaction& t, std::size_t runners) {
    constexpr double minimumGap = 0.3;
    std::vector<Json> scripts;
    while (scripts.size() < runners) {
        auto script = DrawScript(t);
        double time = FinishTime(script);
        bool isClear =
            std::ranges::all_of(scripts, [&](auto& other) { return std::abs(FinishTime(other) - time) >= minimumGap; });
        if (isClear && KeepsPace(script)) scripts.push_back(script);
    }
    std::ranges::sort(scripts, {}, FinishTime);
    return scripts;
}

std::vector<Json*> RunnersOf(Json& race) {
    const Json excluded = race["exclude"];
    std::vector<Json*> runners;
    for (auto& chicken : race["chickens"].All())
        if (!excluded.Contains(chicken["id"])) runners.push_back(&chicken);
    return runners;
}

// The lower a chicken's odds, the better its chance of a fast script.
void AssignScripts(Transaction& t, Json& race) {
    auto runners = RunnersOf(race);
    for (auto& script : DrawCloseRace(t, runners.size())) {
        Json chances = Json::List();
        for (std::size_t i = 0; i < runners.size(); ++i)
            chances.Add({{"index", i}, {"weight", std::lround(1000 / (*runners[i])["odds"].Number())}});
        auto picked = runners.begin() + t.PickWeighted(chances, "weight")["index"].Int();
        (**picked)["action"] = script;
        runners.erase(picked);
    }
}

bool IsPaid(const Json& race) { return race["bet"].Int() > 0; }
bool IsFinished(const Json& race) { return !race["rankDic"].Entries().empty(); }

Json& RaceOf(Transaction& t, const Json& raceClass) {
    return RequireClass(t.player["chickenRacing"]["chickenRacingList"], raceClass);
}

void PayBet(Transaction& t, Json& race, const Json& chickenId, std::int64_t amount) {
    auto unit = RequireRow("Charge", "CHICKEN_RACING")["value"].Int();
    bool isValidAmount = amount > 0 && amount % unit == 0 && amount / unit <= IntParameter("CHICKEN_RACING_CHARGE_LIMIT");
    Require(isValidAmount && race["chickens"].Find("id", chickenId) && !race["exclude"].Contains(chickenId),
            Code::ParameterError);
    t.Pay(items::diamond, amount);
    race["bet"] = chickenId;
    race["amount"] = amount;
    AssignScripts(t, race);
}

// A race that was paid for but left early starts again as it was.
void StartRace(QuestRun& run) {
    RequireOpen(run);
    auto& race = RaceOf(run.t, run.request["BetNumber"]);
    Require(!IsFinished(race), Code::RepeatOperation);
    if (!IsPaid(race)) PayBet(run.t, race, run.request["BetUid"], run.request["BetAmount"].Int());
    run.t.response["DiffChickenRacingData"] = race;
}

std::int64_t Payout(const Json& race) {
    auto rank = race["rankDic"][race["bet"].String()].Int();
    rt::Decimal payout = race["amount"].Int();
    if (rank <= 2) payout = payout * rt::Decimal(float((*race["chickens"].Find("id", race["bet"]))["odds"].Number()));
    if (rank >= 2) payout = payout * rt::Decimal(float(Parameter(Numbered("CHICKEN_RACING_RATE_", rank))));
    return payout.Floor();
}

void FinishRace(QuestRun& run) {
    auto& race = RaceOf(run.t, run.request["BetNumber"]);
    Require(IsPaid(race), Code::NotCorrect);
    Require(!IsFinished(race), Code::RepeatOperation);
    auto runners = RunnersOf(race);
    std::ranges::stable_sort(runners, {}, [](const Json* chicken) { return FinishTime((*chicken)["action"]); });
    Json ranks = Json::Map();
    for (int rank = 1; const Json* chicken : runners) ranks[(*chicken)["id"].String()] = rank++;
    race["rankDic"] = ranks;
    auto reward = Payout(race);
    race["reward"] = reward;
    run.t.response["DiffChickenRacingData"] = race;
    run.t.Grant(items::diamond, reward);
    run.won = false;  // the client reports every race as won, but it does not count as a battle for missions
}

void ExcludeChicken(Transaction& t) {
    auto& race = RaceOf(t, t.Param(0));
    Require(!IsPaid(race) && race["exclude"].All().empty(), Code::RepeatOperation);
    t.Pay(IntParameter("CHICKEN_RACING_ITEM_ID"), 1);
    auto runners = RunnersOf(race);
    const Json excluded = (*runners.at(std::size_t(t.Random(std::ssize(runners)))))["id"];
    race["exclude"].Add(excluded);
    t.response["ChickenRacingData"] = race;
    t.response["DiffItemData"] = t.ChangedItems();
}

Json DrawLineUp(Transaction& t) {
    std::vector<const Json*> rows;
    for (auto& [id, row] : Rows("RacingChicken")) rows.push_back(&row);
    while (rows.size() > lanes) rows.erase(rows.begin() + t.Random(std::ssize(rows)));
    Json chickens = Json::List();
    for (auto* row : rows) {
        auto low = std::lround((*row)["odds_min"].Number() * 10), high = std::lround((*row)["odds_max"].Number() * 10);
        chickens.Add({{"id", (*row)["id"]}, {"action", Json::List()}, {"odds", double(low + t.Random(high - low + 1)) / 10}});
    }
    return {{"chickens", chickens},   {"bet", 0}, {"amount", 0}, {"reward", 0}, {"rankDic", Json::Map()},
            {"exclude", Json::List()}};
}

// A race that is paid for, or for which a chicken was led astray, stays until it has been run.
void ResetRaces(Transaction& t) {
    for (auto& race : t.player["chickenRacing"]["chickenRacingList"].All())
        if ((!IsPaid(race) && race["exclude"].All().empty()) || IsFinished(race)) race = DrawLineUp(t);
}

const QuestKind kinds[] = {{{QuestType::ChickenRacing}, &StartRace, &FinishRace}};
const Rule rules[] = {{Cmd::ChickenExclude, &ExcludeChicken}};
const Hook hooks[] = {{When::NewDay, &ResetRaces}};

}  // namespace
}  // namespace localserver::racing
