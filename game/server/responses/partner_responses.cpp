/*
 * Registers the sign-in responses, whose mode keeps the default value from DBase.
 */
#include "game/server/responses/partner_responses.h"

#include "game/player/records/progress/career_quest_records.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DSelvarLogin)
REGISTER(DQihooLogin)
REGISTER(DQihooLog)
REGISTER(DLoginCheck)

}  // namespace game
