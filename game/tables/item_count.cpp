/*
 * Registers the pair of item id and amount that several tables share.
 */
#include "game/tables/item_count.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ItemCount)

}  // namespace game
