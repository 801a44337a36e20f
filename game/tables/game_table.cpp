#include "game/tables/game_table.h"

namespace game {

OrderedMap<std::string, GameTable::Reader>& GameTable::Readers() {
    static OrderedMap<std::string, Reader> readers;
    return readers;
}

void GameTable::FillTable(std::string_view fileName, std::string_view bytes) {
    if (auto* read = Readers().Find(fileName)) (*read)(bytes, fileName);
}

}  // namespace game
