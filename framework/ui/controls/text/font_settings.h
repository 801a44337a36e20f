// Which font serves which language of the system.
#pragma once
#include <vector>
#include "framework/core/utils/enum_utils.h"
#include "runtime/base/fields.h"
#include "runtime/device/device.h"
#include "runtime/draw/text_layout.h"

namespace Norvane {

struct FontSettings {
    static FontSettings& Instance();

    std::vector<SystemLanguage> Languages;
    std::vector<FontPtr> UsedFontList;  // of the language at the same place
    FIELDS(Languages, UsedFontList)
};

// The languages of the game, all of its enumeration unless the asset says otherwise.
template <Enumerated T> struct NorvaneFontTemplateSettings {
    std::vector<T> launguages = EnumUtils::AllValues<T>();
};

}  // namespace Norvane
