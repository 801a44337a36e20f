#include "game/player/records/player_data.h"

#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/games/player_bow.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/games/player_monster_arena.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/people/player_social.h"
#include "game/player/records/player_records.h"
#include "game/player/records/player_settings.h"
#include "game/player/records/player_star_crumb.h"
#include "game/player/records/player_stats.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerData)

}  // namespace game
