// The base of all design data tables. Each table has a header and a source file in the directory of its subject:
//
//  // emoji_table.h
//  struct EmojiData {                           // a row: each field, and its column in the file
//      int Index = 0;
//      std::string IconName, Message;
//      FIELDS((Index, "id"), (IconName, "icon"), (Message, "message"))
//  };
//  class EmojiTable : public Table<&EmojiData::Index> {
//  public:
//      explicit EmojiTable(Rows rows) : Table("EmojiTable", std::move(rows)) {}
//  };
//
//  // emoji_table.cpp, which includes table_file.h
//  REGISTER(EmojiData)
//  TABLE_FILE("Emoji", GameTable::Emoji)
//  const Shared<const EmojiData>& GameTable::EmojiData(int id) { return Emoji->Get(id); }
//
// Unused columns are not listed. A row computes derived values in AfterRead or on demand; an exception in AfterRead rejects
// the file. Files load in any order, so a table must not read another table while it loads.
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

// The rows of one file, in file order.
template <class Row> struct RowList {
    std::string_view file;
    std::vector<Shared<Row>> rows;
};

class AnyTable {
public:
    explicit AnyTable(std::string_view name) : name(name) {}

protected:
    // `what` is the prefix of the key in the message: "id=", "group=" or empty.
    [[noreturn]] void Missing(std::string_view what, const Writable& key) const;
    void Miss(const Writable& key, IfMissing ifMissing) const;
    [[noreturn]] static void ThrowDuplicateKey(std::string_view file, const Writable& key);

private:
    std::string_view name;  // the table's class name
};

template <class Row, class Key> Row RowOf(Key Row::*);
template <class Row, class Key> Key KeyOf(Key Row::*);

// Stable sort by one field.
template <class Row, class Field, class Owner> void SortBy(std::vector<Shared<Row>>& rows, Field Owner::* field) {
    std::ranges::stable_sort(rows, {}, [&](auto& row) { return (*row).*field; });
}

// Rows are shared and may outlive their table. They are immutable, except in the few tables that declare a
// non-const RowType.
template <auto key, class RowType = const decltype(RowOf(key))> class Table : public AnyTable {
public:
    using Row = RowType;
    using RowPtr = Shared<Row>;
    using Rows = RowList<Row>;
    using Key = decltype(KeyOf(key));
    using LookupKey = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    Table(std::string_view name, Rows list, IfMissing ifMissing = IfMissing::Throw) : AnyTable(name), ifMissing(ifMissing) {
        for (auto& row : list.rows) {
            auto [slot, isNew] = DataMap.Add((*row).*key);
            if (!isNew) ThrowDuplicateKey(list.file, (*row).*key);
            *slot = std::move(row);
        }
    }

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
