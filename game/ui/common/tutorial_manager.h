// Runs the tutorials. So far it only keeps the one that it was told to run.
#pragma once
#include "framework/core/singleton.h"
#include "game/common.h"
#include "game/shell/per_session.h"
#include "runtime/base/action.h"

namespace game {

struct TutorialData;

class TutorialManager : public TSingleton<TutorialManager> {
    COMPONENT(TutorialManager, TSingleton<TutorialManager>)
    FIELDS()

public:
    // Who still has to open something before the tutorial may go on sets it, and clears it when ready.
    static inline PerSession<bool> ForceWait;

    void Init() {}
    void StartTutorial(Shared<const TutorialData> data, Action<> onAllStepComplete);

    Shared<const TutorialData> tutorialData;
};

}  // namespace game
