/*
 * Registers the reply that carries the forbidden words by level.
 */
#include "game/server/records/word_ban_list.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(DWordBanList)

}  // namespace game
