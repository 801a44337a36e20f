// The tables of the sample game with some of their bytes changed: each is read, or refused with a DataError.
#include "game/tables/game_table.h"
#include "runtime/base/json.h"
#include "runtime/files/files.h"

using namespace rt;

static std::vector<std::pair<std::string, std::string>> FirstRows() {
    std::vector<std::pair<std::string, std::string>> tables;
    for (auto& file : ListFiles("content/tables/")) {
        auto text = ReadFile("content/tables/" + file).value();
        if (auto end = text.find("},\n", 2000); end != text.npos) text = text.substr(0, end) + "}]";
        tables.emplace_back(file.substr(0, file.find('.')), std::move(text));
    }
    return tables;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const auto tables = FirstRows();
    if (!size) return 0;
    auto [name, text] = tables[data[0] % tables.size()];
    for (std::size_t i = 1; i + 3 <= size; i += 3) text[(data[i] * 256u + data[i + 1]) % text.size()] = char(data[i + 2]);
    try {
        game::GameTable::FillTable(name, text);
    } catch (const DataError&) {}
    return 0;
}
