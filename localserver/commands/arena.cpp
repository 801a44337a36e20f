// The arena: a ladder of the player and the fixed rivals, with its fights, defense reports and rewards.
#include "localserver/calendar.h"
#include "localserver/leaderboards.h"
#include "localserver/quests.h"
#include "localserver/world.h"

namespace localserver::arena {
namespace {

enum MatchState { Wait, Win, Lose, DefenseWin };
enum FightType { Offend, FightBack, Advance, Throne, Friendly };
enum RefreshType { Free, Paid, Renewal = 3 };

constexpr int opponentCount = 3, topListSize = 10, arenaCoin = 10007;

Json& Standing(Transaction& t) { return t.player["pvp"]["rankData"]; }
std::int64_t Score(Transaction& t) { return Standing(t)["rankScore"].Int(); }
bool IsAdvanced(Transaction& t) { return double(Score(t)) >= Parameter("PVP_SCORE_LIMIT"); }
const Json& Tier(Transaction& t, int above = 0) { return Row("PvpTier", Standing(t)["rankStar"].Int() + above); }
bool IsPromotionDue(Transaction& t) { return Tier(t, 1) && Score(t) >= Tier(t, 1)["point"].Int(); }

// The map of the highest tier that the player holds.
Json CurrentField(Transaction& t) {
    Json field;
    for (auto& [id, tier] : Rows("PvpTier"))
        if (tier["templet"] && (!field || tier["id"].Int() <= Standing(t)["rankStar"].Int())) field = tier["templet"];
    return field;
}

void UpdateRank(Transaction& t) {
    auto isAhead = [&](const Json& rival) { return rival["pvp"]["rankScore"].Int() >= Score(t); };
    Standing(t)["rankNumber"] = Score(t) > 0 ? std::ranges::count_if(World()["rivals"].All(), isAhead) + 1 : 0;
    t.player["stats"]["badgeList"] = MedalsOf(Standing(t)["rankNumber"]);
    LimitTime(Standing(t)["diffTime"], t.now);
    if (IsAdvanced(t) && Standing(t)["diffTime"].Int() <= 0) Standing(t)["diffTime"] = t.now;
}

void RecordTiers(Transaction& t) {
    constexpr int tierQuest = 7;
    for (auto& [id, quest] : Rows("CareerQuest"))
        if (quest["type"].Int() == tierQuest && quest["param_1"].Int() <= Standing(t)["rankStar"].Int())
            t.player["record"]["badgeMap"]["10"]["recordMap"][id] = 1;
}

// Three random rivals among the six who are closest to the player's level. A goalkeeper who is due takes the first slot.
void DrawOpponents(Transaction& t) {
    auto rivals = RivalsNearLevel(t.Level());
    rivals.resize(std::min<std::size_t>(rivals.size(), 2 * opponentCount));
    while (rivals.size() > opponentCount) rivals.erase(rivals.begin() + t.Random(std::ssize(rivals)));
    if (IsPromotionDue(t) && Tier(t)["opponent"]) rivals.at(0)["id"] = Tier(t)["opponent"].String();
    Json matches = Json::List();
    for (auto& rival : rivals) {
        rival["field"] = CurrentField(t);
        matches.Add(MatchOf(OnLadder(rival, t.player), t.now));
    }
    t.player["pvp"]["matchList"] = matches;
}

void StartDay(Transaction& t) {
    t.player["pvp"]["attackWinCount"] = 0;
    t.State("formerOpponents") = t.player["pvp"]["matchList"];
    DrawOpponents(t);
}

void RefreshStanding(Transaction& t) {
    const Json& player = t.player;
    auto& rank = Standing(t);
    for (auto* key : {"userId", "uiid"}) rank[key] = player[key];
    for (auto* key : {"name", "level", "symbol"}) rank[key] = player["stats"][key];
    rank["corpsScore"] = player["cards"]["corpsScore"];
    UpdateRank(t);
    RecordTiers(t);
    if (player["pvp"]["matchList"].All().empty()) DrawOpponents(t);
}

// The deck that the player has saved for the current map.
Json OwnDefense(Transaction& t) {
    auto isOpen = [&](auto& row) { return row.second["templet"] && row.second["id"].Int() <= Standing(t)["rankStar"].Int(); };
    auto deckId = Numbered("4", std::ranges::count_if(Rows("PvpTier"), isOpen), 2);
    Json defense = t.player["pvp"]["defenseData"];
    defense["cardDeckScore"] = PowerInArena(std::as_const(t.player)["cards"]["deckMap"][deckId]["score"], t.Level());
    defense["battleFieldKey"] = CurrentField(t);
    defense["cardDeckIndex"] = deckId;
    defense["enemyBattleUnits"] = UnitsOf(t.player, deckId);
    return defense;
}

void GetPvp(Transaction& t) {
    UpdateRank(t);
    for (auto* part : {"rankData", "defensesList"}) t.response[part] = t.player["pvp"][part];
    t.response["defenseData"] = OwnDefense(t);
    Json::List ladder;
    for (auto& rival : World()["rivals"].All())
        ladder.push_back({{"rankData", RankDataOf(OnLadder(rival, t.player))},
                          {"defenseData", DefenseOf(rival)},
                          {"worldwar", {{"campId", rival["campId"]}}}});
    auto own = Standing(t)["rankNumber"].Int();
    if (own > 0)
        ladder.push_back({{"rankData", Standing(t)},
                          {"defenseData", t.response["defenseData"]},
                          {"worldwar", {{"campId", std::as_const(t.player)["worldwar"]["campId"].Int()}}}});
    auto rankOf = [](const Json& entry) { return entry["rankData"]["rankNumber"].Int(); };
    std::ranges::sort(ladder, {}, rankOf);
    for (auto* list : {"top1", "top2"}) t.response[list] = Json::List();
    for (auto& entry : ladder) {
        if (rankOf(entry) <= topListSize) t.response["top1"].Add(entry);
        if (rankOf(entry) < own && rankOf(entry) >= own - opponentCount) t.response["top2"].Add(entry);
    }
    t.player["pvp"]["loseList"] = Json::Map();  // delivered by the login
}

void GetMatches(Transaction& t) {
    auto fought =
        std::ranges::count_if(t.player["pvp"]["matchList"].All(), [](const Json& match) { return match["state"].IsTrue(); });
    bool isFree = fought >= opponentCount || IsAdvanced(t) || (t.Param(0).Int() == Renewal && IsPromotionDue(t));
    if (t.Param(0).Int() == Paid && !isFree) t.PayCharge(Numbered("PVP_CHARGE_", fought));
    if (t.Param(0).Int() == Paid || isFree) DrawOpponents(t);
    t.response["items"] = t.ChangedItems();
    t.response["matchList"] = t.player["pvp"]["matchList"];
    t.response["rankNumber"] = Standing(t)["rankNumber"];
}

void ReceiveDefenseReward(Transaction& t) {
    auto* report = t.player["pvp"]["defensesList"].Find("id", t.Param(1));
    Require(report && (*report)["state"].Int() == DefenseWin, Code::DataNotFound);
    Require(!(*report)["reward"].IsTrue(), Code::RepeatOperation);
    (*report)["reward"] = true;
    t.response["DiffMatchData"] = *report;
    t.Grant(items::diamond, IntParameter("PVP_DEFENSE_REWARD"));
    t.response["DiffItemData"] = t.ChangedItems();
}

// In the Throne League the rewards for rank and tier accrue with the time since the last collection. Below it, each week earns
// them, and they wait, also for a player who enters the league before collecting them.
void StartWeek(Transaction& t) {
    auto& since = Standing(t)["diffTime"];
    if (since.Int() > 0 && !IsAdvanced(t)) t.State("earlierArenaWeeks") += 1;
    if (since.Int() <= 0 && Standing(t)["rankNumber"].Int() > 0) since = t.now - IntParameter("THRONE_ACCUMULATE_TIME");
    Standing(t)["attackWin"] = 0;
}

void ReceiveThroneReward(Transaction& t) {
    auto since = Standing(t)["diffTime"].Int();
    std::int64_t elapsed = t.now - since, fullTime = IntParameter("THRONE_ACCUMULATE_TIME");
    Require(since > 0 && (!IsAdvanced(t) || elapsed >= IntParameter("THRONE_ACCUMULATE_OFTEN")), Code::TimeError);
    auto time = IsAdvanced(t) ? std::min(elapsed, fullTime) : fullTime;
    time += fullTime * std::exchange(t.State("earlierArenaWeeks"), 0).Int();
    auto grant = [&](const Json& row) {
        auto& rest = t.State("throneRest")[row["reward_id"].String()];  // less than one item; it counts for the next collection
        auto earned = row["reward_count"].Int() * time + rest.Int();
        rest = earned % fullTime;
        t.Grant(row["reward_id"], earned / fullTime);
    };
    if (auto& reward = RankReward(Standing(t)["rankNumber"])) grant(reward);
    grant(Tier(t));
    t.response["DiffTime"] = Standing(t)["diffTime"] = IsAdvanced(t) ? t.now : 0;
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["CollectList"] = t.TakeGranted();
}

void StartFight(QuestRun& run) {
    if (run.request["PvpType"].Int() == Friendly) return;
    RequireOpen(run);
    bool isRevenge = run.request["PvpType"].Int() == FightBack;
    auto bought = EntriesBought(run);
    CountEntry(run, EntriesLeft(run) - (isRevenge ? bought : 0));  // bought attempts are for attacks only
}

// Selects the rewards: 1 for a stronger opponent, 2 for an equal, 3 for a weaker one and 4 for a revenge.
int GradeOf(Transaction& t, const Json& match, bool isRevenge) {
    auto lead = double(match["rankData"]["rankScore"].Int() - Score(t));
    return isRevenge ? 4 : lead >= Parameter("PVP_STANDARD_1") ? 1 : lead > Parameter("PVP_STANDARD_2") ? 2 : 3;
}

void RewardWin(Transaction& t, const Json& match, bool isRevenge) {
    int grade = GradeOf(t, match, isRevenge);
    auto gain = IntParameter(Numbered("PVP_WIN_SCORE_", grade));
    auto stake = float(Row("Character", match["rankData"]["level"])["pvp"].Int());
    t.Grant(items::money, std::int64_t(std::nearbyint(float(Parameter(Numbered("PVP_RESOURCE_", grade))) * stake)));
    t.Grant(arenaCoin, IntParameter(Numbered("PVP_WIN_TAMB_", grade)));
    t.response["diffRankScore"] = gain;
    Standing(t)["rankScore"] += gain;
    t.response["weeklyAttackWin"] = Standing(t)["attackWin"] += 1;
    t.response["dailyAttackWin"] = t.player["pvp"]["attackWinCount"] += 1;
    while (IsPromotionDue(t) && (!Tier(t)["opponent"] || Tier(t)["opponent"] == match["rankData"]["userId"])) {
        Standing(t)["rankStar"] += 1;
        t.Grant(Tier(t)["reward_id"], Tier(t)["reward_count"]);
    }
    t.response["DiffItemDetail"]["item"] = t.TakeGranted();
    RecordTiers(t);
    t.response["careerRecordMap"]["badge"]["10"] = t.player["record"]["badgeMap"]["10"]["recordMap"];
    UpdateRank(t);
}

void RestoreSecurity(Transaction& t, const std::string& areaId) {
    if (!t.player["record"]["mainstoryMap"].Has(areaId)) return;
    auto& area = t.player["record"]["mainstoryMap"][areaId];
    area["security"] = std::min<double>(fullSecurity, area["security"].Number() + Parameter("PVP_DEFENSE_FAILURE_SECURITY"));
    t.response["DiffMainstoryData"][areaId] = area;
}

void FinishFight(QuestRun& run) {
    auto& t = run.t;
    t.response["QuestStar"] = EarnedStars(run);
    if (run.request["PvpType"].Int() == Friendly) return;
    bool isRevenge = run.request["PvpType"].Int() == FightBack;
    auto* stored = t.player["pvp"][isRevenge ? "defensesList" : "matchList"].Find("id", run.request["PvpMatchId"]);
    // The player may have chosen an opponent before the new day's list arrived.
    if (!stored) stored = t.State("formerOpponents").Find("id", run.request["PvpMatchId"]);
    Require(stored, Code::DataNotFound);
    Require((*stored)["state"].Int() != Win, Code::RepeatOperation);
    (*stored)["state"] = run.won ? Win : Lose;
    const Json match = t.response["DiffMatchData"] = *stored;
    if (run.won) RewardWin(t, match, isRevenge);
    if (run.won && isRevenge) RestoreSecurity(t, match["mainstoryId"].String());
    for (auto* key : {"rankScore", "rankStar", "rankNumber", "diffTime"}) t.response[key] = Standing(t)[key];
}

const Rule rules[] = {{Cmd::GetPvp, &GetPvp},
                      {Cmd::MatchList, &GetMatches},
                      {Cmd::DefenseReward, &ReceiveDefenseReward},
                      {Cmd::PvpLeaderboardReward, &ReceiveThroneReward}};
const QuestKind kinds[] = {{{QuestType::Pvp}, &StartFight, &FinishFight}};
const Hook hooks[] = {{When::NewWeek, &StartWeek}, {When::NewDay, &StartDay}, {When::Login, &RefreshStanding}};

}  // namespace
}  // namespace localserver::arena
