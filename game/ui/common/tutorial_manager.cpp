/*
 * Plays the steps of one tutorial in order and limits the player's input to what the current step
 * asks for. StartTutorial launches RunSeries, which picks a routine for a step by its target type,
 * starts it, and waits until isStepWaiting is cleared. A step ends in FinishStep, reached through
 * the action from BeginStep or, for scene objects, through ResetCamera. BeginStep and ClearFocus
 * both raise stepSerial, so coroutines and callbacks that kept an older number can tell that their
 * step is over. EndTutorial records the result and calls back, while Abort does neither.
 */
#include "game/ui/common/tutorial_manager.h"

#include "game/platform/analytics/event_log.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/request_utils.h"
#include "game/ui/common/tutorial/tutorial_battle.h"
#include "game/ui/common/tutorial/ui_tutorial.h"
#include "game/ui/common/tutorial_tag.h"
#include "game/ui/common/ui_switch_scene.h"
#include "game/ui/progression/news/ui_news_ticker.h"
#include "runtime/draw/camera.h"
#include "runtime/physics/physics_raycaster.h"

namespace game {

REGISTER(TutorialManager)

namespace {

constexpr int firstBattleTutorial = 4, firstGachaTutorial = 5, firstServerTutorial = 6;
constexpr auto remainTutorialKey = "RemainTutorial";
constexpr double missingTagSeconds = 10;

// Without player data, no tutorial counts as completed.
bool IsCompleted(int tutorialId) {
    auto& player = Game::PlayerData();
    return player && player->records->IsTutorialDone(tutorialId);
}

// An inactive object is no target, so a step waits for a hidden control to appear.
bool IsTarget(const Ref<TutorialTag>& tag, std::string_view name) {
    return tag && tag->TutorialTagName() == name && tag->GetObject().IsActive();
}

TutorialUiTag* AsUiTag(const Ref<TutorialTag>& tag) { return dynamic_cast<TutorialUiTag*>(tag.get()); }

}  // namespace

void TutorialManager::Awake() {
    TSingleton::Awake();
    SetRemainStep(0);
}

void TutorialManager::Init() { battleManager = TutorialBattle::FindManager(); }

void TutorialManager::AddTag(TutorialTag& tag) {
    // Tags that no longer exist are dropped here. A tag registers again when it is renamed, so it
    // must not get a second entry.
    std::erase_if(tagList, [](auto& known) { return !known; });
    if (!std::ranges::count(tagList, Ref<TutorialTag>(&tag))) tagList.push_back(&tag);
}

bool TutorialManager::IsUiTutorialOpen() const { return uiTutorial && uiTutorial->GetObject().IsActive(); }

bool TutorialManager::StartTutorial(Shared<const TutorialData> data, Action<> onComplete) {
    bool inBattle = data->TutorialType == TutorialModeType::InBattle;
    if (data->QuestId > 0 && inBattle) {
        // The trigger is recorded at the start, not at the end, so even an aborted tutorial does
        // not start for it again until ClearCache.
        auto& started = completeDic[data->QuestId];
        if (std::ranges::count(started, data->BattleTriggerFlag)) return false;
        started.push_back(data->BattleTriggerFlag);
    }
    while (isPlaying) {  // the callback may start another one
        Stop();
        // The field is emptied before the old callback runs, so a tutorial started by that
        // callback can store its own. The loop then stops that one too and calls it back.
        std::exchange(onAllStepComplete, {})();
    }
    // EndTutorial sets this back to 0. Abort leaves it, so the index outlasts an aborted tutorial.
    if (data->QuestId > 0 && data->TutorialType == TutorialModeType::AfterBattle)
        Preferences::SetInt(remainTutorialKey, data->Index);

    tutorialData = std::move(data);
    onAllStepComplete = std::move(onComplete);
    Init();
    // Tags that were used or retired in an earlier tutorial can trigger again.
    for (auto& tag : tagList)
        if (auto* uiTag = AsUiTag(tag)) uiTag->ResetTrigger();
    if (inBattle) {
        Game::EventManager().AddEventHandler(EEngineEvent::BeforeExitMainScene, {this, &TutorialManager::OnBattleExit},
                                             CacheMethod::CacheUntilSceneExit);
    }
    Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialStart, tutorialData->Index);
    // This must precede the series, because WaitForOverlay gives up when nothing is playing.
    isPlaying = true;
    SetRemainStep(int(tutorialData->TargetDataList.size()));
    StartRoutine(this, "series", IfRunning::Replace, StopWhen::Destroyed, RunSeries());
    Game::UIManager().GetUICanvas<UINewsTicker>(
        UINewsTicker::AssetName, [](UINewsTicker& ticker) { ticker.HideAllMessage(); }, CacheMethod::Permanent);
    return true;
}

