// Runs the tutorials. For now it only stores the requested one.
#pragma once
#include "framework/core/singleton.h"
#include "game/common.h"
#include "game/shell/per_session.h"
#include "runtime/base/action.h"

namespace game {

class TutorialManager : public TSingleton<TutorialManager> {
    COMPONENT(TutorialManager, TSingleton<TutorialManager>)
    FIELDS()

public:
    // Set by code that must open something before the tutorial continues, and cleared when it is ready.
    static inline PerSession<bool> ForceWait;

    void Init() {}
    void StartTutorial(Shared<const TutorialData> data, Action<> onAllStepComplete);

    Shared<const TutorialData> tutorialData;
};

}  // namespace game
