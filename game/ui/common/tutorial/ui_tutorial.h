// The overlay on which TutorialManager shows its steps: a blurred background, a dialogue, and a hint next to the target. It is
// not on the screen stack.
#pragma once
#include "game/battle/forward.h"
#include "game/shell/components/ui_canvas_base_blur.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"

namespace game {

class UITutorialHintBubble : public Component {
    COMPONENT(UITutorialHintBubble, Component)
    FIELDS(canvasGroup, mainText, bgImage, rectTransform, tweenPlayer, hintImage, anchor_BR, anchor_BL, anchor_TR, anchor_TL)

public:
    void Init(RectTransform& targetRect, const TutorialTargetData& targetData);
    void Init(Vector2 targetPosition);
    void Show(const Shared<const DialogData>& dialogData);  // null keeps it hidden
    void Hide();

private:
    static constexpr float DEFAULT_ALPHA = 0, DEFAULT_SCALE = 0.8f;

    void Conceal();
    void FitText();

    Ref<CanvasGroup> canvasGroup;
    Ref<NorvaneText> mainText;
    Ref<Image> bgImage;
    Ref<RectTransform> rectTransform, hintImage, anchor_BR, anchor_BL, anchor_TR, anchor_TL;
    Ref<TweenPlayer> tweenPlayer;  // the idle animation
    Tween sequence, idle;
};

class UITutorial : public UICanvasBaseBlur {
    COMPONENT(UITutorial, UICanvasBaseBlur)
    FIELDS(blurImage, dialogBubble, nextDialogBtn, hintCanvas, hintBubble, psE81354, skipButton)

public:
    static constexpr const char* AssetName = "ui_tutorial";
    static constexpr int sortingOrder = 1000;
    using Hint = Shared<const DialogData>;

    void Open(Action<> closed = {}) override;
    void Close() override;
    // False until it has faded in: like every locked screen, it lets touches through.
    bool TakesTouches() const { return GetObject().IsActive() && canvasGroup->BlocksRaycasts(); }
    void ShowDialogSeries(int firstDialogId, Action<> onComplete);
    void ShowFocusUi(RectTransform& tagObjRect, const Hint& hint, const TutorialTargetData& targetData);
    // A tap anywhere calls back.
    void ShowFocusUiFullscreen(RectTransform& tagObjRect, const Hint& hint, const TutorialTargetData& targetData,
                               Action<> onComplete);
    void ShowFocus3D(const Object& targetObj, const Hint& hint, const TutorialTargetData& targetData);

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void OnBlurReady(Action<> closed);
    Routine BlockSceneTouches();
    void OnTweenComplete();
    void ShowDialog(int id, bool isFirst, Action<> onComplete);
    Routine NextDialog(int nextId, Action<> onComplete);
    void ShowNextButton(Action<NorvaneButton&> onClick);
    void HideFocus();
    void AskToSkip();
    void RestoreMusic();

    Ref<BlurImage> blurImage;
    Ref<UIDialogBubble> dialogBubble;
    Ref<NorvaneButton> nextDialogBtn, skipButton;
    Ref<CanvasLayer> hintCanvas;
    Ref<UITutorialHintBubble> hintBubble;
    Ref<ParticleSystem> psE81354;  // the effect on the target
    bool isOpen = false, isBgmDown = false;
};

}  // namespace game
