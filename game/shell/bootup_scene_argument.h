// Leads to the start-up scene: from a restart, or from the tutorial battle before the first login.
#pragma once
#include "framework/core/scene/scene_argument.h"

namespace game {

class BootupSceneArgument : public Norvane::SceneArgumentBase {
public:
    explicit BootupSceneArgument(bool isBackFromTutorialStage);
    const bool IsBackFromTutorialStage;
};

}  // namespace game
