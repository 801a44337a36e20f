/*
 * Registers named objects as tutorial targets and highlights them in a way that can be undone.
 * SetTag passes the tag to TutorialManager, which finds it by name and calls SetAsFocused to
 * highlight it and again to restore it. Scene tags change layers, while interface tags rise above
 * the overlay and store an undo action in restoreSteps for what they change. An interface tag
 * reports its use through Complete, reached from a tap on the element or from the event of the
 * button or toggle it has taken over.
 */
#include "game/ui/common/tutorial_tag.h"

#include "game/ui/common/items/item_icon.h"
#include "game/ui/common/tutorial/ui_tutorial.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {

REGISTER(TutorialTag)
REGISTER(TutorialUiTag)
REGISTER(TutorialUiPresetTag)
REGISTER(TutorialUiTagToggle)

void TutorialTag::SetTag(std::string name, bool canBeTarget) {
    tutorialTagName = std::move(name);
    canBeSetAsTarget = canBeTarget;
    TutorialManager::instance().AddTag(*this);
}

void TutorialTag::SetAsFocused(bool setFocused, bool) {
    isFocused = setFocused;
    // The manager's focus camera renders both layers.
    if (setFocused) MoveToLayer(LayerOf(canBeSetAsTarget ? highlightLayer : highlightIgnoreLayer));
    else RestoreLayer();
}

void TutorialTag::SetAsIgnoreRaycast(bool setIgnoreRaycast) {
    if (setIgnoreRaycast) MoveToLayer(LayerOf("Ignore Raycast"));
    else RestoreLayer();
}

void TutorialTag::MoveToLayer(int layer) {
    // Only the first move saves the layer. If an object on layer 8 is moved twice, 8 is still what
    // RestoreLayer puts back.
    if (originalLayerIndex < 0) originalLayerIndex = GetObject().layer;
    PlaceableUtils::SetLayerRecursively(GetObject(), layer);
}

void TutorialTag::RestoreLayer() {
    // Resetting to -1 makes a second restore do nothing, which matters because ClearFocus undoes
    // both the focus and the raycast change on a tag.
    if (originalLayerIndex >= 0) PlaceableUtils::SetLayerRecursively(GetObject(), std::exchange(originalLayerIndex, -1));
}

void TutorialUiTag::Attach(Object& object, std::string name, const Ref<NorvaneButton>& button) {
    // Attaching again to the same object, such as a reused row, renames its tag instead of adding
    // another.
    object.GetOrAdd<TutorialUiTag>().SetTag(std::move(name), button, /*canBeTarget=*/true, /*blockDragging=*/false);
}

void TutorialUiTag::SetTag(std::string name, bool canBeTarget) {
    TutorialTag::SetTag(std::move(name), canBeTarget);
    PlaceableUtils::SetLayerRecursively(GetObject(), LayerOf("UI"));
    // An element that is named during a tutorial must be able to finish a step, even if it was
    // used under its former name.
    if (TutorialManager::IsRunning()) hasTriggered = false;
}

void TutorialUiTag::SetTag(std::string name, const Ref<NorvaneButton>& replaceBtn, bool canBeTarget, bool blockDragging) {
    isBlockDragging = blockDragging;
    SetTag(std::move(name), canBeTarget);
    if (!replaceBtn) return;
    // The handler must come off the old control before the cache is overwritten, or that control
    // would go on triggering this tag.
    Unsubscribe();
    replaceBtnCache = replaceBtn;
    Subscribe();
}

void TutorialUiTag::SetTag(std::string name, const Ref<NorvaneToggle>& relativeToggle, bool canBeTarget) {
    SetTag(std::move(name), canBeTarget);
    if (!relativeToggle) return;
    Unsubscribe();
    replaceToggleCache = relativeToggle;
    Subscribe();
}

void TutorialUiTag::SetCallback(Action<> callback) {
    onComplete = std::move(callback);
    // Subscribe copies onComplete into the handlers, so a new callback reaches the control only by
    // subscribing again.
    ResetTrigger();
}

void TutorialUiTag::ResetTrigger() {
    hasTriggered = false;
    Unsubscribe();
    Subscribe();
}

void TutorialUiTag::EndTrigger() {
    hasTriggered = true;
    Unsubscribe();
}

// The manager owns the handlers: the control's own action runs first, and may destroy this tag with its window.
void TutorialUiTag::Subscribe() {
    auto* manager = &TutorialManager::instance();
    // finish is a copy of the callback, so the step still ends when the control's own action has
    // destroyed the tag.
    auto trigger = [tag = Ref<TutorialUiTag>(this), finish = onComplete] {
        if (!TutorialManager::IsRunning()) return;
        if (tag) {
            tag->hasTriggered = true;
            tag->Complete();
        } else {
            finish();
        }
    };
    buttonHandler = {manager, trigger};
    auto onToggled = [trigger](NorvaneToggle& toggle) {
        // Only switching on counts; a toggle that goes off does not finish the step.
        if (toggle.IsOn()) trigger();
    };
    toggleHandler = {manager, onToggled};
    if (replaceBtnCache) replaceBtnCache->OnClick += buttonHandler;
    if (replaceToggleCache) replaceToggleCache->OnValueChanged += toggleHandler;
}

