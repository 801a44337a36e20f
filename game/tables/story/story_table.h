// Story chapters whose dialogues can be replayed.
#pragma once
#include "game/tables/enums/stories.h"
#include "game/tables/table.h"

namespace game {

struct StoryData {
    int Index = 0;
    EStoryType StoryType{};
    int QuestGroup = 0, ChapterId = 0;
    std::string ChapterPic, Name;
    FIELDS((Index, "id"), (StoryType, "type"), (QuestGroup, "quest_group"), (ChapterId, "chapter_id"),
           (ChapterPic, "chapter_pic"), (Name, "name"))

    // The chapter's dialogues that the player has already seen, sorted by id.
    std::vector<int> DialogIdList() const;
};

using Entity_Story = RowList<&StoryData::Index, "Story">;

class StoryTable : public Table<Entity_Story> {
public:
    explicit StoryTable(Entity_Story rows) : Table("StoryTable", std::move(rows)) {}
};

}  // namespace game
