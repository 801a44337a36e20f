#include "game/tables/unloaded_rows.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(Entity_LegionSymbol)
REGISTER(Entity_PvpDeck)
REGISTER(Entity_RecycleItem)
REGISTER(Entity_WMtReward)
REGISTER(Entity_WorldWarTile)

}  // namespace game
