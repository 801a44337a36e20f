#include "game/player/records/belongings/player_item_data.h"

#include "game/player/records/belongings/player_item_inventory.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(WeaponTalentData)
REGISTER(PlayerItemData)
REGISTER(PlayerItemInventory)

}  // namespace game
