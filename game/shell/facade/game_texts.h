// Texts in the player's language, and the numbers of the parameter table.
#pragma once
#include "game/common.h"
#include "runtime/base/format.h"
#include "runtime/device/device.h"

namespace game {

struct GameTexts {
    // A message with its places filled. It never throws: what cannot be told reads "N/A", and is logged unless the texts are
    // still to come.
    static std::string GetMessage(std::string_view id, std::span<const Writable> values);
    template <class... T> static std::string GetMessage(std::string_view id, const T&... values) {
        const Writable all[] = {values..., ""};
        return GetMessage(id, std::span(all, sizeof...(T)));
    }

    static float GetParameterTableValue(std::string_view key);  // throws if there is none
    // Whether it contains a word of a list up to that level.
    static bool IsForbiddenWord(const std::string& value, int forbiddenWordType);

    // The languages in which this edition has texts.
    static const std::vector<SystemLanguage>& AvailableLanguages();
    static SystemLanguage GetDefautlLanguages(SystemLanguage userLanguage);  // for a device of that language
    static std::string GetDefaultLanguageString(SystemLanguage userLanguage);
    static std::string GetLanguageString(SystemLanguage language);
    static void SetFontFallbackList(SystemLanguage language);  // its font is asked first

    // Dialogues of battles that the player has seen.
    static bool IsStoryPlayed(int id);
    static void SavePlayedStory(int id);
};

}  // namespace game
