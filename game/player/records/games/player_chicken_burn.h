// The player's chicken burn minigame records.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct ChickenBurnData {
    int bet = 0;  // non-zero once played
    int type = 0;
    int score = 0;
    FIELDS(bet, type, score)
};

struct PlayerChickenBurn {
    std::vector<Shared<ChickenBurnData>> ChickenBurnList;  // class 1 first
    int Points = 0;
    FIELDS((ChickenBurnList, "chickenBurnList", InPlace), (Points, "chickenBurnScore"))

    Shared<ChickenBurnData> GetChickenBurnData(int classId) const;            // may be null
    void UpdateChickenBurnList(int classId, Shared<ChickenBurnData> source);  // ignores null
    void UpdateChickenBurnPoints(int points) { Points = points; }
};

}  // namespace game
