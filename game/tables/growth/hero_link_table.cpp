#include "game/tables/growth/hero_link_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(HeroLinkItem)
REGISTER(HeroLinkData)
TABLE_FILE("HeroLink", GameTable::HeroLink)

const std::shared_ptr<const HeroLinkData>& GameTable::HeroLinkData(int id) { return HeroLink->Get(id); }

}  // namespace game
