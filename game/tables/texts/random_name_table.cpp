/*
 * Registers the name parts and picks them at random. GetRandomPart draws a row through
 * GetDataByType and then reads its text in the language of the game settings.
 */
#include "game/tables/texts/random_name_table.h"

#include "game/shell/game.h"
#include "game/shell/game_settings.h"
#include "game/tables/table_file.h"
#include "runtime/base/random.h"

namespace game {

REGISTER(RandomNameData)
TABLE_FILE(GameTable::RandomName)

const Shared<const RandomNameData>& GameTable::RandomNameData(int id) { return RandomName->Get(id); }

// Filters by type first, then draws an index into the matches. Without a match it returns null
// before any draw, and GetRandomPart turns that null into an empty string.
RandomNameTable::RowPtr RandomNameTable::GetDataByType(int type) const {
    auto names = Where([&](auto& name) { return name.Type == type; });
    return names.empty() ? nullptr : names[std::size_t(Random::visuals.Range(0, int(names.size())))];
}

std::string RandomNameTable::GetRandomPart(int type) const {
    auto name = GetDataByType(type);
    return name ? name->GetValue(Game::Settings().GameLanguage()) : "";
}

}  // namespace game
