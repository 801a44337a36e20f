/*
 * Routes a file name to the functions registered for its table.
 */
#include "game/tables/game_table.h"

namespace game {

// The map is built on the first call, so code that runs during static initialization can already
// use it.
OrderedMap<std::string, GameTable::File>& GameTable::Files() {
    static OrderedMap<std::string, File> files;
    return files;
}

void GameTable::FillTable(std::string_view fileName, std::string_view bytes) {
    if (auto* file = Files().Find(fileName)) file->read(bytes);
}

std::string GameTable::RowToString(std::string_view fileName, std::string_view key) {
    return Files().At(fileName).rowToString(key);
}

}  // namespace game
