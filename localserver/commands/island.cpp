// Island exploration. A block's content is drawn when it is flipped, and a new island starts every week.
#include "localserver/quests.h"

namespace localserver::island {
namespace {

constexpr int explorationPoints = 10030, firstPoints = 60, dailyPoints = 10, islandChapter = 102;
constexpr int blockCount = 7, exitNode = 7;  // the exit's reward is the floor's bonus
constexpr int flipsBeforeExit = 2;

Json HiddenFloor() {
    Json floor = Json::Map();
    for (int block = 1; block <= blockCount; ++block) floor[Numbered("node_", block)] = 0;
    return floor;
}

// The first floor of the group after this one; after the last group, that of the first.
const Json& FirstFloorAfter(std::int64_t groupId) {
    auto& floors = Rows("ExploreReward");
    for (auto& [id, floor] : floors)
        if (floor["group_id"].Int() > groupId) return floor;
    return floors.begin()->second;
}

void RenewIsland(Transaction& t) {
    auto& island = t.player["island"];
    auto& floor = FirstFloorAfter(island["groupId"].Int());
    island["groupId"] = floor["group_id"];
    island["map"] = {{floor["id"].String(), HiddenFloor()}};
}

const Json& UnlockingQuest() { return Row("Mainstory", islandChapter)["que_limit"]; }

void GrantDailyPoints(Transaction& t) {
    if (t.HasCleared(UnlockingQuest())) t.Grant(explorationPoints, dailyPoints);
}

void GrantFirstPoints(QuestRun& run) {
    if (run.firstClear && run.quest["id"] == UnlockingQuest()) run.t.Grant(explorationPoints, firstPoints);
}

int DrawNode(Transaction& t, const Json& floor) {
    std::vector<int> hidden;
    for (int node = 1; node <= blockCount; ++node) hidden.push_back(node);
    for (auto& [block, node] : floor.Entries()) std::erase(hidden, node.Int());
    if (blockCount - std::ssize(hidden) < flipsBeforeExit) std::erase(hidden, exitNode);
    return hidden.at(std::size_t(t.Random(std::ssize(hidden))));
}

void FlipBlock(Transaction& t) {
    auto& row = RequireRow("ExploreReward", t.Param(0));
    auto floorId = t.Param(0).String(), block = Numbered("node_", t.Param(1).Int());
    auto& island = t.player["island"];
    Require(std::as_const(island)["map"][floorId].Has(block), Code::ParameterError);
    auto& floor = island["map"][floorId];
    Require(floor[block].Int() < 1, Code::RepeatOperation);

    int node = DrawNode(t, floor);
    floor[block] = node;
    auto& next = Row("ExploreReward", row["id"].Int() + 1);
    if (node == exitNode && next["group_id"] == row["group_id"]) island["map"][next["id"].String()] = HiddenFloor();
    t.response["map"] = island["map"];

    t.Pay(explorationPoints, row["explore_count"]);
    if (auto& item = row[Numbered("reward_item_id_", node)]; item.Int() > 0) {
        t.Grant(item, row[Numbered("reward_item_count_", node)]);
        t.response["RewardList"] = t.TakeGranted();
    }
    t.response["items"] = t.ChangedItems();
}

const Rule rules[] = {{Cmd::GetIslandReward, &FlipBlock}};
const Hook hooks[] = {{When::NewWeek, &RenewIsland},
                      {When::Login, [](Transaction& t) { t.player["island"]["deadlineTime"] = NextWeek(t.now) - 1; }},
                      {When::NewPlayer, &GrantDailyPoints},
                      {When::NewDay, &GrantDailyPoints}};
const QuestWonHook wonHook(&GrantFirstPoints);

}  // namespace
}  // namespace localserver::island
