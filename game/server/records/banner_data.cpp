#include "game/server/records/banner_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(BodyData)
REGISTER(BannerData)
REGISTER(DBannerList)

}  // namespace game
