// The two stadiums. Each offers two matches a day; the client fights the battle and reports the winner.
#include "localserver/quests.h"

namespace localserver::stadium {
namespace {

enum Outcome { None, Camp1, Camp2, Draw };

struct Arena {
    const char *record, *parameterPrefix;
    int star;      // of its units
    int campSize;  // in the first match; the second has one more
    bool admitsHumans;
};
constexpr Arena soldiers{"soldierWar", "SOLDIER_PVP", 1, 5, true}, monsters{"monsterArena", "MONSTER_PVP", 3, 3, false};
constexpr int matchesPerDay = 2;

const Arena& ArenaOf(const QuestRun& run) { return run.Type() == QuestType::SoldierWar ? soldiers : monsters; }

Json& MatchOf(QuestRun& run) {
    auto& match = RequireClass(run.t.player[ArenaOf(run).record]["arenaList"], run.request["BetNumber"]);
    Require(match["result"].Int() == None, Code::RepeatOperation);
    return match;
}

std::int64_t RequireOutcome(const Json& value) {
    Require(value.Int() >= Camp1 && value.Int() <= Draw, Code::ParameterError);
    return value.Int();
}

// An interrupted match can be watched again, with the bet that was placed first.
void PlaceBet(QuestRun& run) {
    RequireOpen(run);
    auto& match = MatchOf(run);
    if (match["bet"].Int() == None) match["bet"] = RequireOutcome(run.request["BetType"]);
    run.t.response["DiffArenaData"] = match;
}

void SettleBet(QuestRun& run) {
    constexpr int surrendered = 2;
    auto& match = MatchOf(run);
    auto bet = RequireOutcome(match["bet"]), result = RequireOutcome(run.request["BetResult"]);
    // Leaving is reported as a draw, and must not win a bet on one.
    if (run.request["Status"].Int() == surrendered && result == bet) result = bet == Camp1 ? Camp2 : Camp1;
    match["result"] = result;
    run.t.response["DiffArenaData"] = match;

    auto key = std::string(ArenaOf(run).parameterPrefix) + (result == bet ? "_WIN_" : "_LOSE_");
    run.t.Grant(IntParameter(key + "ITEM_ID"), IntParameter(key + "AMOUNT"));
    run.won = false;  // a right bet is not a battle won, so it advances no mission
}

Json DrawCamp(const Arena& arena, int size, std::mt19937_64& random) {
    constexpr int humanRace = 2;
    Json::List squads;
    for (auto& [id, unit] : Rows("BattleUnit"))
        if (unit["count"].Int() > 1 && unit["star"].Int() == arena.star &&
            (arena.admitsHumans || unit["unit_id"].Int() != humanRace))
            squads.push_back(unit["id"]);
    std::ranges::shuffle(squads, random);
    squads.resize(std::min(squads.size(), std::size_t(size)));
    return squads;
}

// Seeded by the day, so that every player gets the same matches.
void DrawMatches(Transaction& t) {
    std::mt19937_64 random(std::uint64_t(DayNumber(t.now)));
    for (auto& arena : {soldiers, monsters}) {
        auto& matches = t.player[arena.record]["arenaList"] = Json::List();
        for (int size = arena.campSize; size < arena.campSize + matchesPerDay; ++size)
            matches.Add({{"camp1", DrawCamp(arena, size, random)},
                         {"camp2", DrawCamp(arena, size, random)},
                         {"bet", None},
                         {"result", None}});
    }
}

const QuestKind kinds[] = {{{QuestType::MonsterArena, QuestType::SoldierWar}, &PlaceBet, &SettleBet}};
const Hook hooks[] = {{When::NewDay, &DrawMatches}};

}  // namespace
}  // namespace localserver::stadium
