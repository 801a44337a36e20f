/*
 * Maps the runtime's language to a short code through a single switch, with English as the
 * fallback.
 */
#include "framework/core/utils/localization_utils.h"

namespace Norvane {

std::string_view LocalizationUtils::GetCountryCode(rt::SystemLanguage language) {
    using enum rt::SystemLanguage;
    switch (language) {
        // Plain Chinese shares the traditional code, so only an explicit ChineseSimplified yields
        // "chs".
        case Chinese:
        case ChineseTraditional: return "cht";
        case ChineseSimplified: return "chs";
        case French: return "fra";
        case German: return "deu";
        case Indonesian: return "idn";
        case Italian: return "ita";
        case Japanese: return "jp";
        case Korean: return "kr";
        case Spanish: return "esp";
        case Thai: return "tha";
        case Vietnamese: return "vie";
        default: return "en";
    }
}

}  // namespace Norvane
