// Included by a table's source file: parses rows and registers the table with its file.
#pragma once
#include "framework/core/utils/string_extension.h"
#include "game/tables/game_table.h"
#include "game/tables/tokens.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"
#include "runtime/base/unknown_keys.h"

namespace game {

// Logs the columns of a file that the game does not know. Those that a table has without being read are left out.
void LogUnknownColumns(std::string_view file, const UnknownKeys& columns);

template <auto key, FileName file, class Row> void RowList<key, file, Row>::FromJson(std::string_view text) {
    std::vector<RowPtr> rows;
    LogUnknownColumns(ASSET_NAME, ReadJsonAndKeys(text, ASSET_NAME, *TypeOf<decltype(rows)>(), &rows));
    for (auto& row : rows)
        if (!row) throw DataError(std::string(ASSET_NAME) + ": a row is null");
    param = std::move(rows);
    LoadDictionaryData();
}

template <class T> T ReadTable(std::string_view text) {
    typename T::Rows rows;
    rows.FromJson(text);
    return T(std::move(rows));
}

template <class T> std::string RowToString(const T& table, std::string_view key) {
    if constexpr (std::is_same_v<typename T::LookupKey, std::string_view>)
        return StringExtension::AllFieldToString(*table.Get(key));
    else return StringExtension::AllFieldToString(*table.Get(ParseInteger(key)));
}

template <auto& slot> bool GameTable::AddFile() {
    using T = std::remove_reference_t<decltype(slot)>::Table;
    Files()[T::Rows::ASSET_NAME] = {[](std::string_view text) { slot.table = MakeShared<T>(ReadTable<T>(text)); },
                                    [](std::string_view key) { return game::RowToString(*slot, key); }};
    return true;
}

}  // namespace game

#define TABLE_FILE(slot) [[maybe_unused]] static const bool RT_JOIN(tableFile, __COUNTER__) = ::game::GameTable::AddFile<slot>();
