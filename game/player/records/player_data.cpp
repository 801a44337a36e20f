#include "game/player/records/player_data.h"

#include "game/player/records/player_bow.h"
#include "game/player/records/player_buildings.h"
#include "game/player/records/player_card_inventory.h"
#include "game/player/records/player_chicken_burn.h"
#include "game/player/records/player_chicken_racing.h"
#include "game/player/records/player_clan.h"
#include "game/player/records/player_island.h"
#include "game/player/records/player_item_inventory.h"
#include "game/player/records/player_mailbox.h"
#include "game/player/records/player_monster_arena.h"
#include "game/player/records/player_purchase_data.h"
#include "game/player/records/player_pvp.h"
#include "game/player/records/player_records.h"
#include "game/player/records/player_settings.h"
#include "game/player/records/player_social.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/player_stats.h"
#include "game/player/records/player_temple.h"
#include "game/player/records/player_world_boss.h"
#include "game/player/records/player_world_war.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerData)

}  // namespace game
