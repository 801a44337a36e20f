/*
 * Registers the message row type and its file, and serves single messages from the loaded table.
 */
#include "game/tables/texts/message_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(MessageData)
TABLE_FILE(GameTable::Message)

const Shared<const MessageData>& GameTable::MessageData(std::string_view id) { return Message->Get(id); }

}  // namespace game
