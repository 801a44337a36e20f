// Mission progress and rewards, and the daily login reward.
#include "localserver/rules.h"

namespace localserver::missions {
namespace {

// A type of mission: its key in the player's record, and in the careerRecordMap of responses.
struct Line {
    int type;
    const char *record, *diff;
};
constexpr Line lines[] = {{1, "levelQuestMap", nullptr},  {2, "noviceQuestMap", "novice"}, {3, "dailyGiftMap", "daily"},
                          {4, "weeklyGiftMap", "weekly"}, {13, "hardQuestMap", "hard"},    {14, "peakQuestMap", "peak"}};

Json& RecordOf(Transaction& t, const Json& type) {
    auto line = std::ranges::find(lines, type.Int(), &Line::type);
    Require(line != std::end(lines), Code::DataNotFound);
    return t.player["record"][line->record];
}

// A mission's "param_1" names its quest. Star missions count the stars of all quests up to that one.
bool Concerns(const Json& mission, Deed deed, std::int64_t about) {
    if (mission["condition"].Int() != int(deed)) return false;
    if (!mission.Has("param_1")) return true;
    auto quest = mission["param_1"].Int();
    return deed == Deed::EarnStar ? about / 100 == quest / 100 && about <= quest : about == quest;
}

void CountMissions(Transaction& t, Deed deed, std::int64_t amount, std::int64_t about) {
    for (auto& [id, mission] : Rows("CareerQuest")) {
        auto line = std::ranges::find(lines, mission["type"].Int(), &Line::type);
        if (line == std::end(lines) || !line->diff || !Concerns(mission, deed, about)) continue;
        auto& progress = t.player["record"][line->record]["recordMap"];
        progress[id] = std::min(progress[id].Int() + amount, mission["count"].Int());
        t.response["careerRecordMap"][line->diff] = progress;  // the client replaces the whole line
    }
}

void ReceivePoints(Transaction& t) {
    auto& mission = RequireRow("CareerQuest", t.Param(0));
    auto& record = RecordOf(t, mission["type"]);
    Require(record["recordMap"][t.Param(0).String()].Int() >= mission["count"].Int(), Code::CareerQuestNotFinish);
    if (!record["ptList"].Contains(t.Param(0))) record["ptList"].Add(t.Param(0));
    t.response["type"] = mission["type"];
    t.response["ptList"] = record["ptList"];
}

void ReceiveMissionReward(Transaction& t) {
    auto& reward = RequireRow("PointReward", t.Param(0));
    auto& claimed = RecordOf(t, reward["type"])["rewardList"];
    Require(!claimed.Contains(t.Param(0)), Code::RepeatOperation);
    claimed.Add(t.Param(0));
    t.response["rewardList"] = claimed;
    t.Grant(reward["reward_id"], reward["reward_count"]);
    t.Grant(reward["reward2_id"], reward["reward2_count"]);
    t.response["items"] = t.ChangedItems();
    t.response["diffItems"] = t.TakeGranted();
}

void GetDailyReward(Transaction& t) {
    Json calendar = t.player["record"]["dailyRewardMap"];
    auto& days = calendar["rewardList"].All();
    auto next = std::ranges::find_if_not(days, &Json::IsTrue);
    Require(next != days.end() && calendar["deadline"].Int() <= t.now, Code::RepeatOperation);
    *next = 1;
    calendar["deadline"] = NextDay(t.now);
    for (auto& [id, row] : Rows("DailyReward"))
        if (row["group"] == calendar["group"] && row["day"].Int() == next - days.begin() + 1)
            t.Grant(row["reward_id_1"], row["reward_quantity_1"]);
    t.player["record"]["dailyRewardMap"] = calendar;
    t.response["items"] = t.ChangedItems();
    t.response["rewardUi"] = t.TakeGranted();
    t.response["dailyRewardMap"] = calendar;
}

// The player's, the camp's and the clan's missions of one period.
void ResetMissions(Transaction& t, const char* key) {
    const Json empty{{"recordMap", Json::Map()}, {"rewardList", Json::List()}, {"ptList", Json::List()}};
    t.player["record"][key] = empty;
    t.player["worldwar"][key] = empty;
    if (t.player["clan"].Has("info")) t.player["clan"]["info"][key] = empty;
}

void RenewLoginCalendar(Transaction& t) {
    auto& calendar = t.player["record"]["dailyRewardMap"];
    if (!std::ranges::all_of(calendar["rewardList"].All(), &Json::IsTrue)) return;
    auto group = std::int64_t(Parameter("DAILY_REWARD_GROUP_CYCLE"));
    calendar["group"] = group;
    calendar["rewardList"] = Json::List();
    for (auto& [id, row] : Rows("DailyReward"))
        if (row["group"].Int() == group) calendar["rewardList"].Add(0);
}

const Rule rules[] = {
    {Cmd::ReceivePt, &ReceivePoints}, {Cmd::ReceiveLordReward, &ReceiveMissionReward}, {Cmd::GetDailyReward, &GetDailyReward}};
const CountHook counters[] = {&CountMissions};
const Hook hooks[] = {{When::NewDay, [](Transaction& t) { ResetMissions(t, "dailyGiftMap"); }},
                      {When::NewWeek, [](Transaction& t) { ResetMissions(t, "weeklyGiftMap"); }},
                      {When::NewDay, &RenewLoginCalendar}};

}  // namespace
}  // namespace localserver::missions
