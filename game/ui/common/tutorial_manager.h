// Runs the tutorials. So far it only keeps the one that it was told to run.
#pragma once
#include "framework/core/singleton.h"
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

struct TutorialData;

class TutorialManager : public TSingleton<TutorialManager> {
    COMPONENT(TutorialManager, TSingleton<TutorialManager>)
    FIELDS()

public:
    void Init() {}
    void StartTutorial(std::shared_ptr<const TutorialData> data, Action<> onAllStepComplete);

    std::shared_ptr<const TutorialData> tutorialData;
};

}  // namespace game
