/*
 * Registers the mailbox record and its MailData type with the runtime.
 */
#include "game/player/records/player_mailbox.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(MailData)
REGISTER(PlayerMailbox)

}  // namespace game
