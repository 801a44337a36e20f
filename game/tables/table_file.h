// For the source file of a table: how its rows are read, and which file they come from.
#pragma once
#include "game/tables/game_table.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace game {

// Throws a DataError that names the file, the place and the reason.
template <class T> T ReadTable(std::string_view text, std::string_view file = "table") {
    typename T::Rows list{file, {}};
    FromJson(text, list.rows, file);
    for (auto& row : list.rows)
        if (!row) throw DataError(std::string(file) + ": a row is null");
    return T(std::move(list));
}

template <auto& slot> bool GameTable::AddFile(std::string_view fileName) {
    using T = std::remove_reference_t<decltype(slot)>::Table;
    Readers()[fileName] = [](std::string_view text, std::string_view file) {
        slot.table = std::make_shared<const T>(ReadTable<T>(text, file));
    };
    return true;
}

}  // namespace game

#define TABLE_FILE(fileName, slot) \
    [[maybe_unused]] static const bool RT_JOIN(tableFile, __COUNTER__) = ::game::GameTable::AddFile<slot>(fileName);
