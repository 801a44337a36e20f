/*
 * Registers the parameter file and turns its floats into the integers callers need. A lookup
 * through Get requires the row to exist, while TryGetValue replaces a missing row with the
 * caller's default.
 */
#include "game/tables/texts/parameter_table.h"

#include "game/tables/table_file.h"
#include "runtime/base/number.h"

namespace game {

REGISTER(ParameterData)
TABLE_FILE(GameTable::Parameter)

const Shared<const ParameterData>& GameTable::ParameterData(std::string_view id) { return Parameter->Get(id); }

// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
int GameTable::ParameterDataInt(std::string_view id) { return ToInt(RoundHalfEven(Parameter->Get(id)->value)); }

float ParameterTable::TryGetValue(std::string_view id, float defaultValue) const {
    auto* row = DataMap.Find(id);
    return row ? (*row)->value : defaultValue;
}

int ParameterTable::StoryUnlock() const { return ToInt(RoundHalfEven(TryGetValue("STORY_UNLOCK", -1))); }

// Converts without rounding first, so the fraction is dropped: -3.9 gives -3.
int ParameterTable::FirstWorldwarTutorialId() const { return ToInt(Get("FIRST_WORLD_WAR_TUTORIAL")->value); }

int ParameterTable::SecondWorldwarTutorialId() const { return ToInt(Get("SECOND_WORLD_WAR_TUTORIAL")->value); }

}  // namespace game
