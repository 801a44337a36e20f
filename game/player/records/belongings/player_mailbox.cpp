#include "game/player/records/belongings/player_mailbox.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(MailData)
REGISTER(PlayerMailbox)

}  // namespace game
