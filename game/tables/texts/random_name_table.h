// Name parts for generating a random player name.
#pragma once
#include "game/tables/table.h"
#include "game/tables/texts/translations.h"

namespace game {

struct RandomNameData : Translations {
    int Id = 0;
    int Type = 0;  // 1 is a first name, 2 a middle name, 3 a last name
    FIELDS((Id, "id"), (Type, "type"), BASE(Translations))
};

using Entity_RandomName = RowList<&RandomNameData::Id, "RandomName">;

class RandomNameTable : public Table<Entity_RandomName> {
public:
    explicit RandomNameTable(Entity_RandomName rows) : Table("RandomNameTable", std::move(rows), IfMissing::ReturnNull) {}

    // Uses the player's language. A part without entries is omitted.
    std::string GetRandomName() const { return GetRandomFirstName() + GetRandomMiddleName() + GetRandomLastName(); }
    std::string GetRandomFirstName() const { return GetRandomPart(1); }
    std::string GetRandomMiddleName() const { return GetRandomPart(2); }
    std::string GetRandomLastName() const { return GetRandomPart(3); }
    RowPtr GetDataByType(int type) const;  // a random row of that type, or null

private:
    std::string GetRandomPart(int type) const;
};

}  // namespace game
