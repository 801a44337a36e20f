#include "game/tables/story/story_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(StoryData)
TABLE_FILE("Story", GameTable::Story)

const std::shared_ptr<const StoryData>& GameTable::StoryData(int id) { return Story->Get(id); }

}  // namespace game
