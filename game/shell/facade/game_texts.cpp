/*
 * Looks up messages and parameters in the game tables, searches text for forbidden words, and
 * remembers played stories in the preferences as one comma-separated text.
 */
#include "game/player/records/server_general_data.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/game_table.h"
#include "game/tables/texts/message_table.h"
#include "game/tables/texts/parameter_table.h"
#include "runtime/base/log.h"
#include "runtime/files/preferences.h"

namespace game {

std::string GameTexts::GetMessage(std::string_view id, std::span<const FormatArg> values) {
    if (!GameTable::Message) return "N/A";
    try {
        // The language is read on each call, so a change of language applies from the next message
        // on. An exception from the lookup or the formatting ends in the catch below.
        return Format(GameTable::Message->Get(id)->GetValue(Game::Settings().GameLanguage()), values);
    } catch (const std::exception& e) {
        LogError(Format("取得訊息表資料例外: {0}\n{1}", id, e.what()));  // no such message
        return "N/A";
    }
}

bool GameTexts::IsForbiddenWord(const std::string& value, int forbiddenWordType) {
    auto& general = Game::ServerGeneralData();
    if (!general || general->ForbiddenWords.empty()) {
        // "The forbidden words must be requested first"
        LogError("IsForbiddenWord: 需要先更新禁字表資料RequestForbiddenWords才能使用此功能");
        return false;
    }
    // Levels add up: type 2 searches the lists 0, 1 and 2. A level without a list is skipped, and
    // a word also matches inside a longer one.
    for (int level = 0; level <= forbiddenWordType; ++level) {
        auto* words = general->ForbiddenWords.Find(level);
        if (!words) continue;
        for (auto& word : *words)
            if (value.find(word) != value.npos) {
                LogInfo("IsForbiddenWord: value=" + value + ", word=" + word);
                return true;
            }
    }
    return false;
}

// The parameter table must be loaded before this is called, as there is no fallback like the one
// in GetMessage.
float GameTexts::GetParameterTableValue(std::string_view key) { return GameTable::Parameter->Get(key)->value; }

namespace {

constexpr auto StoryPlayedTag = "StoryPlayed";  // ids, separated by commas

}  // namespace

bool GameTexts::IsStoryPlayed(int id) {
    // The added commas make only whole ids match: in ",11,21," a search for ",1," finds nothing,
    // and the first and last ids need no special case.
    return ("," + Preferences::GetText(StoryPlayedTag) + ",").find(Format(",{0},", id)) != std::string::npos;
}

void GameTexts::SavePlayedStory(int id) {
    // Keeps each id in the list once, so replaying a story does not make the text grow.
    if (IsStoryPlayed(id)) return;
    auto played = Preferences::GetText(StoryPlayedTag);
    Preferences::SetText(StoryPlayedTag, played + (played.empty() ? "" : ",") + std::to_string(id));
}

}  // namespace game
