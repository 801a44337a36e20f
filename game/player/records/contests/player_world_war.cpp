#include "game/player/records/contests/player_world_war.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerTileData)
REGISTER(BaseCampData)
REGISTER(BaseTileData)
REGISTER(CampGuildData)
REGISTER(TreasureData)
REGISTER(PlayerWorldWar)

void WorldWarOverviewData::UpdateWarDetail(int timeNum) {
    if (this->timeNum != timeNum) tmpTileMap.clear();
    this->timeNum = timeNum;
}

}  // namespace game
