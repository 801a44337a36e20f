/*
 * Registers the version reply and the icon record it lists.
 */
#include "game/server/records/version_info.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(IconData)
REGISTER(DVersionInfo)

}  // namespace game
