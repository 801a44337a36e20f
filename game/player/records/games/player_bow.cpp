#include "game/player/records/games/player_bow.h"

#include "game/player/records/games/class_list.h"
#include "game/tables/contests/bow_game_table.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(BowStageData)
REGISTER(BowData)
REGISTER(PlayerBow)

BowStageData::BowStageData(const BowGameData& row)
    : target(row.TargetAmount), bow(row.ArrowAmount), time(row.TimeLimit), timeSpend(row.TimeLimit) {}

void PlayerBow::UpdateBowList(int classId, Shared<BowData> source) {
    UpdateClass(EMiniGame::ArcheryField, BowList, classId, std::move(source));
}

}  // namespace game
