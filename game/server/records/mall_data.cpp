#include "game/server/records/mall_data.h"

#include "game/server/records/gacha_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(MallData)
REGISTER(DMallList)

}  // namespace game
