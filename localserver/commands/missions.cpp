// Mission progress and rewards, and the daily login reward.
#include "localserver/rules.h"

namespace localserver::missions {
namespace {

enum MissionType { LevelPass = 1, EventPass = 5, Badge };
constexpr int missionDiamonds = 3;  // for collecting a mission's points, or a guided quest's reward

// A type of mission: where the player's record of it is, and its key in the careerRecordMap of responses.
struct Line {
    int type;
    const char *owner, *record, *diff;
    bool repeats = false;
};
constexpr Line lines[] = {{LevelPass, "record", "levelQuestMap", nullptr},
                          {2, "record", "noviceQuestMap", "novice"},
                          {3, "record", "dailyGiftMap", "daily", true},
                          {4, "record", "weeklyGiftMap", "weekly", true},
                          {EventPass, "record", "eventPassMap", "pass"},
                          {Badge, "record", "badgeMap", "badge"},
                          {9, "worldwar", "dailyGiftMap", "dailyCamp", true},
                          {10, "worldwar", "weeklyGiftMap", "weeklyCamp", true},
                          {11, "clan", "dailyGiftMap", "dailyClan", true},
                          {12, "clan", "weeklyGiftMap", "weeklyClan", true},
                          {13, "record", "hardQuestMap", "hard"},
                          {14, "record", "peakQuestMap", "peak"}};

const Line* LineOf(const Json& row) {
    auto line = std::ranges::find(lines, row["type"].Int(), &Line::type);
    return line == std::end(lines) ? nullptr : line;
}

// Passes and badges keep several records in one map.
std::string SubKey(const Line& line, const Json& row) {
    return line.type == EventPass ? row["group_id"].String() : line.type == Badge ? "4" : "";
}

// Null without a clan.
Json* FindOwner(Transaction& t, std::string_view name) {
    auto& owner = t.player[name];
    if (name != "clan") return &owner;
    return owner.Has("info") ? &owner["info"] : nullptr;
}

// The record to which a mission or point reward belongs. Null without a clan, or for a pass that the player does not have.
Json* FindRecord(Transaction& t, const Json& row) {
    auto* line = LineOf(row);
    auto* owner = line ? FindOwner(t, line->owner) : nullptr;
    if (!owner) return nullptr;
    auto& record = (*owner)[line->record];
    auto key = SubKey(*line, row);
    return key.empty() ? &record : record.Has(key) ? &record[key] : nullptr;
}

Json& RecordOf(Transaction& t, const Json& row) {
    auto* record = FindRecord(t, row);
    Require(record, Code::DataNotFound);
    return *record;
}

// A mission's "param_1" names its quest. Star missions count the stars of all quests up to that one.
bool Concerns(const Json& mission, MissionEvent event, std::int64_t about) {
    if (mission["condition"].Int() != int(event)) return false;
    if (!mission.Has("param_1")) return true;
    auto quest = mission["param_1"].Int();
    return event == MissionEvent::EarnStar ? about / 100 == quest / 100 && about <= quest : about == quest;
}

constexpr auto daily = "dailyGiftMap", weekly = "weeklyGiftMap";

std::int64_t PeriodAt(std::int64_t time, const std::string& key) { return key == daily ? DayNumber(time) : WeekNumber(time); }

// The day or week of the player's missions.
std::int64_t CurrentPeriod(Transaction& t, const std::string& key) {
    const Json& player = t.player;
    auto& state = player["server"]["missions"][key];
    return state.Has("period") ? state["period"].Int() : PeriodAt(player["server"]["calendar"].Int(), key);
}

const Json noProgress{{"recordMap", Json::Map()}, {"rewardList", Json::List()}, {"ptList", Json::List()}};

// The missions of a day or week that has begun, but whose data the client has not requested yet: a fight is under way, or its
// pre-battle screen is open.
Json& ComingMissions(Transaction& t, const Line& line) {
    auto& coming = t.State("missions")[line.record]["coming"];
    auto period = PeriodAt(t.now, line.record);
    if (coming["period"].Int() != period) coming = {{"period", period}};
    auto& missions = coming[line.owner];
    if (!missions) missions = noProgress;
    return missions;
}

void CountMissions(Transaction& t, MissionEvent event, std::int64_t amount, std::int64_t about) {
    for (auto& [id, mission] : Rows("CareerQuest")) {
        auto* record = Concerns(mission, event, about) ? FindRecord(t, mission) : nullptr;
        auto* line = LineOf(mission);
        if (!record || !line->diff) continue;
        auto count = [&](Json& progress) { progress = std::min(progress.Int() + amount, mission["count"].Int()); };
        auto& progress = (*record)["recordMap"];
        count(progress[id]);
        if (line->repeats) {
            // The clock may be wrong, so it counts for the previous day or week, too.
            count(t.State("missions")[line->record]["former"][line->owner]["recordMap"][id]);
            if (PeriodAt(t.now, line->record) > CurrentPeriod(t, line->record)) count(ComingMissions(t, *line)["recordMap"][id]);
        }
        auto& diff = t.response["careerRecordMap"][line->diff];
        auto key = SubKey(*line, mission);
        (key.empty() ? diff : diff[key]) = progress;  // the client replaces the whole line
    }
}

// The client offers only the missions that have a progress entry.
void OfferMissions(Transaction& t) {
    for (auto& [id, mission] : Rows("CareerQuest")) {
        auto* record = FindRecord(t, mission);
        if (record && (LineOf(mission)->repeats || LineOf(mission)->type == EventPass)) (*record)["recordMap"][id] += 0;
    }
}

// An earlier version did not count the stars of every quest, and each star is earned only once.
void RecountStars(Transaction& t) {
    const Json quests = t.player["record"]["questMap"];
    for (auto& [id, mission] : Rows("CareerQuest")) {
        if (mission["condition"].Int() != int(MissionEvent::EarnStar) || !mission.Has("param_1")) continue;
        std::int64_t stars = 0;
        for (auto& [quest, earned] : quests.Entries())
            if (Concerns(mission, MissionEvent::EarnStar, std::stoll(quest)))
                stars += std::ranges::count_if(earned.All(), &Json::IsTrue);
        stars = std::min(stars, mission["count"].Int());
        auto& progress = RecordOf(t, mission)["recordMap"];
        if (stars > std::as_const(progress)[id].Int()) progress[id] = stars;  // an entry alone would already offer the mission
    }
}

// Adds a finished mission to one of its record's lists, and pays for it.
void ClaimMission(Transaction& t, const Json& id, const char* list) {
    auto& mission = RequireRow("CareerQuest", id);
    auto& record = RecordOf(t, mission);
    Require(record["recordMap"][id.String()].Int() >= mission["count"].Int(), Code::CareerQuestNotFinish);
    Require(!record[list].Contains(id), Code::RepeatOperation);
    record[list].Add(id);
    t.response["type"] = mission["type"];
    t.response[list] = record[list];
    t.Grant(items::diamond, missionDiamonds);
    t.ReportGrants();
}

void ReceivePoints(Transaction& t) { ClaimMission(t, t.Param(0), "ptList"); }

// Repeating missions and event passes count claimed missions, guided quests finished ones, and the level pass the player's level.
std::int64_t PointsTowards(Transaction& t, const Json& reward) {
    const auto& record = RecordOf(t, reward);
    auto& line = *LineOf(reward);
    auto points = record["buyPt"].Int();
    for (auto& [id, mission] : Rows("CareerQuest")) {
        if (mission["type"] != reward["type"] || mission["group_id"].Int() != reward["group_id"].Int()) continue;
        bool counts = line.type == LevelPass                   ? mission["param_1"].Int() <= t.Level()
                      : line.repeats || line.type == EventPass ? record["ptList"].Contains(mission["id"])
                                                               : record["recordMap"][id].Int() >= mission["count"].Int();
        if (counts) points += mission["pt"].Int();
    }
    return points;
}

bool HasPass(Transaction& t, const Json& reward) {
    if (reward["type"].Int() != LevelPass) return std::as_const(RecordOf(t, reward))["buyPass"].IsTrue();
    Json product = IntParameter("LEVEL_QUEST_MALL_" + reward["group_id"].String());
    return std::as_const(t.player)["purchase"]["mallMap"][product.String()].IsTrue();
}

// Grants the columns with that prefix, and returns the amounts.
Json GrantColumns(Transaction& t, const Json& reward, const std::string& prefix) {
    if (reward.Has(prefix + "_id")) t.GrantReward(reward[prefix + "_type"], reward[prefix + "_id"], reward[prefix + "_count"]);
    return t.TakeGranted();
}

void ReceiveMissionReward(Transaction& t) {
    if (t.Param(1).IsTrue()) {
        ClaimMission(t, t.Param(2), "guideRewardList");
        return;
    }
    auto& reward = RequireRow("PointReward", t.Param(0));
    Require(PointsTowards(t, reward) >= reward["pt_count"].Int(), Code::CareerQuestNotFinish);
    auto claim = [&](const char* list) {
        auto& claimed = RecordOf(t, reward)[list];
        bool isNew = !claimed.Contains(t.Param(0));
        if (isNew) claimed.Add(t.Param(0));
        t.response[list] = claimed;
        return isNew;
    };
    bool getsFree = claim("rewardList"), getsPaid = HasPass(t, reward) && claim("passList");
    Require(getsFree || getsPaid, Code::RepeatOperation);

    Json fixed = Json::Map(), bonus = Json::Map(), all = Json::Map();
    auto grant = [&](const char* prefix, Json& shown) {
        for (auto granted = GrantColumns(t, reward, prefix); auto& [id, amount] : granted.Entries()) {
            shown[id] += amount.Int();
            all[id] += amount.Int();
        }
    };
    if (getsFree) {
        grant("reward", fixed);
        grant("reward2", bonus);
    }
    if (getsPaid) {
        grant("pass1", fixed);
        grant("pass2", fixed);
    }
    t.response["items"] = t.ChangedItems();
    t.response["diffItems"] = all;
    t.response["fixedReward"] = fixed;
    t.response["bonusReward"] = bonus;
}

void RenewLoginCalendar(Transaction& t) {
    auto& calendar = t.player["record"]["dailyRewardMap"];
    if (!std::ranges::all_of(calendar["rewardList"].All(), &Json::IsTrue)) return;
    auto group = IntParameter("DAILY_REWARD_GROUP_CYCLE");
    calendar["group"] = group;
    calendar["rewardList"] = Json::List();
    for (auto& [id, row] : Rows("DailyReward"))
        if (row["group"].Int() == group) calendar["rewardList"].Add(0);
}

void GetDailyReward(Transaction& t) {
    Json calendar = t.player["record"]["dailyRewardMap"];
    auto& days = calendar["rewardList"].All();
    auto next = std::ranges::find_if_not(days, &Json::IsTrue);
    Require(next != days.end() && calendar["deadline"].Int() <= t.now, Code::RepeatOperation);
    *next = 1;
    calendar["deadline"] = NextDay(t.now);
    for (auto& [id, row] : Rows("DailyReward"))
        if (row["group"] == calendar["group"] && row["day"].Int() == next - days.begin() + 1) t.GrantAll(DailyRewardAmounts(row));
    t.player["record"]["dailyRewardMap"] = calendar;
    RenewLoginCalendar(t);  // so that the gifts shown next are those of the new calendar
    t.response["items"] = t.ChangedItems();
    t.response["rewardUi"] = t.TakeGranted();
    t.response["dailyRewardMap"] = t.player["record"]["dailyRewardMap"];
}

// Changes the player's, the camp's and the clan's missions of one day or week. The former ones go on if the clock returns to
// them.
void ChangeMissions(Transaction& t, const char* key, const Json& next) {
    Json former = Json::Map();
    for (auto* name : {"record", "worldwar", "clan"})
        if (auto* owner = FindOwner(t, name))
            former[name] = std::exchange((*owner)[key], next.Has(name) ? next[name] : noProgress);
    auto period = CurrentPeriod(t, key);
    t.State("missions")[key] = {{"period", PeriodAt(t.now, key)}, {"formerPeriod", period}, {"former", former}};
    OfferMissions(t);
}

void StartMissions(Transaction& t, const char* key) {
    const Json coming = t.State("missions")[key]["coming"];
    ChangeMissions(t, key, coming["period"].Int() == PeriodAt(t.now, key) ? coming : Json());
}

void ResumeMissions(Transaction& t, const char* key) {
    const Json state = t.State("missions")[key];
    if (state["formerPeriod"].Int() == PeriodAt(t.now, key)) ChangeMissions(t, key, state["former"]);
}

const Rule rules[] = {
    {Cmd::ReceivePt, &ReceivePoints}, {Cmd::ReceiveLordReward, &ReceiveMissionReward}, {Cmd::GetDailyReward, &GetDailyReward}};
const CountHook counters[] = {&CountMissions};
const Hook hooks[] = {
    {When::NewDay, [](Transaction& t) { StartMissions(t, daily); }},
    {When::NewWeek, [](Transaction& t) { StartMissions(t, weekly); }},
    {When::Login, [](Transaction& t) { ResumeMissions(t, daily); }},
    {When::Login, [](Transaction& t) { ResumeMissions(t, weekly); }},
    {When::NewDay, &RenewLoginCalendar},
    {When::Login, [](Transaction& t) { LimitTime(t.player["record"]["dailyRewardMap"]["deadline"], NextDay(t.now)); }},
    {When::Login, &OfferMissions},
    {When::Login, &RecountStars}};

}  // namespace
}  // namespace localserver::missions
