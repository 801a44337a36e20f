#include "game/tables/story/main_story_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(MainStoryData)
TABLE_FILE("Mainstory", GameTable::MainStory)

const Shared<const MainStoryData>& GameTable::MainStoryData(int id) { return MainStory->Get(id); }

GameTable::List<MainStoryData> GameTable::GetDefaultMainStoryData() {
    return MainStory->Where([](auto&) { return true; });
}

static MainStoryTable::Rows SortedById(MainStoryTable::Rows list) {
    SortBy(list.rows, &MainStoryData::Index);
    return list;
}

MainStoryTable::MainStoryTable(Rows rows) : Table("MainStoryTable", SortedById(std::move(rows))) {}

bool MainStoryTable::TryGetChapterComplete(int questId, int& chapter) const {
    chapter = 0;
    for (auto& [id, row] : DataMap)
        if (row->EndQuest == questId) {
            chapter = id % 100;
            return true;
        }
    return false;
}

}  // namespace game
