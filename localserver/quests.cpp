#include "localserver/quests.h"

#include <cmath>
#include <map>

#include "runtime/base/log.h"

namespace localserver {
namespace {

constexpr int expPerEnergy = 10;

struct QuestRegistry {
    struct Kind {
        QuestHandler start, result;
    };
    std::map<QuestType, Kind> kinds;
    std::vector<int> duplicates;
    std::vector<QuestHandler> wonHooks;
};

QuestRegistry& Quests() {
    static QuestRegistry registry;
    return registry;
}

const QuestRegistry::Kind& KindOf(const QuestRun& run) {
    auto found = Quests().kinds.find(run.Type());
    if (found != Quests().kinds.end()) return found->second;
    rt::LogError("local server: no rule for quests of type " + run.quest["type"].String());
    throw CommandError{Code::DataNotFound};
}

QuestRun RunOf(Transaction& t) {
    auto& request = t.Param(0);
    return {t, RequireRow("Quest", request["QuestId"]), request, std::max<std::int64_t>(1, request["sweep"].Int())};
}

void AddChanges(Transaction& t) {
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["DiffCardData"] = t.ChangedCards();
}

// The first command of a subscription's buff names an item, and how much more of it battles bring.
void AddSubscriptionBonuses(Transaction& t) {
    const Json rewards = std::as_const(t.response)["DiffItemDetail"]["item"], all = t.player["purchase"]["contractMap"];
    for (auto& [product, contracts] : all.Entries())
        for (auto& contract : contracts.All()) {
            if (t.now < contract["startTime"].Int() || t.now >= contract["endTime"].Int()) continue;
            for (auto& buffId : contract["buffList"].All()) {
                auto& buff = Row("Buff", buffId);
                auto item = buff["cmd_1_1"].String();
                auto bonus = std::llround(rewards[item].Number() * buff["cmd_1_2"].Number());
                if (bonus == 0) continue;
                t.Grant(buff["cmd_1_1"], bonus);
                t.response["DiffItemDetail"]["item"][item] += bonus;
            }
        }
}

void StartQuest(Transaction& t) {
    auto run = RunOf(t);
    KindOf(run).start(run);
    t.State("startedQuest") = run.request;
    AddChanges(t);
}

void FinishQuest(Transaction& t) {
    auto run = RunOf(t);
    auto& kind = KindOf(run);
    bool fought = !run.IsSweep() && !run.request["skip"].IsTrue();
    if (!fought || t.State("startedQuest")["QuestId"].String() != run.Id()) kind.start(run);
    run.won = run.request["Status"].Int() == 1 || run.request["PlayerWin"].IsTrue();
    t.response["QuestWin"] = run.won;
    kind.result(run);
    AddSubscriptionBonuses(t);
    if (run.won) {
        t.Count(MissionEvent::WinBattle, run.times);
        t.Count(MissionEvent::ClearQuest, run.times, run.quest["id"].Int());
        if (run.Type() == QuestType::Collab) t.Count(MissionEvent::WinEventBattle, run.times);
        for (auto hook : Quests().wonHooks) hook(run);
    }
    t.State("startedQuest") = {};
    t.response["corpsScore"] = t.CorpsScore();
    AddChanges(t);
}

// Today's entries, summed over the count records and quests that `matches` accepts.
template <class Matches> std::int64_t Entries(const Json& player, Matches matches) {
    std::int64_t sum = 0;
    for (auto& record : player["record"]["dailyQuestCountList"].All())
        for (auto& [quest, count] : record["value"].Entries())
            if (matches(record, quest)) sum += count.Int();
    return sum;
}

bool MeetsCondition(const Json& result, std::int64_t condition, std::int64_t argument) {
    enum { Time = 1, Kill, Destroy, Protect, HeroesLost = 6, Tanks = 11, Melee, Magic = 14, Healers };
    std::int64_t kills = 0, destroyed = 0, standing = 0, ofJob = 0;
    for (auto& [unit, count] : result["EnemyDeadMap"].Entries()) kills += count.Int();
    for (auto& [name, health] : result["BuildingHpPercentMap"].Entries()) ++(health.Number() > 0 ? standing : destroyed);
    // As the battle screen counts them: tanks and healers by their position, and the others by their weapon of the same number.
    auto* column = condition >= Melee && condition <= Magic ? "weapon" : "position";
    for (auto& unit : result["SummonHeroList"].All()) ofJob += Row("BattleUnit", unit)[column].Int() == condition - (Tanks - 1);
    switch (condition) {
        case Time: return result["SpendTime"].Int() < argument;
        case Kill: return argument == 0 ? result["ClearAllEnemies"].IsTrue() : kills >= argument;
        case Destroy: return argument == 0 ? standing == 0 : destroyed >= argument;
        case Protect: return standing >= argument;
        case HeroesLost: return std::ssize(result["HeroDeadList"].All()) <= argument;
        default:
            if (condition < Tanks || condition > Healers) return true;  // the result does not report it: winning is enough
            return argument < 0 ? ofJob <= -argument : ofJob >= argument;
    }
}

void ResetEntries(Transaction& t) {
    t.player["record"]["dailyQuestCountList"] = Json::List();
    t.player["purchase"]["questMap"] = Json::Map();
}

const Rule questRules[] = {{Cmd::QuestStart, &StartQuest}, {Cmd::QuestResult, &FinishQuest}};
const Hook questHooks[] = {{When::NewDay, &ResetEntries}};

}  // namespace

QuestKind::QuestKind(std::initializer_list<QuestType> types, QuestHandler start, QuestHandler result) {
    for (auto type : types)
        if (!Quests().kinds.insert({type, {start, result}}).second) Quests().duplicates.push_back(int(type));
}

std::vector<int> QuestKind::Duplicates() { return Quests().duplicates; }

QuestWonHook::QuestWonHook(QuestHandler handler) { Quests().wonHooks.push_back(handler); }

void RequireOpen(QuestRun& run) {
    Require(run.t.HasCleared(run.quest["quest_id"]), Code::NotCorrect);
    Require(!run.IsSweep() || run.t.HasCleared(run.quest["id"]), Code::NotCorrect);
    auto days = run.quest["available"].String();
    Require(days.empty() || days.find(char('0' + Weekday(run.t.now))) != days.npos, Code::TimeError);
}

Json& RequireClass(Json& classes, const Json& number) {
    Require(number.Int() >= 1 && number.Int() <= std::ssize(classes.All()), Code::ParameterError);
    return classes.All()[std::size_t(number.Int() - 1)];
}

void PayEnergy(QuestRun& run) { run.t.Pay(items::energy, run.quest["ap"].Int() * run.times); }

std::int64_t EntriesBought(const QuestRun& run) {
    return std::as_const(run.t.player)["purchase"]["questMap"][run.quest["type"].String()].Int();
}

std::int64_t EntriesLeft(QuestRun& run) {
    const Json& player = run.t.player;
    auto ofQuest = Entries(player, [&](auto&, auto& quest) { return quest == run.Id(); });
    auto ofType = Entries(player, [&](auto& record, auto&) { return record["type"] == run.quest["type"]; });
    auto ofGroup = Entries(player, [&](auto& record, auto&) { return record["group"] == run.quest["quest_group"]; });
    auto bought = EntriesBought(run);
    auto limit = run.quest["count"].Int();
    auto shared = [&](const char* parameter) { return IntParameter(parameter) + bought - ofType; };
    switch (run.Type()) {
        case QuestType::Story: return std::min(limit - ofQuest, shared("MAINQUEST_COUNT"));
        case QuestType::Collab: return std::min(limit - ofQuest, shared("COLLAB_COUNT"));
        case QuestType::Tower: return std::min(limit - ofQuest, shared("LADDER_DAILYLIMIT"));
        case QuestType::Money:
        case QuestType::Exp:
        case QuestType::Material: return shared("CHALLENGE_FREE_COUNT");
        case QuestType::WorldBossA:
        case QuestType::WorldBossB:
        case QuestType::WorldBossC:
        case QuestType::ClanBoss: return limit - ofGroup;
        default: return limit + bought - ofQuest;
    }
}

void CountEntry(QuestRun& run, std::int64_t left) {
    Require(left >= run.times, Code::QuestCountLimit);
    auto& records = run.t.player["record"]["dailyQuestCountList"].All();
    auto record = std::ranges::find_if(records, [&](const Json& other) {
        return other["type"] == run.quest["type"] && other["group"].Int() == run.quest["quest_group"].Int();
    });
    if (record == records.end())
        record = records.insert(record, Json{{"type", run.quest["type"]}, {"group", run.quest["quest_group"].Int()}});
    (*record)["value"][run.Id()] += run.times;
    run.t.response["DiffQuestCount"] = *record;
}

std::int64_t CountStars(const Json& stars) { return std::ranges::count_if(stars.All(), &Json::IsTrue); }

Json EarnedStars(const QuestRun& run) {
    if (!run.won) return Json::List(3, false);
    if (run.IsSweep()) return std::as_const(run.t.player)["record"]["questMap"][run.Id()];
    auto& conditions = Row("ThreeStars", run.quest["threestars_id"]);
    Json::List stars;
    for (int i = 1; i <= 3; ++i)
        stars.push_back(run.request["skip"].IsTrue() || MeetsCondition(run.request, conditions[Numbered("stars_cond_", i)].Int(),
                                                                       conditions[Numbered("stars_argu_", i)].Int()));
    // The client treats a quest without stars as not cleared.
    if (std::ranges::none_of(stars, &Json::IsTrue)) stars[0] = true;
    return stars;
}

void RecordStars(QuestRun& run, const Json& stars) {
    constexpr const char* rewards[] = {"first_reward_", "second_reward_", "third_reward_"};
    auto& t = run.t;
    run.firstClear = !t.HasCleared(run.quest["id"]);
    auto best = t.player["record"]["questMap"][run.Id()].All();
    best.resize(3, false);
    t.TakeGranted();
    for (std::size_t i = 0; i < best.size(); ++i) {
        if (best[i].IsTrue() || !stars.All().at(i).IsTrue()) continue;
        best[i] = true;
        t.Grant(run.quest[std::string(rewards[i]) + "type"], run.quest[std::string(rewards[i]) + "count"]);
        t.Count(MissionEvent::EarnStar, 1, run.quest["id"].Int());
    }
    t.player["record"]["questMap"][run.Id()] = best;
    t.response["DiffQuestData"][run.Id()] = best;
    t.response["DiffItemDetail"]["bonus"] = t.TakeGranted();
}

void RecordScore(QuestRun& run, std::int64_t score) {
    auto type = run.quest["type"].String();
    auto& record = run.t.player["record"]["questScoreMap"][type];
    record = {{"score", std::max(score, record["score"].Int())}, {"rank", record["rank"].Int()}};
    run.t.response["questScoreData"][type] = record["score"];
}

void GrantLoot(QuestRun& run) {
    auto& t = run.t;
    t.TakeGranted();
    t.Grant(items::playerExp, run.quest["ap"].Int() * expPerEnergy * run.times);
    t.GrantDrop(run.quest["quest_drop_id"], run.times);
    t.GrantDrop(run.quest["box_drop_id"], run.request["chest"].Int() * run.times);
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
}

void StartStandardQuest(QuestRun& run) {
    RequireOpen(run);
    CountEntry(run, EntriesLeft(run));
    PayEnergy(run);
}

void FinishStandardQuest(QuestRun& run) {
    auto stars = EarnedStars(run);
    run.t.response["QuestStar"] = stars;
    if (!run.won) return;
    RecordStars(run, stars);
    GrantLoot(run);
}

}  // namespace localserver
