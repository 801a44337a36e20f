// Every text that a player reads, in all languages.
#pragma once
#include "game/tables/table.h"
#include "runtime/device/device.h"

namespace game {

struct MessageData {
    std::string Id;  // mostly digits, but any text
    std::string ValueCht, ValueChs, ValueEn, ValueJp, ValueKr, ValueTha, ValueVie, ValueIdn;
    FIELDS((Id, "id"), (ValueCht, "value_cht"), (ValueChs, "value_chs"), (ValueEn, "value_en"), (ValueJp, "value_jp"),
           (ValueKr, "value_kr"), (ValueTha, "value_tha"), (ValueVie, "value_vie"), (ValueIdn, "value_idn"))

    // A language without a column reads English. A text that has not been written yet stays empty.
    const std::string& GetValue(SystemLanguage language) const;
};

class MessageTable : public Table<&MessageData::Id> {
public:
    explicit MessageTable(Rows rows) : Table("MessageTable", std::move(rows)) {}
};

}  // namespace game
