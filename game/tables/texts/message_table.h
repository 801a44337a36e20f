// All player-facing texts, in every language.
#pragma once
#include "game/tables/table.h"
#include "game/tables/texts/translations.h"

namespace game {

struct MessageData : Translations {
    std::string Id;  // usually numeric, but may be any string
    FIELDS((Id, "id"), BASE(Translations))
};

using Entity_Message = RowList<&MessageData::Id, "Message">;

class MessageTable : public Table<Entity_Message> {
public:
    explicit MessageTable(Entity_Message rows) : Table("MessageTable", std::move(rows)) {}
};

}  // namespace game