Routine TutorialManager::RunSeries() {
    co_await OnError({this, &TutorialManager::Abort});
    auto& screens = Game::UIManager();
    // This copy keeps the row alive while the loop holds a reference to one of its steps.
    auto data = tutorialData;
    inputOff = ScopedInputOff();
    if (data->StartDelay > 0) co_await Seconds(data->StartDelay);
    screens.SetAllTweenPlayerMode(true);
    curTutorialIndex = data->Index;

    int count = int(data->TargetDataList.size());
    // The waits also run once after the last step: with two steps, currentStep reaches 2, waits,
    // and only then leaves the loop. The completion callback therefore does not run during a scene
    // switch, a loading screen or a ForceWait.
    for (currentStep = 0;; ++currentStep) {
        co_await NextFrame();
        co_await Until([] { return !UIRoot::Instance()->SwitchScene().GetObject().ActiveSelf(); });
        co_await Until([&] { return !screens.IsUiLoading(); });
        co_await Until([] { return !*ForceWait; });
        if (currentStep >= count) break;

        co_await WaitForOverlay();
        auto& step = data->TargetDataList.at(std::size_t(currentStep));
        auto run = step.TargetObjectType == TutorialTargetType::OnlyDialog       ? &TutorialManager::PlayDialogue
                   : step.TargetObjectType == TutorialTargetType::FocusBattleObj ? &TutorialManager::FocusSceneObject
                                                                                 : &TutorialManager::FocusInterface;
        // Set before the routine starts, because a step that finished or threw at once would
        // otherwise have its cleared flag overwritten, and the series would wait forever. The step
        // is a routine of its own so that FinishStep can stop it without stopping the series.
        isStepWaiting = true;
        StartRoutine(this, "step", IfRunning::Replace, StopWhen::Destroyed, RunStep((this->*run)(step)));
        co_await Until([this] { return !isStepWaiting; });
        co_await Seconds(step.DelayTime);
        co_await Until([] { return !Engine::TimeManager()->OnPausing(); });
    }
    EndTutorial();
}

Routine TutorialManager::WaitForOverlay() {
    Action<UITutorial&> keep{this, [this](UITutorial& overlay) { uiTutorial = &overlay; }};
    // A request is dropped while a scene exits, or while another caller is loading the overlay.
    while (!uiTutorial && isPlaying) {
        Game::UIManager().GetUICanvas<UITutorial>(UITutorial::AssetName, keep, CacheMethod::Permanent);
        co_await Until([] { return !Game::UIManager().IsUiLoading(); });
        // If the request was dropped, nothing is loading and the wait above ends at once, so the
        // next try is put off by a frame.
        if (!uiTutorial) co_await NextFrame();
    }
}

// A step that throws counts as finished, because the series and its caller are waiting for it.
Routine TutorialManager::RunStep(Routine step) {
    // A step that has already finished must not be counted twice in remainStep.
    auto onError = [this] {
        if (isStepWaiting) FinishStep();
    };
    co_await OnError({this, onError});
    co_await std::move(step);
}

Routine TutorialManager::PlayDialogue(TutorialTargetData step) {
    // This coroutine may end long before the step does: the step lasts until the dialogue calls
    // the action from BeginStep.
    uiTutorial->ShowDialogSeries(step.MainDialogId, BeginStep());
    co_await UnlockInputUnderOverlay();
}

