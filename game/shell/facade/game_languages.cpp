// The languages of this edition, and which one a device gets.
#include "framework/core/utils/localization_utils.h"
#include "framework/ui/controls/text/font_settings.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {

const std::vector<SystemLanguage>& GameTexts::AvailableLanguages() {
    static const std::vector<SystemLanguage> languages = {SystemLanguage::Korean};
    return languages;
}

SystemLanguage GameTexts::GetDefautlLanguages(SystemLanguage userLanguage) {
    auto wanted = userLanguage == SystemLanguage::Chinese ? SystemLanguage::ChineseTraditional : userLanguage;
    if (!std::ranges::count(AvailableLanguages(), wanted)) return SystemLanguage::Korean;
    LogInfo(Format("SystemLanguage:{0} GetDefautlLanguages: {1}", userLanguage, wanted));
    return wanted;
}

std::string GameTexts::GetDefaultLanguageString(SystemLanguage userLanguage) {
    return std::string(LocalizationUtils::GetCountryCode(GetDefautlLanguages(userLanguage)));
}

std::string GameTexts::GetLanguageString(SystemLanguage language) {
    switch (language) {
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseTraditional: return GetMessage("1423");
        case SystemLanguage::ChineseSimplified: return GetMessage("1424");
        case SystemLanguage::Japanese: return GetMessage("1425");
        case SystemLanguage::Korean: return GetMessage("1438");
        case SystemLanguage::Thai: return GetMessage("1524");
        case SystemLanguage::Vietnamese: return GetMessage("1525");
        case SystemLanguage::Indonesian: return GetMessage("1530");
        case SystemLanguage::French: return GetMessage("1531");
        case SystemLanguage::German: return GetMessage("1532");
        case SystemLanguage::Spanish: return GetMessage("1533");
        case SystemLanguage::Italian: return GetMessage("1534");
        default: return GetMessage("1426");
    }
}

void GameTexts::SetFontFallbackList(SystemLanguage language) {
    auto& [languages, fonts] = FontSettings::Instance();
    auto place = std::size_t(std::ranges::find(languages, language) - languages.begin());
    auto order = fonts;
    if (place < order.size()) std::rotate(order.begin(), order.begin() + long(place), order.begin() + long(place) + 1);
    SetFallbackFonts(std::move(order));
}

}  // namespace game
