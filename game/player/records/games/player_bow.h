// The player's archery minigame records.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct BowStageData {
    int target = 0;
    int targetHit = 0;
    int bow = 0;  // arrows
    int bowUse = 0;
    int time = 0;
    int timeSpend = 0;
    int stats = 0;  // 1 once it was won
    int reward = 0;
    FIELDS(target, targetHit, bow, bowUse, time, timeSpend, stats, reward)

    BowStageData() = default;
    explicit BowStageData(const struct BowGameData& row);  // not played yet
};

struct BowData {
    int bet = 0;  // 1 once the player has entered
    OrderedMap<int, BowStageData> stagesDic;
    FIELDS(bet, stagesDic)
};

struct PlayerBow {
    std::vector<Shared<BowData>> BowList;  // class 1 first
    FIELDS((BowList, "bowList", InPlace))

    void UpdateBowList(int classId, Shared<BowData> source);  // ignores null
};

}  // namespace game
