// Every text that a player reads, in all languages.
#pragma once
#include "game/tables/table.h"
#include "game/tables/texts/translations.h"

namespace game {

struct MessageData : Translations {
    std::string Id;  // mostly digits, but any text
    FIELDS((Id, "id"), BASE(Translations))
};

class MessageTable : public Table<&MessageData::Id> {
public:
    explicit MessageTable(Rows rows) : Table("MessageTable", std::move(rows)) {}
};

}  // namespace game
