#include "localserver/world.h"

#include <algorithm>
#include "localserver/calendar.h"
#include "localserver/served.h"
#include "localserver/tables.h"

namespace localserver {

const Json& World() {
    // One copy for each language: the world is first read before the client has named its own.
    if (ServesEnglish()) {
        static const Json english = ReadServed("world", 0);
        return english;
    }
    static const Json world = ReadServed("world", 0);
    return world;
}

Json::List RivalsNearLevel(std::int64_t level) {
    auto rivals = World()["rivals"].All();
    std::ranges::stable_sort(rivals, {}, [=](const Json& rival) { return std::abs(rival["level"].Int() - level); });
    return rivals;
}

const Json& RankReward(const Json& arenaRank) {
    constexpr int arena = 1;
    auto rank = arenaRank.Int();
    for (auto& [id, row] : Rows("LeaderboardReward"))
        if (row["type_id"].Int() == arena && rank >= row["rank_min"].Int() && rank <= row["rank_max"].Int()) return row;
    return Row("LeaderboardReward", 0);
}

Json MedalsOf(const Json& arenaRank) {
    Json medals = Json::List();
    if (auto& reward = RankReward(arenaRank)) medals.Add(reward["badge_id"]);
    return medals;
}

Json UserInfoOf(const Json& rival, std::int64_t now) {
    auto* clan = World()["clans"].Find("uid", rival["clan"]);
    Json topDecks, deck = DefenseOf(rival)["enemyBattleUnits"];
    for (auto* mode : {"4", "5", "6", "7", "8", "10", "15", "11:201", "11:203", "25:203"}) topDecks[mode] = deck;
    return {{"userid", rival["id"]},
            {"uiid", rival["uiid"]},
            {"username", rival["name"]},
            {"lv", rival["level"]},
            {"titles", MedalsOf(rival["pvp"]["rankNumber"])},
            {"symbols", rival["symbol"]},
            {"worldwar", {{"campId", rival["campId"]}}},
            {"intro", rival["intro"].String()},
            {"loginTime", now - rival["idleHours"].Int() * hour},
            {"corpsScore", rival["corpsScore"]},
            {"mainstory", rival["mainstory"]},
            {"tower", rival["tower"]},
            {"pvp", rival["pvp"]},
            {"topDeckMap", topDecks},
            {"clanName", clan ? (*clan)["name"].String() : ""}};
}

Json RankDataOf(const Json& rival) {
    Json rank = rival["pvp"];
    rank["userId"] = rival["id"];
    for (auto* key : {"uiid", "name", "level", "symbol", "corpsScore"}) rank[key] = rival[key];
    return rank;
}

std::int64_t PowerInArena(const Json& power, const Json& level) {
    auto powerOf = [](const Json& of) { return Row("Character", of)["lv_multiple"].Int(); };
    return power.Int() * powerOf(IntParameter("PVP_PLAYER_DEFENSE_LEVEL")) / powerOf(level);
}

Json DefenseOf(const Json& rival) {
    constexpr std::size_t deckSize = 6;
    Json defense{{"cardDeckScore", PowerInArena(rival["deckScore"], rival["level"])},
                 {"battleFieldKey", rival["field"]},
                 {"cardDeckIndex", "401"}};
    for (auto* list : {"heroes", "soldiers", "items", "links"}) defense["enemyBattleUnits"][list] = Json::List();
    auto& heroes = rival["heroes"].All();
    for (std::size_t i = 0; i < deckSize; ++i) defense["positionsMap"][std::to_string(i + 1)] = i;
    for (auto& unit : heroes)
        defense["enemyBattleUnits"]["heroes"].Add({{"uid", "e" + unit.String()},
                                                   {"cardId", unit},
                                                   {"level", rival["level"]},
                                                   {"amount", 1},
                                                   {"equipments", Json::List()},
                                                   {"slaves", ""}});
    defense["enemyUnitBuff"]["skinBuffMap"] = Json::Map();
    return defense;
}

Json MatchOf(const Json& rival, std::int64_t now) {
    constexpr int moneyPerLevel = 60;
    return {{"id", "m_" + rival["id"].String()},
            {"state", 0},
            {"rankData", RankDataOf(rival)},
            {"defenseData", DefenseOf(rival)},
            {"reward", false},
            {"time", now},
            {"mainstoryId", "101"},
            {"resource", {{"101", rival["level"].Int() * moneyPerLevel}}}};
}

}  // namespace localserver
