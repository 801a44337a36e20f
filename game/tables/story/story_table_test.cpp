/*
 * Checks which dialogues a story chapter lists, before and after a player with quest records
 * exists.
 */
#include "game/tables/story/story_table.h"

#include <gtest/gtest.h>

#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

// Quest 3 belongs to another group, quest 4 gets no record and quest 5 has another type, so
// chapter 1 may list only quests 1 and 2.
TEST(StoryTable, ListsDialoguesOfRecordedQuests) {
    GameTable::FillTable("Quest", R"([{"id": 1, "type": 1, "quest_group": 7, "dialog_id_0": 9, "dialog_id_win": 12},
        {"id": 2, "type": 1, "quest_group": 7, "dialog_id_0": 5, "dialog_id_win": 9},
        {"id": 3, "type": 1, "quest_group": 8, "dialog_id_0": 1}, {"id": 4, "type": 1, "quest_group": 7, "dialog_id_0": 2},
        {"id": 5, "type": 30, "quest_group": 7, "dialog_id_0": 3}])");
    auto chapters = ReadTable<StoryTable>(
        R"([{"id": 1, "type": 1, "quest_group": 7}, {"id": 2, "type": 2, "quest_group": 7}, {"id": 3, "type": 3}])");
    // This must run before AssignPlayerData, as it covers the case without a player.
    EXPECT_TRUE(chapters.Get(1)->DialogIdList().empty());

    auto player = MakeShared<PlayerData>();
    player->records = MakeShared<PlayerRecords>();
    // Indexing the map is enough to create a record.
    for (int quest : {1, 2, 3, 5}) player->records->questMap[quest];
    Game::AssignPlayerData(player);
    // Dialogue 9 belongs to both quests but is listed once.
    EXPECT_EQ(chapters.Get(1)->DialogIdList(), (std::vector{5, 9, 12}));
    EXPECT_EQ(chapters.Get(2)->DialogIdList(), (std::vector{3}));
    // No quest has the type that chapter 3 maps to.
    EXPECT_THROW(chapters.Get(3)->DialogIdList(), MissingRow);
}

}  // namespace
}  // namespace game
