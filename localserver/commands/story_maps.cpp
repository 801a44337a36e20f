// What appears on a chapter's map once it is finished or reached: star crumbs, and the daily VIP boss.
#include "localserver/calendar.h"
#include "localserver/quests.h"

namespace localserver::story_maps {
namespace {

constexpr int crumbHours[] = {6, 12, 18};
constexpr int stations = 5, spotsPerStation = 3, goldPerCrumb = 200, diamondsPerCrumb = 2;

std::int64_t StationQuest(std::int64_t chapter, int station) { return chapter * 100 + station * 10 + 4; }
bool IsNormalChapter(const Json& row) { return row["type"].Int() == 1; }

// Each slot has one crumb at every other freed station.
void ScatterCrumbs(Transaction& t) {
    Json crumbs = Json::Map();
    for (int slot = 0; int crumbHour : crumbHours) {
        Json placed = Json::Map();
        for (auto& [id, chapter] : Rows("Mainstory"))
            for (int station = 1 + slot % 2; station <= stations && IsNormalChapter(chapter); station += 2)
                if (t.HasCleared(StationQuest(chapter["id"].Int(), station)))
                    placed[Numbered(id + "_", station, 2) + Numbered("_", 1 + t.Random(spotsPerStation), 2)] = 0;
        crumbs[std::to_string(crumbHour)] = placed;
        ++slot;
    }
    t.player["starCrumb"]["crumbMap"] = crumbs;
}

// The hours after midnight belong to the last slot of the day before.
std::int64_t CurrentSlot(const Transaction& t) {
    int now = HourOfDay(t.now), slot = std::end(crumbHours)[-1];
    for (int crumbHour : crumbHours)
        if (crumbHour <= now) slot = crumbHour;
    return slot;
}

void CollectCrumbs(Transaction& t) {
    Require(t.Param(1).Int() == CurrentSlot(t), Code::ExpiredError);
    auto slot = t.Param(1).String();
    Json collected = Json::Map();
    for (auto& [id, taken] : std::as_const(t.player)["starCrumb"]["crumbMap"][slot].Entries())
        if (taken.Int() == 0 && (t.Param(2).IsTrue() || id == t.Param(0).String())) collected[id] = 1;
    Require(!collected.Entries().empty(), Code::ExpiredError);

    for (auto& [id, taken] : collected.Entries()) {
        t.player["starCrumb"]["crumbMap"][slot][id] = 1;
        t.Grant(items::money, goldPerCrumb);
        t.Grant(items::diamond, diamondsPerCrumb);
    }
    t.response["crumbData"][slot] = collected;
    t.ReportGrants();
}

// Every chapter has one VIP quest for each station; they take turns by day.
void PlaceVipBosses(Transaction& t) {
    for (auto& [id, quest] : Rows("Quest")) {
        if (QuestType(quest["type"].Int()) != QuestType::VipBoss || quest["id"].Int() % stations != DayNumber(t.now) % stations)
            continue;
        auto chapter = std::to_string(quest["quest_id"].Int() / 100);
        t.player["record"]["vipbossMap"][chapter] =
            Json{{"questId", quest["id"]}, {"unlock", quest["quest_id"]}, {"time", DayStart(t.now)}};
    }
}

void CheckBossTimes(Transaction& t) {
    for (auto& [chapter, boss] : t.player["record"]["vipbossMap"].Entries()) LimitTime(boss["time"], t.now);
}

// A template may bring its own crumbs and bosses.
void StartFirstDay(Transaction& t) {
    if (t.player["starCrumb"]["crumbMap"].Entries().empty()) ScatterCrumbs(t);
    if (t.player["record"]["vipbossMap"].Entries().empty()) PlaceVipBosses(t);
}

std::string ChapterOf(const QuestRun& run) { return std::to_string(run.quest["quest_id"].Int() / 100); }

void StartVipBoss(QuestRun& run) {
    auto& boss = std::as_const(run.t.player)["record"]["vipbossMap"][ChapterOf(run)];
    Require(boss["questId"].String() == run.Id() && boss["time"].Int() <= run.t.now, Code::VipbossTimeError);
    RequireOpen(run);
    Require(EntriesLeft(run) >= run.times, Code::QuestCountLimit);
    PayEnergy(run);
}

// Only a win uses up the day's attempt.
void FinishVipBoss(QuestRun& run) {
    FinishStandardQuest(run);
    if (!run.won) return;
    CountEntry(run, EntriesLeft(run));
    auto& area = run.t.player["record"]["mainstoryMap"][ChapterOf(run)];
    area["security"] = std::min(fullSecurity, area["security"].Int() + IntParameter("MAINSTORY_SECURITY_ADD"));
    run.t.response["DiffMainstoryData"][ChapterOf(run)] = area;
}

const Rule rules[] = {{Cmd::GetCrumbReward, &CollectCrumbs}};
const QuestKind kinds[] = {{{QuestType::VipBoss}, &StartVipBoss, &FinishVipBoss}};
const Hook hooks[] = {{When::NewDay, &ScatterCrumbs},
                      {When::NewDay, &PlaceVipBosses},
                      {When::NewPlayer, &StartFirstDay},
                      {When::Login, &CheckBossTimes}};

}  // namespace
}  // namespace localserver::story_maps
