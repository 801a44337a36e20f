// The chapters of the story, each with its map.
#pragma once
#include "game/tables/enums/stories.h"
#include "game/tables/table.h"

namespace game {

struct MainStoryData {
    int Index = 0;
    int RequiredQuest = 0;  // below 1 the chapter is always open
    int EndQuest = 0;
    std::string MapName, Title, SubTitle;
    EMainStoryType Type{};
    std::string SceneIndex, BGM;
    int MiniGameRequiredQuest = 0;
    FIELDS((Index, "id"), (RequiredQuest, "pre_quest"), (EndQuest, "end_quest"), (MapName, "map_name"), (Title, "title"),
           (SubTitle, "substitle"), (Type, "type"), (SceneIndex, "map_kelda"), (SceneIndex, "map_tessal"), (BGM, "bgm"),
           (MiniGameRequiredQuest, "que_limit"))

    int IndexNormal() const { return Index % 1000; }
    std::string NameMsg() const { return MessageOf(MapName); }
};

using Entity_Mainstory = RowList<&MainStoryData::Index, "Mainstory">;

class MainStoryTable : public Table<Entity_Mainstory> {
public:
    explicit MainStoryTable(Entity_Mainstory rows);  // DataMap is sorted by id

    // Returns whether the quest ends a chapter, and outputs that chapter's number.
    bool TryGetChapterComplete(int questId, int& chapter) const;
};

}  // namespace game
