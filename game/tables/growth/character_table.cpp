#include "game/tables/growth/character_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(CharacterData)
TABLE_FILE("Character", GameTable::Character)

const std::shared_ptr<const CharacterData>& GameTable::CharacterData(int id) { return Character->Get(id); }

}  // namespace game
