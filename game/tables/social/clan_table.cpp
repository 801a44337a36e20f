#include "game/tables/social/clan_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ClanData)
TABLE_FILE("Clan", GameTable::Clan)

}  // namespace game