Routine TutorialManager::FocusInterface(TutorialTargetData step) {
    co_await NextFrame();
    co_await Until([] { return !Game::UIManager().IsUiLoading(); });
    currentEventType = step.BattleEventType;
    // BeginStep raises stepSerial, so it must come before isStepOver copies the number. In the
    // other order, the step would look finished at once.
    auto finish = BeginStep();
    // Stopping the step does not stop this coroutine, which the step awaits.
    auto isStepOver = [this, serial = stepSerial] { return serial != stepSerial; };
    uiTutorial->Open();
    co_await UnlockInputUnderOverlay();
    auto hint = GameTable::Dialog->Find(step.HintDialogId);
    bool isClickable = step.TargetObjectType == TutorialTargetType::FocusUiClickObj;
    // Each pass binds the step to the tags that carry the name now, and a new pass begins once
    // none of them is a target any more.
    while (!isStepOver()) {
        co_await WaitForTag(step.TargetTagName);
        if (isStepOver()) co_return;
        UnlockInput();  // a screen that opened meanwhile may have locked input
        auto tags = TagsNamed(step.TargetTagName);
        for (auto& tag : tags) {
            auto* uiTag = AsUiTag(tag);
            if (!uiTag) continue;
            // Several tags may share the name and get the same action. The first one used ends the
            // step, and the action then does nothing for the others.
            uiTag->SetCallback(finish);
            uiTag->SetAsFocused(true, isClickable);
            auto& rect = RectTransform::Of(*uiTag);
            if (isClickable) uiTutorial->ShowFocusUi(rect, hint, step);
            else uiTutorial->ShowFocusUiFullscreen(rect, hint, step, finish);
        }
        // A list that is refilled destroys, hides or renames the target.
        auto isTarget = [&](auto& tag) { return IsTarget(tag, step.TargetTagName); };
        co_await Until([&] { return isStepOver() || std::ranges::none_of(tags, isTarget); });
        if (isStepOver()) co_return;
        // Old targets may still exist under another name or be hidden, so they lose the callback
        // and the highlight. When the step is over, ClearFocus removes the highlight instead.
        for (auto& tag : tags)
            if (auto* uiTag = AsUiTag(tag)) {
                uiTag->SetCallback({});
                uiTag->SetAsFocused(/*setFocused=*/false, /*isClickable=*/true);
            }
    }
}

Routine TutorialManager::FocusSceneObject(TutorialTargetData step) {
    UnlockInput();
    // The returned action is not needed: this step ends through ResetCamera, called directly or by
    // EndTutorialStep with the matching event. The call still raises stepSerial, which makes
    // earlier actions void.
    BeginStep();
    currentEventType = step.BattleEventType;
    ShowFocusCamera();
    screensOff = ScopedScreensOff();
    co_await WaitForTag(step.TargetTagName);
    auto targets = TagsNamed(step.TargetTagName);
    // Other scene tags leave the raycast layers so that they cannot catch a tap meant for the
    // target. For interface tags, SetAsIgnoreRaycast does nothing.
    for (auto& tag : tagList) {
        if (std::ranges::count(targets, tag)) tag->SetAsFocused(/*setFocused=*/true, /*isClickable=*/true);
        else if (tag) tag->SetAsIgnoreRaycast(true);
    }
    // All tags with the name are highlighted, but the hint points at the one registered last: of
    // three, targets.at(2).
    uiTutorial->ShowFocus3D(targets.at(targets.size() - 1)->GetObject(), GameTable::Dialog->Find(step.HintDialogId), step);
}

// After missingTagSeconds it only logs, and goes on waiting for a late tag. It also returns when
// the step is over, possibly without a tag, so FocusInterface checks that afterwards.
Routine TutorialManager::WaitForTag(std::string name) {
    double deadline = Clock::Real() + missingTagSeconds;
    auto isOver = [&, serial = stepSerial] { return serial != stepSerial || !TagsNamed(name).empty(); };
    co_await Until([&] { return isOver() || Clock::Real() >= deadline; });
    if (!isOver()) LogError("The tutorial is waiting for the tag " + name);
    co_await Until(isOver);
}

