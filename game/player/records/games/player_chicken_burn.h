// What the player did in the game of burning chickens.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct ChickenBurnData {
    int bet = 0;  // other than 0 once it was played
    int type = 0;
    int score = 0;
    FIELDS(bet, type, score)
};

struct PlayerChickenBurn {
    std::vector<Shared<ChickenBurnData>> ChickenBurnList;  // class 1 first
    int Points = 0;
    FIELDS((ChickenBurnList, "chickenBurnList", InPlace), (Points, "chickenBurnScore"))

    Shared<ChickenBurnData> GetChickenBurnData(int classId) const;            // or none
    void UpdateChickenBurnList(int classId, Shared<ChickenBurnData> source);  // none changes nothing
    void UpdateChickenBurnPoints(int points) { Points = points; }
};

}  // namespace game
