// Patrols.
#include "localserver/rules.h"

namespace localserver::patrols {
namespace {

Json& Patrol(Transaction& t, const Json& index) {
    auto* patrol = t.player["patrols"]["patrolList"].Find("index", index);
    Require(patrol, Code::DataNotFound);
    return *patrol;
}

void StartPatrol(Transaction& t) {
    for (auto& [index, heroes] : t.Param(0).Entries()) {
        auto& patrol = Patrol(t, index);
        patrol["patrolHero"] = heroes;
        patrol["patrolTime"] = t.now;
        t.response["DiffPatrolList"].Add(patrol);
    }
}

void FinishPatrol(Transaction& t) {
    constexpr int rewardPerMinute = 10;
    for (auto& index : t.Param(0).All()) {
        auto& patrol = Patrol(t, index);
        if (auto start = patrol["patrolTime"].Int(); start > 0) {
            auto minutes = std::min((t.now - start) / minute, Row("NewPatrol", index)["max_patrol_time"].Int());
            t.Grant(patrol["itemId"].Int(), minutes * rewardPerMinute);
            t.Count(Deed::FinishPatrol);
        }
        patrol["patrolHero"] = Json::List();
        patrol["patrolTime"] = 0;
        t.response["DiffPatrolList"].Add(patrol);
    }
    t.response["DiffItemData"] = t.ChangedItems();
    t.response["PatrolReward"] = t.TakeGranted();
}

const Rule rules[] = {{Cmd::StartPatrol, &StartPatrol}, {Cmd::PatrolDone, &FinishPatrol}};

}  // namespace
}  // namespace localserver::patrols