void TutorialUiTag::Unsubscribe() {
    if (replaceBtnCache) replaceBtnCache->OnClick -= buttonHandler;
    if (replaceToggleCache) replaceToggleCache->OnValueChanged -= toggleHandler;
}

Component* TutorialUiTag::TakenOverControl() const {
    // If both a button and a toggle were taken over, the button wins.
    if (replaceBtnCache) return replaceBtnCache.get();
    return replaceToggleCache.get();
}

void TutorialUiTag::OnPointerClick(const PointerEvent& e) {
    auto* control = TakenOverControl();
    // A working control reports its own use through the subscribed handler, so the tap is not
    // counted here as well.
    if ((control && control->IsWorking()) || hasTriggered || (e.dragging && isBlockDragging)) return;
    Complete();
}

// The callback does nothing if its step is already over, but the tag still loses its highlight.
void TutorialUiTag::Complete() {
    onComplete();
    SetAsFocused(/*setFocused=*/false, /*isClickable=*/true);
}

void TutorialUiTag::SetAsFocused(bool setFocused, bool isClickable) {
    // Earlier changes are undone before new ones are made, so focusing twice does not add up. A
    // canvas of order 5 rises to 1006, and without this it would reach 2007 the second time.
    for (auto& restore : std::exchange(restoreSteps, {})) restore();
    isFocused = setFocused;
    if (setFocused) {
        // This runs before the steps below, so that they include canvases and controls it creates.
        onFocused();
        LiftAboveOverlay();
        MuteOtherControls();
        SetClickable(isClickable);
    }
    if (auto* card = Get<ITutorialDraggable>()) card->SetDraggable(!setFocused);
}

void TutorialUiTag::LiftAboveOverlay() {
    constexpr int order = UITutorial::sortingOrder + 1;
    // Nested canvases keep their order relative to the element: it ends at 1001, and a child
    // canvas of order 2 at 1003.
    auto* own = Get<CanvasLayer>();
    for (auto* canvas : GetObject().GetAllInChildren<CanvasLayer>()) {
        restoreSteps.emplace_back(canvas, [canvas, before = canvas->SortingOrder(), overrides = canvas->OverrideSorting()] {
            canvas->SetSortingOrder(before);
            canvas->SetOverrideSorting(overrides);
        });
        canvas->SetSortingOrder(canvas->SortingOrder() + order);
    }
    // Added after the loop, so the new canvas is not shifted, and undoing it means destroying it.
    if (!own) {
        own = &GetObject().AddComponent<CanvasLayer>();
        restoreSteps.emplace_back(own, &Component::Destroy);
    }
    own->SetOverrideSorting(true);
    own->SetSortingOrder(order);
}

void TutorialUiTag::MuteOtherControls() {
    auto* kept = TakenOverControl() ? TakenOverControl() : Get<NorvaneClickableBase>();
    for (auto* control : GetObject().GetAllInChildren<NorvaneClickableBase>()) {
        // Controls that already ignored touches are skipped, because the undo action would switch
        // them on.
        if (control == kept || !control->RaycastTarget()) continue;
        control->SetRaycastTarget(false);
        restoreSteps.emplace_back(control, [control] { control->SetRaycastTarget(true); });
    }
    for (auto* icon : GetObject().GetAllInChildren<ItemIcon>()) {
        if (!icon->Enabled()) continue;
        icon->SetEnabled(false);
        restoreSteps.emplace_back(icon, [icon] { icon->SetEnabled(true); });
    }
}

// Touches pass through an element that is not clickable, to the overlay's full-screen button.
void TutorialUiTag::SetClickable(bool isClickable) {
    auto* group = Get<CanvasGroup>();
    if (group) {
        restoreSteps.emplace_back(group, [group, interactable = group->Interactable(), blocks = group->BlocksRaycasts()] {
            group->SetInteractable(interactable);
            group->SetBlocksRaycasts(blocks);
        });
    } else {
        group = &GetObject().AddComponent<CanvasGroup>();
        restoreSteps.emplace_back(group, &Component::Destroy);
    }
    // An existing group gets its old values back through the undo action above; one added here is
    // destroyed.
    group->SetInteractable(true);
    group->SetBlocksRaycasts(isClickable);
    if (!TakenOverControl() && !Get<EmptyGraphicSensor>())
        restoreSteps.emplace_back(&GetObject().AddComponent<EmptyGraphicSensor>(), &Component::Destroy);
}

void TutorialUiPresetTag::Start() {
    // Creating the manager does not look up the battle, so Init is called for a new one.
    if (!TutorialManager::CheckExist()) TutorialManager::instance().Init();
    SetTag(presetTag, replaceButton, /*canBeTarget=*/true, /*blockDragging=*/false);
}

void TutorialUiPresetTag::OnPointerClick(const PointerEvent&) {
    auto* control = TakenOverControl();
    // Unlike in the base class, a tap counts while the control is working and is ignored when it
    // is not. If the control reports the same tap too, the step still ends only once, because its
    // action works once.
    if ((!control || control->IsWorking()) && !hasTriggered) Complete();
}

void TutorialUiTagToggle::Start() {
    // Unlike the preset tag, this one registers only if the manager already exists.
    if (TutorialManager::CheckExist()) SetTag(presetTag, toggle, true);
}

}  // namespace game
