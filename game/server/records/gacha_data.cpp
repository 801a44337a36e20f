/*
 * Registers the summon pool records and tells whether a pool's quest condition is met.
 */
#include "game/server/records/gacha_data.h"

#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(ShowData)
REGISTER(ProbData)
REGISTER(BonusData)
REGISTER(ChooseData)
REGISTER(GachaData)
REGISTER(DNewbieList)

bool GachaData::IsQuestUnlock() const { return !questId || Game::HasQuestClear(questId); }

}  // namespace game
