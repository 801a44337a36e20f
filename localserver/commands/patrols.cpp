// Patrols. Collecting or changing the heroes pays out the output so far and restarts the patrol.
#include <cmath>

#include "localserver/commands/bonds.h"
#include "localserver/rules.h"

namespace localserver::patrols {
namespace {

Json& Patrol(Transaction& t, const Json& index) {
    auto* patrol = t.player["patrols"]["patrolList"].Find("index", index);
    Require(patrol, Code::DataNotFound);
    return *patrol;
}

// A golden five-star hero with bonds counts as a red one, with a star for each bond.
float HeroBonus(const Json& card) {
    auto& unit = Row("BattleUnit", card["cardId"]);
    auto color = unit["color"].Int(), star = unit["star"].Int();
    auto bonds = BondCount(card);
    if (color == quality::golden && star == maxStar && bonds > 0) {
        color = quality::red;
        star = bonds;
    }
    return float(GradeRow(color, star)["patrol_hero"].Number());
}

// In single precision, like the amount that the client shows.
float HourlyOutput(const Transaction& t, const Json& patrol) {
    constexpr int itemsByColumn[] = {109, 102, 101, 10001, 10050};
    auto column = std::ranges::find(itemsByColumn, patrol["itemId"].Int()) - itemsByColumn + 1;
    float bonus = 0;
    for (auto& uid : patrol["patrolHero"].All())
        if (auto* card = std::as_const(t.player)["cards"]["cardList"].Find("uid", uid)) bonus += HeroBonus(*card);
    return float(Row("Character", t.Level())[Numbered("patrol_", column)].Number()) * (1 + bonus);
}

std::int64_t Elapsed(const Transaction& t, const Json& patrol) {
    auto start = patrol["patrolTime"].Int();
    if (start <= 0) return 0;
    return std::clamp<std::int64_t>(t.now - start, 0, Row("NewPatrol", patrol["index"])["max_patrol_time"].Int() * minute);
}

bool IsCollectable(const Transaction& t, const Json& patrol) {
    return Elapsed(t, patrol) >= Row("NewPatrol", patrol["index"])["patrol_time"].Int() * minute;
}

void Restart(Transaction& t, const Json& index, const Json& heroes) {
    const Json before = Patrol(t, index);
    auto& rest = t.State("patrolRest")[index.String()];  // less than one item; it counts for the next collection
    auto output = double(float(Elapsed(t, before)) / hour * HourlyOutput(t, before)) + rest.Number();
    rest = output - std::floor(output);
    t.Grant(before["itemId"], std::int64_t(output));
    if (IsCollectable(t, before)) t.Count(MissionEvent::FinishPatrol);
    auto& patrol = Patrol(t, index);
    patrol["patrolHero"] = heroes;
    patrol["patrolTime"] = heroes.All().empty() ? 0 : t.now;
    t.response["DiffPatrolList"].Add(patrol);
}

void AddRewards(Transaction& t) {
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["PatrolReward"] = t.TakeGranted();
}

void RequireOnePatrolPerHero(Transaction& t) {
    Json assigned = Json::List();
    for (auto& patrol : std::as_const(t.player)["patrols"]["patrolList"].All())
        for (auto& uid : patrol["patrolHero"].All()) {
            Require(!assigned.Contains(uid), Code::RepeatCard);
            assigned.Add(uid);
        }
}

void StartPatrol(Transaction& t) {
    for (auto& [index, heroes] : t.Param(0).Entries()) {
        Require(std::ssize(heroes.All()) <= Patrol(t, index)["maxNumber"].Int(), Code::DeckCardLimit);
        for (auto& uid : heroes.All()) Require(IsHero(Row("BattleUnit", t.Card(uid)["cardId"])), Code::CardUnitError);
        const Json patrol = Patrol(t, index);
        if (std::ranges::is_permutation(heroes.All(), patrol["patrolHero"].All())) t.response["DiffPatrolList"].Add(patrol);
        else Restart(t, index, heroes);
    }
    RequireOnePatrolPerHero(t);
    AddRewards(t);
}

void FinishPatrol(Transaction& t) {
    for (auto& index : t.Param(0).All()) {
        const Json patrol = Patrol(t, index);
        Require(IsCollectable(t, patrol), Code::OutputNotFinish);
        Restart(t, index, patrol["patrolHero"]);
    }
    AddRewards(t);
}

void CheckStartTimes(Transaction& t) {
    for (auto& patrol : t.player["patrols"]["patrolList"].All()) LimitTime(patrol["patrolTime"], t.now);
}

const Rule rules[] = {{Cmd::StartPatrol, &StartPatrol}, {Cmd::PatrolDone, &FinishPatrol}};
const Hook loginHook(When::Login, &CheckStartTimes);

}  // namespace
}  // namespace localserver::patrols
