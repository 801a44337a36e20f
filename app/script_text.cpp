/*
 * Turns a line of script into the text expected on the screen. ExpectedText returns plain text as
 * it is; for text starting with @ it takes words with TakeWord, looks up the message and strips
 * the markup. Arguments go through ExpectedText too, so messages can nest.
 */
#include "app/script_text.h"

#include "framework/core/default_res_string.h"
#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/game_table.h"
#include "game/tables/texts/message_table.h"
#include "runtime/base/utf.h"
#include "runtime/draw/markup.h"

namespace rt {
namespace {

std::string FormatMessage(std::string_view id, std::span<const FormatArg> arguments) {
    using namespace game;
    auto language = Game::Settings().GameLanguage();
    if (auto row = GameTable::Message ? GameTable::Message->Find(id) : nullptr) return Format(row->GetValue(language), arguments);
    return Norvane::DefaultResString::Get(std::string(id), language, {arguments.begin(), arguments.end()});
}

}  // namespace

// An unclosed quote takes the rest of the line. The word is a view into the caller's text, which
// must outlive it.
std::string_view TakeWord(std::string_view& line) {
    line = Trimmed(line);
    bool quoted = line.starts_with('"');
    if (quoted) line.remove_prefix(1);
    auto end = std::min(quoted ? line.find('"') : line.find_first_of(" \t"), line.size());
    auto word = line.substr(0, end);
    line = Trimmed(line.substr(std::min(end + 1, line.size())));
    return word;
}

std::string ExpectedText(std::string_view text) {
    constexpr std::size_t maxPlaceholders = 10;
    if (!text.starts_with('@')) return std::string(text);
    auto id = TakeWord(text).substr(1);
    // Padding to ten arguments makes placeholders without a given one read *.
    std::vector<FormatArg> arguments;
    while (!text.empty()) arguments.emplace_back(ExpectedText(TakeWord(text)));
    while (arguments.size() < maxPlaceholders) arguments.emplace_back("*");
    return WithoutMarkup(FormatMessage(id, arguments));
}

std::string WithoutMarkup(std::string_view text) {
    std::string plain;
    for (char32_t c : ReadMarkup(text, {}, true).characters) AddCharacter(plain, c);
    return plain;
}

}  // namespace rt
