// Included by a table's source file: parses rows and registers the table's file name.
#pragma once
#include "framework/core/utils/string_extension.h"
#include "game/tables/game_table.h"
#include "game/tables/tokens.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace game {

// Throws a DataError that names the file, the location and the reason.
template <class T> T ReadTable(std::string_view text, std::string_view file = "table") {
    typename T::Rows list{file, {}};
    FromJson(text, list.rows, file);
    for (auto& row : list.rows)
        if (!row) throw DataError(std::string(file) + ": a row is null");
    return T(std::move(list));
}

template <class T> std::string RowToString(const T& table, std::string_view key) {
    if constexpr (std::is_same_v<typename T::LookupKey, std::string_view>)
        return StringExtension::AllFieldToString(*table.Get(key));
    else return StringExtension::AllFieldToString(*table.Get(WholeNumber(key)));
}

template <auto& slot> bool GameTable::AddFile(std::string_view fileName) {
    using T = std::remove_reference_t<decltype(slot)>::Table;
    Files()[fileName] = {
        [](std::string_view text, std::string_view file) { slot.table = MakeShared<T>(ReadTable<T>(text, file)); },
        [](std::string_view key) { return game::RowToString(*slot, key); }};
    return true;
}

}  // namespace game

#define TABLE_FILE(fileName, slot) \
    [[maybe_unused]] static const bool RT_JOIN(tableFile, __COUNTER__) = ::game::GameTable::AddFile<slot>(fileName);
