#include "game/player/records/games/player_chicken_burn.h"

#include "game/player/records/games/class_list.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(ChickenBurnData)
REGISTER(PlayerChickenBurn)

Shared<ChickenBurnData> PlayerChickenBurn::GetChickenBurnData(int classId) const { return AtClass(ChickenBurnList, classId); }

void PlayerChickenBurn::UpdateChickenBurnList(int classId, Shared<ChickenBurnData> source) {
    UpdateClass(EMiniGame::ChickenBurn, ChickenBurnList, classId, std::move(source));
}

}  // namespace game
