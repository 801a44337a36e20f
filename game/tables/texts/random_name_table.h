// Parts of names, for players who cannot think of one.
#pragma once
#include "game/tables/table.h"
#include "game/tables/texts/translations.h"

namespace game {

struct RandomNameData : Translations {
    int Id = 0;
    int Type = 0;  // 1 is a first name, 2 a middle name, 3 a last name
    FIELDS((Id, "id"), (Type, "type"), BASE(Translations))
};

class RandomNameTable : public Table<&RandomNameData::Id> {
public:
    explicit RandomNameTable(Rows rows) : Table("RandomNameTable", std::move(rows), IfMissing::Nothing) {}

    // In the player's language. A part for which there are no names is left out.
    std::string GetRandomName() const { return GetRandomFirstName() + GetRandomMiddleName() + GetRandomLastName(); }
    std::string GetRandomFirstName() const { return GetRandomPart(1); }
    std::string GetRandomMiddleName() const { return GetRandomPart(2); }
    std::string GetRandomLastName() const { return GetRandomPart(3); }
    RowPtr GetDataByType(int type) const;  // any of them, or none

private:
    std::string GetRandomPart(int type) const;
};

}  // namespace game
