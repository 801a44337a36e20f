// What all tables of the design data have in common. A table has a pair of files in the room of its subject:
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
// Columns that nobody reads are not listed. What a row derives from its columns it derives in AfterRead, or when asked;
// a throw there refuses the file. No table reads another one before it is asked for something: the files come in any order.
#pragma once
#include <stdexcept>
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/format.h"
#include "runtime/base/ordered_map.h"

namespace game {

// No such row. The text names the table and the key.
struct MissingRow : std::runtime_error {
    using runtime_error::runtime_error;
};
// What a look-up does about it: throws, or answers none and says so or not.
enum class IfMissing { Throw, ThrowWithId, LogError, LogWarning, Nothing };

// The rows of one file, in its order.
template <class Row> struct RowList {
    std::string_view file;
    std::vector<Shared<Row>> rows;
};

class AnyTable {
public:
    explicit AnyTable(std::string_view name) : name(name) {}

protected:
    // "what" stands before the key in the text: "id=", "group=" or nothing.
    [[noreturn]] void Missing(std::string_view what, const Writable& key) const;
    void Miss(const Writable& key, IfMissing answer) const;
    [[noreturn]] static void RefuseKey(std::string_view file, const Writable& key);

private:
    std::string_view name;  // of its class
};

template <class Row, class Key> Row RowOf(Key Row::*);
template <class Row, class Key> Key KeyOf(Key Row::*);

// Rows that are equal in this keep their order.
template <class Row, class Field, class Owner> void SortBy(std::vector<Shared<Row>>& rows, Field Owner::* field) {
    std::ranges::stable_sort(rows, {}, [&](auto& row) { return (*row).*field; });
}

// Rows are shared, and outlive their table if somebody keeps them. They never change, but for those of the few tables that
// name their row without "const".
template <auto key, class RowType = const decltype(RowOf(key))> class Table : public AnyTable {
public:
    using Row = RowType;
    using RowPtr = Shared<Row>;
    using Rows = RowList<Row>;
    using Key = decltype(KeyOf(key));
    using Look = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    Table(std::string_view name, Rows list, IfMissing answer = IfMissing::Throw) : AnyTable(name), answer(answer) {
        for (auto& row : list.rows) {
            auto [place, isNew] = DataMap.Add((*row).*key);
            if (!isNew) RefuseKey(list.file, (*row).*key);
            *place = std::move(row);
        }
    }

    const RowPtr& Get(Look id) const { return Get(id, answer); }
    const RowPtr& Get(Look id, IfMissing answer) const {
        if (auto* row = DataMap.Find(id)) return *row;
        Miss(id, answer);
        static const RowPtr none;
        return none;
    }
    RowPtr Find(Look id) const {  // or none, whatever Get does
        auto* row = DataMap.Find(id);
        return row ? *row : nullptr;
    }
    template <class Test> RowPtr First(Test test) const {  // or none
        for (auto& [id, row] : DataMap)
            if (test(*row)) return row;
        return nullptr;
    }
    // A new list, in the order of the file.
    template <class Test> std::vector<RowPtr> Where(Test test) const {
        std::vector<RowPtr> found;
        for (auto& [id, row] : DataMap)
            if (test(*row)) found.push_back(row);
        return found;
    }
    // In tables whose rows rise by a field: the last row that a value has reached, and the next. Either may be none.
    template <class Field, class Owner> std::pair<RowPtr, RowPtr> GetReached(Field Owner::* field, std::int64_t value) const {
        RowPtr reached;
        for (auto& [id, row] : DataMap) {
            if ((*row).*field > value) return {reached, row};
            reached = row;
        }
        return {reached, nullptr};
    }

    OrderedMap<Key, RowPtr> DataMap;  // in the order of the file

protected:
    // Lists of the rows that have a field in common, made once:  groups(GroupBy(&SkillData::SkillGroup))
    // A group that is missing throws "group=3" or whatever stands in front.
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
    // Nothing for a group that is missing.
    template <class Group> static const auto& InGroup(const Groups<Group>& groups, Group group) {
        static const std::vector<RowPtr> none;
        auto* found = groups.Find(group);
        return found ? *found : none;
    }

private:
    IfMissing answer;
};

// The text of a message id that a row holds; nothing if it holds none.
std::string MessageOf(std::string_view id);

}  // namespace game
