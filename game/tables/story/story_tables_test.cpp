/*
 * Checks the order and lookups of the story chapters and album groups, with rows given in
 * descending id order.
 */
#include <gtest/gtest.h>

#include "game/tables/story/collection_table.h"
#include "game/tables/story/main_story_table.h"
#include "game/tables/table_file.h"

namespace game {
namespace {

TEST(MainStories, AQuestEndsTheFirstChapterThatNamesIt) {
    auto table = ReadTable<MainStoryTable>(R"([{"id": 1203, "end_quest": 9, "map_tessal": "old"},
                                               {"id": 102, "end_quest": 9, "map_kelda": "new"}])");
    // Starts at a value that neither call returns, so a missing write would show.
    int chapter = 7;
    EXPECT_TRUE(table.TryGetChapterComplete(9, chapter));
    // Chapter 102 comes before 1203 after sorting, and 102 % 100 is 2.
    EXPECT_EQ(chapter, 2);
    EXPECT_FALSE(table.TryGetChapterComplete(8, chapter));
    // A failed search resets the output to 0.
    EXPECT_EQ(chapter, 0);
    EXPECT_EQ(table.DataMap.begin()->first, 102);
    EXPECT_EQ(table.Get(1203)->IndexNormal(), 203);
    // Two columns feed SceneIndex, and either one alone fills it.
    EXPECT_EQ(table.Get(1203)->SceneIndex + table.Get(102)->SceneIndex, "oldnew");
    // Find returns null where Get would throw.
    EXPECT_EQ(table.Find(5), nullptr);
}

TEST(Collections, GroupsAreSortedById) {
    auto table = ReadTable<CollectionTable>(R"([{"id": 403, "group_id": 4}, {"id": 401, "group_id": 4}])");
    EXPECT_EQ(table.GetGroup(4)[0]->Index, 401);
    EXPECT_THROW(table.GetGroup(5), MissingRow);
}

}  // namespace
}  // namespace game
