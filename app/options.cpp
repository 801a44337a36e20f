/*
 * Turns the words of the command line into an Options value or throws UsageError. ParseOptions
 * lets Apply store the arguments first, which shows whether a script is named; if so, the script's
 * first line is applied next and the arguments once more on top. Apply matches one option at a
 * time and passes numbers, sizes, languages and server choices through small parsers that refuse
 * bad text. Checks that span several options come last, when all sources have been merged.
 */
#include "app/options.h"

#include <charconv>
#include <fstream>
#include <iterator>
#include <sstream>

namespace app {

const char* const usage = R"(Usage: ./play [OPTIONS]
  --language en|ko       the game's language; it is stored for later starts
  --player NAME          play a built-in account: veteran, newcomer or returning
  --size WxH             the window size (default 1280x720)
  --servers configured   connect to the servers in the connection settings, not to the embedded one
  --content DIR          the content root (default: content/ of this checkout)
  --data DIR             where saves and downloads are kept (default ~/.local/share/norvane)
  --scene NAME           the first scene (default bootup)
  --headless             no window, as fast as possible; needs --script or --seconds
  --seconds N            quit after this time
  --script FILE          play a script (docs/scripts.md) with a fresh data directory, then quit
  --shots DIR|none       where the script's screenshots go (default build/screenshots/SCRIPT)
  --record FILE.wav      record the sound instead of playing it (docs/sound.md)
  --battle FILE|SEED     simulate a battle (docs/battle_simulation.md), print its log and hash, then quit
  --seeds N              with --battle: fight it with N seeds and print how the lengths spread
  --soak N               audit N random battles, then quit
  --newcomer-days N      play a newcomer's first days, print what they bring, then quit
  --habits NAME          with --newcomer-days: how the newcomer plays (docs/progression.md)
  --index DIR            write DIR/index.json for a content server, then quit
  --pack FILE            pack the prompt map FILE.json into FILE, then quit
)";

namespace {

// The whole text must be the number: from_chars stops at the first character it can't use, so
// "12x" leaves end short of the text's end and is refused. Overflow is reported through error. The
// test is written as !(number > 0) so that a NaN, which compares false, is refused along with zero
// and negative numbers.
template <class T> T PositiveNumber(std::string_view text) {
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !(number > 0))
        throw UsageError("not a positive number: " + std::string(text));
    return number;
}

rt::Vector2 ParseSize(const std::string& text) {
    // Splits at the first x: "1280x720" gives "1280" and "720". In "1x2x3" the second part is
    // "2x3", which PositiveNumber refuses.
    auto x = text.find('x');
    if (x == text.npos) throw UsageError("--size takes a size such as 1280x720, not " + text);
    return {float(PositiveNumber<int>(text.substr(0, x))), float(PositiveNumber<int>(text.substr(x + 1)))};
}

rt::SystemLanguage ParseLanguage(const std::string& code) {
    if (code != "en" && code != "ko") throw UsageError("--language takes en or ko, not " + code);
    return rt::LanguageOf(code);
}

bool IsEmbedded(const std::string& servers) {
    if (servers != "embedded" && servers != "configured") throw UsageError("--servers takes embedded or configured");
    return servers == "embedded";
}

void Apply(const std::vector<std::string>& arguments, Options& options) {
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        auto& option = arguments[i];
        // Moves i on to the value, so that the loop's own ++i then steps past it. The reference
        // option was bound before that and still names the option in the error text.
        auto value = [&] {
            if (++i == arguments.size()) throw UsageError(option + " needs a value");
            return arguments[i];
        };
        if (option == "--help" || option == "-h") options.help = true;
        else if (option == "--headless") options.headless = true;
        else if (option == "--scene") options.scene = value();
        else if (option == "--script") options.script = value();
        else if (option == "--shots") options.shots = value();
        else if (option == "--record") options.record = value();
        else if (option == "--content") options.content = value();
        else if (option == "--data") options.data = value();
        else if (option == "--player") options.player = value();
        else if (option == "--pack") options.pack = value();
        else if (option == "--battle") options.battle = value();
        else if (option == "--seeds") options.seeds = PositiveNumber<int>(value());
        else if (option == "--soak") options.soak = PositiveNumber<int>(value());
        else if (option == "--newcomer-days") options.newcomerDays = PositiveNumber<int>(value());
        else if (option == "--habits") options.habits = value();
        else if (option == "--index") options.index = value();
        else if (option == "--language") options.language = ParseLanguage(value());
        else if (option == "--servers") options.embeddedServer = IsEmbedded(value());
        else if (option == "--seconds") options.seconds = PositiveNumber<double>(value());
        else if (option == "--size") options.size = ParseSize(value());
        else throw UsageError("unknown option " + option);
    }
}

// It may be a pipe.
std::string ReadScript(const std::string& file) {
    std::ifstream script(file);
    std::ostringstream text;
    // Inserting a buffer that yields no characters sets failbit, so an empty script is refused
    // just like one that can't be opened.
    if (!(text << script.rdbuf())) throw UsageError("there is no script " + file);
    return std::move(text).str();
}

std::vector<std::string> OptionsOfScript(std::string_view script) {
    constexpr std::string_view prefix = "# options:";
    if (!script.starts_with(prefix)) return {};
    // Without a line break, find gives npos and the whole text counts as the first line. The rest
    // is split at white space with no quoting, so a value in a script's options can't contain
    // blanks.
    std::istringstream line(std::string(script.substr(0, script.find('\n')).substr(prefix.size())));
    return {std::istream_iterator<std::string>(line), {}};
}

}  // namespace

Options ParseOptions(const std::vector<std::string>& arguments) {
    Options options;
    Apply(arguments, options);
    if (!options.script.empty()) {
        options.scriptText = ReadScript(options.script);
        // A --script in the script's own line loads nothing, since the text has been read already,
        // and the second pass puts the argument's name back.
        Apply(OptionsOfScript(options.scriptText), options);
        Apply(arguments, options);
    }
    // Zero seconds can only mean that the option was not given, because PositiveNumber refuses 0.
    if (options.headless && options.script.empty() && options.seconds == 0)
        throw UsageError("--headless needs --script or --seconds");
    return options;
}

}  // namespace app
