// Leads to the map of a chapter of the story.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "game/common.h"

namespace game {

struct MainStoryData;

class AreaMapSceneArgument : public SceneArgumentBase {
public:
    using Chapter = Shared<const game::MainStoryData>;
    // To look at the chapter, or to see how the quest that was just won clears it.
    AreaMapSceneArgument(Chapter chapter, bool useIntro, int clearQuestIndex)
        : MainStoryData(std::move(chapter)), UseIntro(useIntro), ClearQuestIndex(clearQuestIndex) {
        nextSceneName = "area_map_scene";
    }
    // To one of its quests.
    AreaMapSceneArgument(Chapter chapter, int questIndex) : MainStoryData(std::move(chapter)), QuestIndex(questIndex) {
        nextSceneName = "area_map_scene";
    }

    const Chapter MainStoryData;
    const bool UseIntro = false;
    const int QuestIndex = 0, ClearQuestIndex = 0;  // 0: none
};

}  // namespace game
