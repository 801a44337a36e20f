#include "game/server/records/gacha_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ShowData)
REGISTER(ProbData)
REGISTER(BonusData)
REGISTER(ChooseData)
REGISTER(GachaData)
REGISTER(DNewbieList)

}  // namespace game
