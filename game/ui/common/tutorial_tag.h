// Tags name the objects that tutorial steps point at, and bring them to the front while a step focuses them.
//
//   TutorialUiTag::Attach(row.GetObject(), "tower_first_quest", row.Btn);
//   <button TutorialUiPresetTag.presetTag="quest_start" TutorialUiPresetTag.replaceButton="."/>
#pragma once
#include "game/common.h"
#include "game/ui/common/forward.h"
#include "runtime/base/action.h"
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace game {

// For scene objects: a focused one moves to a layer that only the highlight camera renders.
class TutorialTag : public Component {
    COMPONENT(TutorialTag, Component)
    FIELDS(tutorialTagName, canBeSetAsTarget)

public:
    static constexpr std::string_view highlightLayer = "SkillCutSceneHighlight",
                                      highlightIgnoreLayer = "SkillCutSceneHighlight_Ignore";

    virtual void SetTag(std::string name, bool canBeTarget);
    virtual void SetAsFocused(bool setFocused, bool isClickable);
    virtual void SetAsIgnoreRaycast(bool setIgnoreRaycast);
    const std::string& TutorialTagName() const { return tutorialTagName; }
    bool IsFocused() const { return isFocused; }

protected:
    bool isFocused = false;

private:
    void MoveToLayer(int layer);
    void RestoreLayer();

    std::string tutorialTagName;
    bool canBeSetAsTarget = true;
    int originalLayerIndex = -1;  // -1 while the object is on its own layer
};

// Implemented by cards that must not be dragged while a step focuses them.
class ITutorialDraggable {
public:
    virtual void SetDraggable(bool on) = 0;

protected:
    ~ITutorialDraggable() = default;
};

// For interface elements: a focused one is drawn above the overlay, and using it finishes the step.
class TutorialUiTag : public TutorialTag, public PointerClickHandler {
    COMPONENT(TutorialUiTag, TutorialTag)
    FIELDS()

public:
    // Tags an object by one of its buttons.
    static void Attach(Object& object, std::string name, const Ref<NorvaneButton>& button);

    void SetTag(std::string name, bool canBeTarget) override;
    // The control keeps its own action, and also finishes the step.
    void SetTag(std::string name, const Ref<NorvaneButton>& replaceBtn, bool canBeTarget, bool blockDragging);
    void SetTag(std::string name, const Ref<NorvaneToggle>& relativeToggle, bool canBeTarget);
    void SetCallback(Action<> callback);
    void ResetTrigger();
    void EndTrigger();

    void SetAsFocused(bool setFocused, bool isClickable) override;
    void SetAsIgnoreRaycast(bool) override {}
    void OnPointerClick(const PointerEvent& e) override;

    Action<> onFocused;  // prepares what the step asks the player to use

protected:
    void OnDestroy() override { Unsubscribe(); }
    Component* TakenOverControl() const;
    void Complete();

    bool hasTriggered = false;

private:
    void LiftAboveOverlay();
    void MuteOtherControls();
    void SetClickable(bool isClickable);
    void Subscribe();
    void Unsubscribe();

    Ref<NorvaneButton> replaceBtnCache;
    Ref<NorvaneToggle> replaceToggleCache;
    Action<NorvaneButton&> buttonHandler;
    Action<NorvaneToggle&> toggleHandler;
    Action<> onComplete;
    std::vector<Action<>> restoreSteps;  // undo what focusing changed
    bool isBlockDragging = false;
};

// Named by its layout.
class TutorialUiPresetTag : public TutorialUiTag {
    COMPONENT(TutorialUiPresetTag, TutorialUiTag)
    FIELDS(presetTag, replaceButton)

public:
    void OnPointerClick(const PointerEvent& e) override;

protected:
    void Start() override;

private:
    std::string presetTag;
    Ref<NorvaneButton> replaceButton;  // optional
};

// Unused interface (docs/architecture.md)
class TutorialUiTagToggle : public TutorialUiTag {
    COMPONENT(TutorialUiTagToggle, TutorialUiTag)
    FIELDS(presetTag, toggle)

protected:
    void Start() override;

private:
    std::string presetTag;
    Ref<NorvaneToggle> toggle;
};

}  // namespace game
