// The world war: joining a camp, tracked tiles, guild applications, and the contest for each boss. The camp with the highest
// score of the day holds the boss. The rivals' scores follow from the clock and grow with each cycle; the player's are saved.
#include <map>
#include "localserver/boss_fights.h"
#include "localserver/calendar.h"
#include "localserver/sample_chat.h"
#include "localserver/world.h"

namespace localserver::war {
namespace {

constexpr std::int64_t cycleLength = 10 * minute;
constexpr int maxTrackedTiles = 5, guildsPerCamp = 5;
constexpr int rivalCamps = 2;  // only Lancelot and Lion are at war, though a player may be in any of the four camps

std::int64_t CampOf(const Transaction& t) { return std::as_const(t.player)["worldwar"]["campId"].Int(); }
void RequireCamp(const Transaction& t) { Require(CampOf(t) != 0, Code::NotCorrect); }

// A cycle is published a second early: the client's clock is rounded, so its last request for a cycle can arrive just before it.
std::int64_t CycleOf(std::int64_t now) { return (now + 1) / cycleLength; }

// A reproducible number from 0 to count - 1.
std::int64_t Roll(std::int64_t count, std::initializer_list<std::int64_t> keys) {
    std::uint64_t bits = 0;
    for (auto key : keys) {
        bits = (bits + std::uint64_t(key)) * 0x9E3779B97F4A7C15u;
        bits ^= bits >> 29;
    }
    return std::int64_t(bits % std::uint64_t(count));
}

// Each day the rivals leave one boss in four alone, and each of them skips a third of the others. The pattern repeats weekly.
std::int64_t RivalScore(const Json& rival, std::int64_t questId, std::int64_t now) {
    auto today = DayNumber(now) % 7, who = rival["level"].Int();
    if ((questId + today) % 4 == 0 || Roll(3, {today, questId, who}) == 0) return 0;
    auto cycles = CycleOf(now) - CycleOf(DayStart(now));
    return 1 + Roll(8, {questId, who, today}) + cycles * Roll(10, {who, today, questId}) / 100;
}

Json RowOf(const Json& id, const Json& uiid, const Json& name, const Json& level, std::int64_t camp, std::int64_t score) {
    return {{"userId", id}, {"uiid", uiid}, {"name", name}, {"lv", level}, {"campId", camp}, {"score", score}};
}

// The player's scores by boss. They count for one day, and the lobby and a fight may come before the new day's data. While the
// clock is behind, no day begins.
Json& ScoresOfToday(Transaction& t) {
    auto today = DayNumber(std::max(t.now, t.State("calendar").Int()));
    auto& scores = t.State("warScores");
    if (scores["day"].Int() != today) scores = {{"day", today}};
    return scores;
}

// The record of one boss in the war detail. A tie goes to the camp with the lower id.
Json ContestOf(Transaction& t, const Json& questId) {
    std::map<std::int64_t, Json::List> camps;
    for (auto& rival : World()["rivals"].All()) {
        auto camp = rival["campId"].Int(), score = RivalScore(rival, questId.Int(), t.now);
        if (camp >= 1 && camp <= rivalCamps && score > 0)
            camps[camp].push_back(RowOf(rival["id"], rival["uiid"], rival["name"], rival["level"], camp, score));
    }
    const Json& player = t.player;
    auto score = ScoresOfToday(t)[questId.String()].Int();
    if (score > 0)
        camps[CampOf(t)].push_back(RowOf(player["userId"], player["uiid"], player["stats"]["name"], t.Level(), CampOf(t), score));

    Json contest{{"OwnCampId", 0}, {"CampMap", Json::Map()}};
    std::int64_t best = 0;
    for (auto& [camp, users] : camps) {
        std::ranges::stable_sort(users, std::greater(), [](const Json& user) { return user["score"].Int(); });
        std::int64_t total = 0;
        for (int rank = 1; auto& user : users) {
            user["rank"] = rank++;
            total += user["score"].Int();
        }
        contest["CampMap"][std::to_string(camp)] = {{"score", total}, {"users", users}};
        if (total > best) contest["OwnCampId"] = camp;
        best = std::max(best, total);
    }
    return contest;
}

void GetWarDetail(Transaction& t) {
    t.response = {{"bossMap", Json::Map()}, {"timeNum", CycleOf(t.now)}};
    for (auto& [id, quest] : Rows("Quest")) {
        auto type = QuestType(quest["type"].Int());
        if (type == QuestType::WorldWar) t.response["bossMap"][id] = ContestOf(t, quest["id"]);
        // No camp can hold the ruins, but the client expects an entry for every quest on the map.
        else if (type == QuestType::Relic) t.response["bossMap"][id] = {{"OwnCampId", 0}, {"CampMap", Json::Map()}};
    }
}

// The camp in the request is only a proposal.
void JoinCamp(Transaction& t) {
    Require(CampOf(t) == 0, Code::NotCorrect);
    t.response["campId"] = t.player["worldwar"]["campId"] = 1 + t.Random(rivalCamps);
}

void TrackTile(Transaction& t) {
    RequireCamp(t);
    auto tile = t.Param(0).String();
    bool isTracked = t.Param(1).IsTrue();
    auto& tracked = t.State("trackedTiles");
    tracked[tile] = true;
    if (!isTracked) tracked.Erase(tile);
    Require(tracked.Entries().size() <= maxTrackedTiles, Code::WorldwarUsertagLimit);
    t.response["DiffTileData"][tile] = {{"top", isTracked}};
}

// A new application replaces the pending one.
void ChangeGuild(Transaction& t) {
    RequireCamp(t);
    auto type = t.Param(0).String();
    auto guild = t.Param(1).Int();
    if (type == "cancel") Require(t.State("appliedGuild").Int() != 0, Code::DataNotFound);
    else Require(type == "apply" && guild >= 1 && guild <= guildsPerCamp, Code::ParameterError);
    t.response["apply"] = t.State("appliedGuild") = type == "cancel" ? 0 : guild;
}

// A sweep is a chase: it repeats the guardian fight that has just been won.
void StartFight(QuestRun& run) {
    constexpr auto maxChases = "_336";
    auto& t = run.t;
    double hourOfDay = HourOfDay(t.now);
    Require(hourOfDay < Parameter("WORLDWAR_MAINTAINSTART") || hourOfDay >= Parameter("WORLDWAR_MAINTAINEND"),
            Code::WorldwarTimeError);
    RequireCamp(t);
    if (run.IsSweep()) {
        Require(std::as_const(t.State("lastWarWin"))["quest"] == run.quest["id"], Code::NotCorrect);
        Require(double(run.times) <= Parameter(maxChases), Code::ParameterError);
    } else {
        t.State("lastWarWin") = {};
    }
    t.Pay(items::warBanner, run.quest["ap"].Int() * run.times);
}

// The fever windows begin and end on the hour.
double ScoreRate(std::int64_t now) {
    auto hourOf = [](const Json& time) { return std::stoi(time.String()); };
    for (auto& window : Lookup("generalData")["warList"].All().at(0)["fever"].All())
        if (HourOfDay(now) >= hourOf(window["startAt"]) && HourOfDay(now) < hourOf(window["endAt"]))
            return Parameter("WAR_FEVER_RATE");
    return 1;
}

void GrantSpoils(QuestRun& run) {
    run.t.GrantDrop(run.quest["quest_drop_id"], run.times);
    run.t.response["DiffItemDetail"]["item"] = run.t.TakeGranted();
}

// The boss need not fall: any damage scores, and every fight is rewarded.
void ScoreBossFight(QuestRun& run) {
    auto& t = run.t;
    auto damage = DamageDealt(run);
    auto score = std::int64_t(double(damage) / Parameter("ATTACK_MONSTER_SCORE") * ScoreRate(t.now));
    auto formerOwner = ContestOf(t, run.quest["id"])["OwnCampId"].Int();
    ScoresOfToday(t)[run.Id()] += score;

    const Json contest = ContestOf(t, run.quest["id"]);
    if (contest["OwnCampId"].Int() != formerOwner) ReportCapture(t, run.quest);
    t.response["QuestOwner"] = contest["OwnCampId"];
    for (int camp = 1; camp <= std::max<std::int64_t>(rivalCamps, CampOf(t)); ++camp)
        t.response["CampScore"].Add(contest["CampMap"][std::to_string(camp)]["score"].Int());
    t.response["DiffDamage"] = damage;
    t.response["DiffScore"] = score;
    t.response["QuestStar"] = EarnedStars(run);
    t.Count(MissionEvent::FightInWar);
    GrantSpoils(run);
}

void FinishGuardianFight(QuestRun& run) {
    auto& t = run.t;
    const Json chased = std::exchange(t.State("lastWarWin"), {});
    const Json stars = run.IsSweep() ? chased["stars"] : EarnedStars(run);
    if (run.won && !run.IsSweep()) t.State("lastWarWin") = {{"quest", run.quest["id"]}, {"stars", stars}};
    t.response["QuestStar"] = stars;
    t.Count(MissionEvent::FightInWar, run.times);
    if (run.won) GrantSpoils(run);
}

const Rule rules[] = {{Cmd::GetWarDetail, &GetWarDetail},
                      {Cmd::PickData, &JoinCamp},
                      {Cmd::TileTrack, &TrackTile},
                      {Cmd::ChangeGuild, &ChangeGuild}};
const QuestKind kinds[] = {{{QuestType::WorldWar}, &StartFight, &ScoreBossFight},
                           {{QuestType::WorldWarPvp, QuestType::Relic}, &StartFight, &FinishGuardianFight}};
const Hook hooks[] = {{When::Login, [](Transaction& t) { t.Refill(items::warBanner); }},
                      {When::NewWeek, [](Transaction& t) { t.State("appliedGuild") = 0; }}};

}  // namespace
}  // namespace localserver::war
