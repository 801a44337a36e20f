/*
 * Keeps the story chapters in id order and finds the chapter that a quest completes.
 */
#include "game/tables/story/main_story_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(MainStoryData)
TABLE_FILE(GameTable::MainStory)

const Shared<const MainStoryData>& GameTable::MainStoryData(int id) { return MainStory->Get(id); }

GameTable::List<MainStoryData> GameTable::GetDefaultMainStoryData() {
    return MainStory->Where([](auto&) { return true; });
}

// Sorts the list first and then reloads the dictionary from it, so that DataMap follows the same
// order.
static Entity_Mainstory SortedById(Entity_Mainstory rows) {
    SortBy(rows.param, &MainStoryData::Index);
    rows.LoadDictionaryData();
    return rows;
}

MainStoryTable::MainStoryTable(Entity_Mainstory rows) : Table("MainStoryTable", SortedById(std::move(rows))) {}

// When several chapters end with the same quest, the lowest id wins.
bool MainStoryTable::TryGetChapterComplete(int questId, int& chapter) const {
    chapter = 0;
    for (auto& [id, row] : DataMap)
        if (row->EndQuest == questId) {
            // The last two digits are the chapter number: 1203 gives 3.
            chapter = id % 100;
            return true;
        }
    return false;
}

}  // namespace game
