/*
 * Registers the chat emoji row and looks it up by id.
 */
#include "game/tables/social/emoji_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(EmojiData)
TABLE_FILE(GameTable::Emoji)

const Shared<const EmojiData>& GameTable::EmojiData(int id) { return Emoji->Get(id); }

}  // namespace game
