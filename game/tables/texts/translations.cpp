/*
 * Registers the translated text columns and picks one of them by language.
 */
#include "game/tables/texts/translations.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(Translations)

const std::string& Translations::GetValue(SystemLanguage language) const {
    // Plain Chinese counts as traditional. The result refers to a member, so it is valid only as
    // long as this object lives and its text is not changed.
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
