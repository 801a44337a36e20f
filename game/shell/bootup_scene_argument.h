// Scene argument for the start-up scene: used by a restart, and after the tutorial battle.
#pragma once
#include "framework/core/scene/scene_argument.h"

namespace game {

class BootupSceneArgument : public Norvane::SceneArgumentBase {
public:
    explicit BootupSceneArgument(bool isBackFromTutorialStage);
    const bool IsBackFromTutorialStage;
};

}  // namespace game
