// The emojis of the chat.
#pragma once
#include "game/tables/table.h"

namespace game {

struct EmojiData {
    int Index = 0;
    std::string IconName, Message;
    FIELDS((Index, "id"), (IconName, "icon"), (Message, "message"))
};

class EmojiTable : public Table<&EmojiData::Index> {
public:
    explicit EmojiTable(Rows rows) : Table("EmojiTable", std::move(rows)) {}
};

}  // namespace game
