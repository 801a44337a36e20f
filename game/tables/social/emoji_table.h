// The emojis of the chat.
#pragma once
#include "game/tables/table.h"

namespace game {

// One emoji, with its icon and message. Index is the row's id from the data, not its position in
// the table.
struct EmojiData {
    int Index = 0;
    std::string IconName, Message;
    FIELDS((Index, "id"), (IconName, "icon"), (Message, "message"))
};

using Entity_Emoji = RowList<&EmojiData::Index, "Emoji">;

class EmojiTable : public Table<Entity_Emoji> {
public:
    explicit EmojiTable(Entity_Emoji rows) : Table("EmojiTable", std::move(rows)) {}
};

}  // namespace game
