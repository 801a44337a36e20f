// Maps system languages to fonts.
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
    std::vector<FontPtr> UsedFontList;  // parallel to Languages
    FIELDS(Languages, UsedFontList)
};

// The game's languages; defaults to every member of the enumeration.
template <Enumerated T> struct NorvaneFontTemplateSettings {
    std::vector<T> launguages = EnumUtils::AllValues<T>();
};

}  // namespace Norvane
