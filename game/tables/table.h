// The base of all design data tables. Each table has a header and a source file in the directory of its subject:
//
//  // emoji_table.h
//  struct EmojiData {                           // a row: each field, and its column in the file
//      int Index = 0;
//      std::string IconName, Message;
//      FIELDS((Index, "id"), (IconName, "icon"), (Message, "message"))
//  };
//  using Entity_Emoji = RowList<&EmojiData::Index, "Emoji">;  // the rows of the file "Emoji", by their Index
//
//  class EmojiTable : public Table<Entity_Emoji> {
//  public:
//      explicit EmojiTable(Entity_Emoji rows) : Table("EmojiTable", std::move(rows)) {}
//  };
//
//  // emoji_table.cpp, which includes table_file.h
//  REGISTER(EmojiData)
//  TABLE_FILE(GameTable::Emoji)
//  const Shared<const EmojiData>& GameTable::EmojiData(int id) { return Emoji->Get(id); }
//
// A row lists its key first, and leaves out unused columns. It computes derived values in AfterRead or on demand; an exception in
// AfterRead rejects the file. Files load in any order, so a table must not read another table while it loads.
#pragma once
#include <stdexcept>
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/format.h"
#include "runtime/base/ordered_map.h"

namespace game {

// Thrown for a missing row. The message names the table and the key.
struct MissingRow : std::runtime_error {
    using runtime_error::runtime_error;
};
// How a lookup handles a missing row: it throws, or returns null with or without a log line.
enum class IfMissing { Throw, ThrowWithId, LogError, LogWarning, ReturnNull };

class AnyTable {
public:
    explicit AnyTable(std::string_view name) : name(name) {}

protected:
    // `what` is the prefix of the key in the message: "id=", "group=" or empty.
    [[noreturn]] void Missing(std::string_view what, const FormatArg& key) const;
    void Miss(const FormatArg& key, IfMissing ifMissing) const;

private:
    std::string_view name;  // the table's class name
};

// A table file's name as a template argument.
template <std::size_t length> struct FileName {
    consteval FileName(const char (&name)[length]) { std::ranges::copy(name, text); }
    constexpr operator std::string_view() const { return {text, length - 1}; }
    char text[length];
};
[[noreturn]] void ThrowDuplicateKey(std::string_view file, const FormatArg& key);
void LogMissingParam(std::string_view file, const rt::Type& row, const FormatArg& key);

template <class Row, class Key> Row RowOf(Key Row::*);
template <class Row, class Key> Key KeyOf(Key Row::*);

// The rows of one table file. Rows are immutable, except in the few files whose list declares a non-const RowType.
template <auto key, FileName file, class RowType = const decltype(RowOf(key))> struct RowList {
    using Row = RowType;
    using RowPtr = Shared<Row>;
    using Key = decltype(KeyOf(key));
    using LookupKey = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    static constexpr std::string_view ASSET_NAME = file;
    std::vector<RowPtr> param;         // in file order
    OrderedMap<Key, RowPtr> dicParam;  // the same rows by key

    void FromJson(std::string_view text);  // throws DataError for a damaged file or a repeated key; see table_file.h
    void LoadDictionaryData() {
        dicParam.clear();
        for (auto& row : param) {
            auto [slot, isNew] = dicParam.Add((*row).*key);
            if (!isNew) ThrowDuplicateKey(ASSET_NAME, (*row).*key);
            *slot = row;
        }
    }
    RowPtr Get(LookupKey id) const {  // logs an error and returns null if missing
        if (auto* row = dicParam.Find(id)) return *row;
        LogMissingParam(ASSET_NAME, Row::rtType, id);
        return nullptr;
    }
};

// Stable sort by one field.
template <class Row, class Field, class Owner> void SortBy(std::vector<Shared<Row>>& rows, Field Owner::* field) {
    std::ranges::stable_sort(rows, {}, [&](auto& row) { return (*row).*field; });
}

// Rows are shared and may outlive their table.
template <class List> class Table : public AnyTable {
public:
    using Rows = List;
    using Row = typename List::Row;
    using RowPtr = typename List::RowPtr;
    using Key = typename List::Key;
    using LookupKey = typename List::LookupKey;

    Table(std::string_view name, List rows, IfMissing ifMissing = IfMissing::Throw)
        : AnyTable(name), DataMap(std::move(rows.dicParam)), ifMissing(ifMissing) {}

    const RowPtr& Get(LookupKey id) const { return Get(id, ifMissing); }
    const RowPtr& Get(LookupKey id, IfMissing ifMissing) const {
        if (auto* row = DataMap.Find(id)) return *row;
        Miss(id, ifMissing);
        static const RowPtr empty;
        return empty;
    }
    RowPtr Find(LookupKey id) const {  // null if missing, regardless of IfMissing
        auto* row = DataMap.Find(id);
        return row ? *row : nullptr;
    }
    template <class Test> RowPtr First(Test test) const {  // or null
        for (auto& [id, row] : DataMap)
            if (test(*row)) return row;
        return nullptr;
    }
    // Returns a new list in file order.
    template <class Test> std::vector<RowPtr> Where(Test test) const {
        std::vector<RowPtr> found;
        for (auto& [id, row] : DataMap)
            if (test(*row)) found.push_back(row);
        return found;
    }
    // For tables sorted by a field: the last row that a value has reached, and the next row. Either may be null.
    template <class Field, class Owner> std::pair<RowPtr, RowPtr> GetReached(Field Owner::* field, std::int64_t value) const {
        RowPtr reached;
        for (auto& [id, row] : DataMap) {
            if ((*row).*field > value) return {reached, row};
            reached = row;
        }
        return {reached, nullptr};
    }

    OrderedMap<Key, RowPtr> DataMap;  // in file order

protected:
    // Rows grouped by a field, built once:  groups(GroupBy(&SkillData::SkillGroup))
    // InGroup with a `what` prefix throws MissingRow for a missing group.
    template <class Group> using Groups = OrderedMap<Group, std::vector<RowPtr>>;
    template <class Field, class Owner> Groups<Field> GroupBy(Field Owner::* field) const {
        Groups<Field> groups;
        for (auto& [id, row] : DataMap) groups[(*row).*field].push_back(row);
        return groups;
    }
    template <class Group> const auto& InGroup(const Groups<Group>& groups, Group group, std::string_view what) const {
        if (auto* found = groups.Find(group)) return *found;
        Missing(what, group);
    }
    // Returns an empty list for a missing group.
    template <class Group> static const auto& InGroup(const Groups<Group>& groups, Group group) {
        static const std::vector<RowPtr> empty;
        auto* found = groups.Find(group);
        return found ? *found : empty;
    }

private:
    IfMissing ifMissing;
};

// The text of a message id stored in a row; empty if the id is empty.
std::string MessageOf(std::string_view id);

}  // namespace game
