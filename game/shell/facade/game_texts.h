// Localized messages and parameter table values.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"
#include "runtime/base/format.h"
#include "runtime/device/device.h"

namespace game {

struct GameTexts {
    // Formats a message. Never throws: on failure it returns "N/A", and logs an error unless the message table is not
    // loaded yet.
    static std::string GetMessage(std::string_view id, std::span<const FormatArg> values);
    template <class... T> static std::string GetMessage(std::string_view id, const T&... values) {
        const FormatArg all[] = {values..., ""};
        return GetMessage(id, std::span(all, sizeof...(T)));
    }
    // The message whose id is the enumerator's StringAttribute.
    template <Enumerated E, class... T> static std::string GetEnumMessage(E enumValue, const T&... values) {
        auto* id = EnumUtils::Attribute<StringAttribute>(enumValue);
        return GetMessage(id ? id->Value : "", values...);
    }

    static float GetParameterTableValue(std::string_view key);  // throws for an unknown key
    // Whether the text contains a forbidden word of that level or lower.
    static bool IsForbiddenWord(const std::string& value, int forbiddenWordType);

    // The languages in which this edition has texts.
    static const std::vector<SystemLanguage>& AvailableLanguages();
    static SystemLanguage GetDefautlLanguages(SystemLanguage userLanguage);  // for a device language; i.e. default
    static std::string GetDefaultLanguageString(SystemLanguage userLanguage);
    static std::string GetLanguageString(SystemLanguage language);
    static void SetFontFallbackList(SystemLanguage language);  // moves that language's font to the front

    // Battle dialogues that the player has seen.
    static bool IsStoryPlayed(int id);
    static void SavePlayedStory(int id);
};

}  // namespace game
