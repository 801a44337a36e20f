// The arguments and events of the archery scene, shared by the lobby, the scene and its screen.
#pragma once
#include "game/ui/screen.h"

namespace game {

inline constexpr int ARCHERY_FIELD_QUEST_ID = 630;

// The scene sends OpeningEnd and ShootResult(bool hit, bool lost, bool cleared); its screen sends the others.
ENUM(EArcheryFieldEvent, OpeningEnd, MainStart, MainEnd, ShootArrow, ShootResult, TimeLimitReach)

class ArcheryFieldSceneArguments : public SceneArgumentBase {
public:
    ArcheryFieldSceneArguments(SceneArguments prevSceneArg, int gameIndex, std::vector<int> archeryFieldIndexList)
        : PrevSceneArgs(std::move(prevSceneArg)), GameIndex(gameIndex), ArcheryFieldIndexList(std::move(archeryFieldIndexList)) {
        nextSceneName = "archery_field_scene";
        BgIndex = 17;
    }

    const SceneArguments PrevSceneArgs;            // the scene to return to
    const int GameIndex;                           // from 0
    const std::vector<int> ArcheryFieldIndexList;  // the stages' BowGame rows, in play order
};

}  // namespace game
