// Scene arguments for the map of a story chapter.
#pragma once
#include "framework/core/scene/scene_argument.h"
#include "game/common.h"

namespace game {

class AreaMapSceneArgument : public SceneArgumentBase {
public:
    using Chapter = Shared<const game::MainStoryData>;
    // Opens the chapter, optionally showing the quest that was just cleared.
    AreaMapSceneArgument(Chapter chapter, bool useIntro, int clearQuestIndex)
        : MainStoryData(std::move(chapter)), UseIntro(useIntro), ClearQuestIndex(clearQuestIndex) {
        nextSceneName = "area_map_scene";
    }
    // Opens the chapter at one of its quests.
    AreaMapSceneArgument(Chapter chapter, int questIndex) : MainStoryData(std::move(chapter)), QuestIndex(questIndex) {
        nextSceneName = "area_map_scene";
    }

    const Chapter MainStoryData;
    const bool UseIntro = false;
    const int QuestIndex = 0, ClearQuestIndex = 0;  // 0: no quest
};

}  // namespace game