std::vector<Ref<TutorialTag>> TutorialManager::TagsNamed(std::string_view name) {
    std::vector<Ref<TutorialTag>> found;
    for (auto& tag : tagList)
        if (IsTarget(tag, name)) found.push_back(tag);
    return found;
}

// If stepSerial is 4, this step gets 5 and its action keeps 5. Finishing raises the number to 6 in
// ClearFocus, so a second call of the action does nothing.
Action<> TutorialManager::BeginStep() {
    auto finish = [this, serial = ++stepSerial] {
        if (serial == stepSerial) FinishStep();
    };
    return {this, finish};
}

void TutorialManager::EndTutorialStep(TutorialEventType eventType) {
    if (eventType == currentEventType) ResetCamera();
}

// Without a highlighted scene object this does nothing, so an event that arrives during a dialogue
// or an interface step cannot end it.
void TutorialManager::ResetCamera() {
    if (!isSceneFocused) return;
    EnableInput();
    FinishStep();
}

// ClearFocus clears isStepWaiting, which lets the series move on. With three steps, remainStep
// goes from 3 to 2, 1 and 0.
void TutorialManager::FinishStep() {
    StopRoutines(this, "step");
    ClearFocus();
    SetRemainStep(remainStep - 1);
    // Input is locked again between steps, so the player cannot act before the next target is
    // ready. In a battle it also stays locked after the last step, until EndTutorial decides.
    if (remainStep > 0 || battleManager) inputOff = ScopedInputOff();
}

void TutorialManager::UnlockInput() const {
    if (!IsEventSystemForceLock) EnableInput();
}

// A tap before the overlay takes touches would reach the screen below it.
Routine TutorialManager::UnlockInputUnderOverlay() {
    // A step that is over has closed the overlay, so waiting for touches alone might never end.
    co_await Until([this] { return !isStepWaiting || uiTutorial->TakesTouches(); });
    UnlockInput();
}

void TutorialManager::ShowFocusCamera() {
    auto& scene = Ref<SceneMainCamera>(SceneMainCamera::Instance())->Cam();
    // The camera is created once and reused. It is a child of the scene camera and follows its
    // movement.
    if (!focusCamera) {
        auto& object = Object::Create("tutorialCamera", &scene.GetObject());
        focusCamera = &object.AddComponent<Camera>();
        object.AddComponent<PhysicsRaycaster>();
        scene.overlays.insert(scene.overlays.begin(), focusCamera);
    }
    auto layers = LayerMaskUtils::GetLayerMask({TutorialTag::highlightLayer, TutorialTag::highlightIgnoreLayer});
    focusCamera->GetObject().SetActive(true);
    // The lens is copied each time and the local transform reset below, so that highlighted
    // objects line up with the dimmed scene behind them.
    focusCamera->fieldOfView = scene.fieldOfView;
    focusCamera->nearPlane = scene.nearPlane;
    focusCamera->farPlane = scene.farPlane;
    focusCamera->SetLayers(layers);
    focusCamera->Get<PhysicsRaycaster>()->eventMask = layers;
    TransformUtils::ResetLocalTransform(focusCamera->GetTransform());
    scene.renderer = Camera::dimmedRenderer;
    TutorialBattle::RestrictPointer(layers);
    isSceneFocused = true;
}

void TutorialManager::ClearFocus() {
    ++stepSerial;
    isStepWaiting = false;
    // The flag is cleared in the same step, so the camera and the pointer are restored once
    // however often this runs. The scene camera may already be gone.
    if (std::exchange(isSceneFocused, false) && focusCamera) {
        focusCamera->GetObject().SetActive(false);
        if (auto* scene = SceneMainCamera::Instance()) scene->Cam().renderer = 0;
        TutorialBattle::ResetPointer();
    }
    // Loops over a copy, because undoing a focus runs other code, and AddTag may change the list
    // meanwhile.
    for (auto& tag : std::vector(tagList)) {
        if (!tag) continue;
        tag->SetAsFocused(/*setFocused=*/false, /*isClickable=*/true);
        tag->SetAsIgnoreRaycast(false);
    }
    if (uiTutorial) uiTutorial->Close();
}

