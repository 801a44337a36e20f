/*
 * Registers the purchase tracking row and looks it up by product id.
 */
#include "game/tables/shops/tracking_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(TrackingData)
TABLE_FILE(GameTable::Tracking)

const Shared<const TrackingData>& GameTable::TrackingData(int id) { return Tracking->Get(id); }

}  // namespace game
