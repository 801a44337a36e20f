#include "game/tables/contests/pvp_tier_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(PvpTierData)
TABLE_FILE("PvpTier", GameTable::PvpTier)

const std::shared_ptr<const PvpTierData>& GameTable::PvpTierData(int id) { return PvpTier->Get(id); }

}  // namespace game
