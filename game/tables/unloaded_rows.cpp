/*
 * Registers the row structs declared in the header with the runtime's type system.
 */
#include "game/tables/unloaded_rows.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(LegionSymbolRow)
REGISTER(PvpDeckRow)
REGISTER(RecycleItemRow)
REGISTER(WMtRewardRow)
REGISTER(WorldWarTileRow)

}  // namespace game
