#include "game/tables/growth/hero_skin_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(HeroSkinData)
TABLE_FILE("HeroSkin", GameTable::HeroSkin)

const std::shared_ptr<const HeroSkinData>& GameTable::HeroSkinData(int id) { return HeroSkin->Get(id); }

}  // namespace game
