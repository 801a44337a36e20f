#include "game/tables/texts/message_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(MessageData)
TABLE_FILE("Message", GameTable::Message)

const std::shared_ptr<const MessageData>& GameTable::MessageData(std::string_view id) { return Message->Get(id); }

const std::string& MessageData::GetValue(SystemLanguage language) const {
    switch (language) {
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseTraditional: return ValueCht;
        case SystemLanguage::ChineseSimplified: return ValueChs;
        case SystemLanguage::Japanese: return ValueJp;
        case SystemLanguage::Korean: return ValueKr;
        case SystemLanguage::Thai: return ValueTha;
        case SystemLanguage::Vietnamese: return ValueVie;
        case SystemLanguage::Indonesian: return ValueIdn;
        default: return ValueEn;
    }
}

}  // namespace game
