// A text in every supported language.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/device/device.h"

namespace game {

struct Translations {
    std::string ValueCht, ValueChs, ValueEn, ValueJp, ValueKr, ValueTha, ValueVie, ValueIdn;
    FIELDS((ValueCht, "value_cht"), (ValueChs, "value_chs"), (ValueEn, "value_en"), (ValueJp, "value_jp"), (ValueKr, "value_kr"),
           (ValueTha, "value_tha"), (ValueVie, "value_vie"), (ValueIdn, "value_idn"))

    // Falls back to English for an unsupported language. A missing translation stays empty.
    const std::string& GetValue(SystemLanguage language) const;
};

}  // namespace game
