// The game's tunable numbers. All are floats; a caller that needs an integer chooses the rounding.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ParameterData {
    std::string id;  // "CHAR_MAX_LEVEL", but also "96"
    float value = 0;
    FIELDS(id, value)
};

using Entity_Parameter = RowList<&ParameterData::id, "Parameter">;

class ParameterTable : public Table<Entity_Parameter> {
public:
    explicit ParameterTable(Entity_Parameter rows) : Table("ParameterTable", std::move(rows)) {}

    float TryGetValue(std::string_view id, float defaultValue) const;
    float ScoreConverRate() const { return TryGetValue("ATTACK_MONSTER_SCORE", 1000); }  // i.e. conversion
    int StoryUnlock() const;
    int FirstWorldwarTutorialId() const;
    int SecondWorldwarTutorialId() const;
};

}  // namespace game