// remainStep is left alone, which is why focus mode outlasts a skipped tutorial.
void TutorialManager::Stop() {
    isPlaying = false;
    StopRoutines(this);
    ClearFocus();
    Game::UIManager().SetAllTweenPlayerMode(false);
}

void TutorialManager::Skip() {
    // With no steps remaining, the series is about to end by itself.
    if (!isPlaying || remainStep < 1) return;
    Game::UIManager().UpdateTutorial(false);
    EndTutorial();
}

void TutorialManager::LeaveFocusModeAfterSkip() {
    // If another tutorial has started since, its own step count must stay.
    if (!isPlaying) SetRemainStep(0);
}

void TutorialManager::Abort() {
    if (isPlaying) {
        Stop();
        EnableInput();
    }
    onAllStepComplete = {};
    curTutorialIndex = 0;
    SetRemainStep(0);
}

void TutorialManager::OnBattleExit() {
    // tutorialData stays set after a tutorial ends, so its type has to be checked even when
    // nothing is playing.
    if (!tutorialData || tutorialData->TutorialType != TutorialModeType::InBattle) return;
    if (isPlaying) Abort();
    else EnableInput();  // it may be off for a trigger that never fired
}

void TutorialManager::ClearCache() {
    Abort();
    completeDic.clear();
}

void TutorialManager::EndTutorial() {
    auto data = tutorialData;
    Stop();
    Preferences::SetInt(remainTutorialKey, 0);
    // The callback comes last, because it may start the next tutorial or lock input for a scene switch.
    OnTutorialComplete(data->Index);
    // Between two battle triggers of a quest, input stays off until the next tutorial starts or
    // OnBattleExit turns it on.
    bool staysLocked = data->TutorialType == TutorialModeType::InBattle && AwaitsAnotherTrigger(data->QuestId);
    if (!staysLocked) EnableInput();
    std::exchange(onAllStepComplete, {})();
}

// If a quest has rows for two triggers and only the first has started, the answer is true; once
// both have started, it is false. Rows without a trigger or already completed do not count.
bool TutorialManager::AwaitsAnotherTrigger(int questId) const {
    auto* started = completeDic.Find(questId);
    return std::ranges::any_of(GameTable::Tutorial->GetTutorialByQuestId(questId), [&](auto& row) {
        if (row->BattleTriggerFlag == TutorialTriggerType::None || IsCompleted(row->Index)) return false;
        return !started || !std::ranges::count(*started, row->BattleTriggerFlag);
    });
}

void TutorialManager::OnTutorialComplete(int id) {
    if (id == firstGachaTutorial) Preferences::SetInt("FirstGachaTutorial", 1);
    if (id == firstBattleTutorial) Preferences::SetInt(PlayerPrefsKey::FIRST_BATTLE_TUTORIAL, 1);
    // Tutorials 4 and 5 set only a local preference and stop here; from 6 on, the id is also sent
    // to the server.
    if (id < firstServerTutorial) return;

    for (auto& tag : tagList)
        if (auto* uiTag = AsUiTag(tag)) uiTag->EndTrigger();
    // The id is added before the server answers, and a failed request is logged without removing
    // it. The request carries the whole list, not just the new id.
    auto& completed = Game::PlayerData()->records->initList;
    completed.push_back(id);
    curTutorialIndex = 0;
    auto onResponse = [id](DModifyUser& response) {
        if (response.Succeeded()) Game::EventLogProcessor().SendEvent(EventLogPoint::TutorialComplete, id);
        else LogError(Format("Return code not found - {0}", response.ReturnCode().Text()));
    };
    ModifyUser("editInit", ToJson(completed), {this, onResponse});
}

void TutorialManager::SetRemainStep(int steps) {
    remainStep = steps;
    // A late EndTutorialStep then no longer matches the event of the last step.
    if (remainStep < 1) currentEventType = TutorialEventType::None;
    if (auto* screens = Engine::GetService<IUIManager>()) screens->UpdateTutorial(remainStep > 0);
}

}  // namespace game
