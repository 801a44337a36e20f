// Mutates the sample tables. Each input must either load or be rejected with a DataError.
#include <filesystem>

#include "game/tables/game_table.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    static rt::LogWatch quiet;
    static const auto files = rt::ListFiles("content/tables");
    if (files.empty()) std::abort();
    if (!size) return 0;
    auto& file = files[data[0] % files.size()];
    // Truncated to keep the fuzzer fast.
    auto text = rt::ReadFile("content/tables/" + file).value().substr(0, 4000);
    text.resize(text.rfind('}') + 1);  // empty if there is no brace
    text += ']';
    for (std::size_t i = 1; i + 2 < size; i += 3) text[std::size_t(data[i] << 8 | data[i + 1]) % text.size()] = char(data[i + 2]);
    try {
        game::GameTable::FillTable(std::filesystem::path(file).stem().string(), text);
    } catch (const rt::DataError&) {}
    quiet.lines.clear();
    return 0;
}
