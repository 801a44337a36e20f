// Runs the tutorials of the tutorial table. Each step plays a dialogue, or highlights a tagged control or scene object and waits
// for the player to use it. The rest of the interface is locked meanwhile.
#pragma once
#include "framework/core/singleton.h"
#include "game/common.h"
#include "game/shell/per_session.h"
#include "game/shell/scoped_switches.h"
#include "game/tables/enums/tutorials.h"
#include "game/ui/common/forward.h"
#include "runtime/base/action.h"
#include "runtime/base/ordered_map.h"
#include "runtime/frame/routine.h"

namespace game {

class TutorialManager : public TSingleton<TutorialManager> {
    COMPONENT(TutorialManager, TSingleton<TutorialManager>)
    FIELDS()

public:
    // Set by code that must open something before the tutorial continues, and cleared when it is ready.
    static inline PerSession<bool> ForceWait;

    // IsInFocusMode without creating the manager.
    static bool IsRunning() { return CheckExist() && instance().IsInFocusMode(); }

    void Init();
    // Replaces a running tutorial. Returns false, and never calls back, if this battle trigger has started one before.
    bool StartTutorial(Shared<const TutorialData> data, Action<> onAllStepComplete);
    void Skip();                     // completes the tutorial at once; focus mode lasts until the next one starts
    void Abort();                    // drops it without a record or a callback
    void LeaveFocusModeAfterSkip();  // for when no tutorial follows the skipped one
    void EndTutorialStep(TutorialEventType eventType);
    void ResetCamera();  // ends a step that highlights a scene object
    void ClearCache();
    void AddTag(TutorialTag& tag);

    // Features hold back automatic behavior and popups while this is true.
    bool IsInFocusMode() const { return remainStep > 0; }
    bool IsUiTutorialOpen() const;
    int CurTutorialIndex() const { return curTutorialIndex; }

    Shared<const TutorialData> tutorialData;
    int curTutorialIndex = 0;
    bool IsEventSystemForceLock = false;  // steps leave input off, for example during a camera cut-scene

protected:
    void Awake() override;

private:
    Routine RunSeries();
    Routine WaitForOverlay();
    Routine RunStep(Routine step);
    Routine PlayDialogue(TutorialTargetData step);
    Routine FocusInterface(TutorialTargetData step);
    Routine FocusSceneObject(TutorialTargetData step);
    Routine WaitForTag(std::string name);
    std::vector<Ref<TutorialTag>> TagsNamed(std::string_view name);
    Action<> BeginStep();  // returns the action that finishes this step, once
    void FinishStep();
    void UnlockInput() const;
    Routine UnlockInputUnderOverlay();
    void ShowFocusCamera();
    void ClearFocus();
    void Stop();
    void OnBattleExit();
    void EndTutorial();
    void OnTutorialComplete(int id);
    bool AwaitsAnotherTrigger(int questId) const;
    void SetRemainStep(int steps);

    std::vector<Ref<TutorialTag>> tagList;
    Ref<Component> battleManager;
    Ref<UITutorial> uiTutorial;
    Ref<Camera> focusCamera;
    Action<> onAllStepComplete;
    OrderedMap<int, std::vector<TutorialTriggerType>> completeDic;  // the battle triggers that have started, by quest
    TutorialEventType currentEventType{};
    int currentStep = 0, remainStep = 0;
    int stepSerial = 0;  // lets the completion of an earlier step do nothing
    ScopedSwitch inputOff, screensOff;
    bool isPlaying = false, isStepWaiting = false, isSceneFocused = false;
};

}  // namespace game
