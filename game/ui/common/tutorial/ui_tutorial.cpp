/*
 * Draws the tutorial overlay: a blurred backdrop, a hint bubble, an effect on the target, and
 * dialogue with a button to go on. Open starts two routines, one that captures the blur and then
 * shows the window, and one that blocks touches on the scene once it has loaded; Close stops both
 * and undoes their effects. Dialogue loops through ShowDialog and NextDialog until the chain of
 * ids ends. A focus on a 3D object opens the window itself, while a focus on a UI element expects
 * it to be open.
 */
#include "game/ui/common/tutorial/ui_tutorial.h"

#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/ui/common/controls/blur_image.h"
#include "game/ui/common/tutorial/tutorial_battle.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/draw/camera.h"
#include "runtime/media/audio_source.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER(UITutorialHintBubble)
REGISTER_SCREEN(UITutorial, UITutorial::AssetName)

void UITutorialHintBubble::Init(RectTransform& targetRect, const TutorialTargetData& targetData) {
    Rect target = targetRect.GetRect();
    if (targetData.IsHintForceAlign) {
        UIUtils::SetAnchor(*rectTransform, {0.5f, 0.5f}, {0.5f, 0.5f});
        // The offset is added before the conversion to world space, so it is measured in the
        // target's own units.
        rectTransform->SetPosition(targetRect.ToWorld(target.Center() + targetData.AlignHintVector));
    } else {
        constexpr float gap = 80;
        Vector3 centre = targetRect.ToWorld(target.Center());
        // The bubble goes below a target in the upper half and above one in the lower half. At
        // scale 1, a target centred at (200, 300) and 100 high has its lower edge at 250, so the
        // bubble is placed at y 170 and anchored to the right and top.
        bool isUpper = centre.y >= 0;
        Vector2 anchor{centre.x >= 0 ? 1.f : 0.f, isUpper ? 1.f : 0.f};
        UIUtils::SetAnchor(*rectTransform, anchor, anchor);
        Vector3 edge = targetRect.ToWorld({target.Center().x, isUpper ? target.y : target.Max().y});
        rectTransform->SetPosition(edge + Vector3(0, isUpper ? -gap : gap));
        Vector3 at = rectTransform->LocalPosition();
        // The image moves to the corner of the bubble that matches the quadrant the bubble ended
        // up in, so the position must be set before this.
        auto& corner = at.y >= 0 ? (at.x >= 0 ? anchor_TR : anchor_TL) : (at.x >= 0 ? anchor_BR : anchor_BL);
        TransformUtils::SetParentAndResetLocalStats(*hintImage, *corner);
    }
    // Init leaves the bubble hidden; Show activates it once there is a text.
    Conceal();
    GetObject().SetActive(false);
}

void UITutorialHintBubble::Init(Vector2 targetPosition) {
    UIUtils::SetAnchor(*rectTransform, {0.5f, 0.5f}, {0.5f, 0.5f});
    rectTransform->SetAnchoredPosition(targetPosition);
    TransformUtils::ResetLocalTransform(*hintImage);
    Conceal();
    GetObject().SetActive(false);
}

void UITutorialHintBubble::Show(const Shared<const DialogData>& dialogData) {
    // Without dialogue data the bubble stays inactive, and no voice is played.
    GetObject().SetActive(bool(dialogData));
    if (!dialogData) return;
    Game::PlayVoice(dialogData->DubId);
    mainText->SetText(MessageOf(dialogData->Dialog_A));
    // Needs the new text in place, because it measures the label.
    FitText();
    sequence.Kill();
    // After a wait of 0.2 seconds the bubble grows and fades in together for 0.3, and then the
    // idle animation starts. It is kept in idle so that Conceal can pause it.
    sequence = NewSequence()
                   .AppendGap(0.2)
                   .Append(ScaleTo(rectTransform, 1.f, 0.3).From(Vector3(1, 1, 1) * DEFAULT_SCALE).SetEase(Ease::OutBack))
                   .Join(FadeTo(canvasGroup, 1, 0.3).From(DEFAULT_ALPHA).SetEase(Ease::OutSine))
                   .OnComplete({this, [this] { idle = tweenPlayer->PlayForward(); }});
}

void UITutorialHintBubble::FitText() {
    constexpr float narrowText = 177, padding = 121, height = 140, margin = 25;
    float text = mainText->Label().PreferredWidth();
    // A text 100 wide gives 177 + 121 = 298. On a screen 1920 pixels wide, a text of 1200 is cut
    // to 960 and gives 1081.
    float width = (text < narrowText ? narrowText : std::min(text, float(ToInt(ScreenPixels().x) / 2))) + padding;
    rectTransform->SetSize({width, height});
    // A bubble anchored to a side is kept 25 away from it; one anchored to the centre matches
    // neither test. The size must be set first, since the offsets depend on it.
    if (rectTransform->OffsetMin().x <= margin && rectTransform->AnchorMin().x == 0)
        rectTransform->SetInset(Edge::Left, margin, width);
    else if (rectTransform->OffsetMax().x >= -margin && rectTransform->AnchorMax().x == 1)
        rectTransform->SetInset(Edge::Right, margin, width);
}

void UITutorialHintBubble::Hide() {
    Conceal();
    Game::StopVoice(0);
}

// Leaves the voice alone, so Init can reset the bubble without the StopVoice that Hide adds.
void UITutorialHintBubble::Conceal() {
    sequence.Kill();
    idle.Pause();
    canvasGroup->SetAlpha(DEFAULT_ALPHA);
}

void UITutorial::Awake() {
    UICanvasBaseBlur::Awake();
    skipButton->OnClick += {this, &UITutorial::AskToSkip};
}

void UITutorial::Open(Action<> closed) {
    // If that close completed later, it would deactivate the reopened window and run the new
    // closed action.
    if (!isOpen && tweenPlayer && tweenPlayer->IsPlaying()) tweenPlayer->Rewind();  // finishes the previous close
    isOpen = true;
    EnableBackButton(false);
    SetShown(blurImage, true);
    SetShown(skipButton, TutorialBattle::IsTutorialStage());
    // Calling Open on an open window restarts both routines, and the closed action of the latest
    // call replaces the earlier one when its capture is ready.
    StartRoutine(this, "capture", IfRunning::Replace, StopWhen::Destroyed,
                 StartGetBlurTexture({this, [=, this] { OnBlurReady(closed); }}));
    StartRoutine(this, "scene check", IfRunning::Replace, StopWhen::Destroyed, BlockSceneTouches());
}

void UITutorial::OnBlurReady(Action<> closed) {
    Show();
    UIUtils::SetAlpha(blurImage->TargetImage(), 0.8f);
    onClosed = std::move(closed);
    PlayOpening();
    SetMainCamera(true);
    UpdateOrderInLayer(sortingOrder);
}

Routine UITutorial::BlockSceneTouches() {
    auto& scenes = Game::SceneManager();
    // Without a scene argument there is no loading to wait for; otherwise progress must reach 1.
    // The camera must exist in both cases.
    co_await Until(
        [&] { return (!scenes.SceneArgument() || scenes.LoadingPercentCompletion() >= 1) && SceneMainCamera::Instance(); });
    SceneMainCamera::Instance()->BlockRayCast = true;
}

void UITutorial::Close() {
    // A second Close returns here, so the closing steps run once per opening.
    if (!std::exchange(isOpen, false)) return;
    // Must come before the flag is cleared below, or a scene check still waiting could block the
    // touches again after the close.
    StopRoutines(this);
    auto* camera = SceneMainCamera::Instance();
    LogInfo(Format("SceneMainCamera.Instance is null:{0}", !camera));
    LogInfo(Format("hintBubble is null:{0}", !hintBubble));
    if (camera) camera->BlockRayCast = false;
    HideFocus();
    SetShown(dialogBubble, false);
    SetShown(nextDialogBtn, false);
    Lock();
    // An inactive window has no animation to wait for, so it completes at once and the closed
    // action still runs.
    if (tweenPlayer && GetObject().ActiveSelf()) tweenPlayer->PlayBackward({this, &UITutorial::OnTweenComplete});
    else OnTweenComplete();
}

void UITutorial::OnTweenComplete() {
    LogInfo("OnTweenComplete");
    GetObject().SetActive(false);
    // The member is emptied before the call, so an action that opens or closes this window again
    // does not meet itself there.
    std::exchange(onClosed, {})();
}

// Lowers the music while a voice plays.
void UITutorial::Update() {
    auto* voice = Game::GetAudioTrack(EAudioTrack::VOCAL);
    bool isSpeaking = voice && voice->Source().IsPlaying();
    // The volume is touched just when speech starts or stops, not on each frame.
    if (isSpeaking == isBgmDown) return;
    if (isSpeaking) {
        Game::SetVolume(EAudioTrack::BGM, Game::Settings().BgmVolume() / 2, 0);
        isBgmDown = true;
    } else {
        RestoreMusic();
    }
}

// Update no longer runs on a disabled window, so lowered music would stay low without this.
void UITutorial::OnDisable() { RestoreMusic(); }

void UITutorial::RestoreMusic() {
    // The flag is cleared first, even when the audio service or the track is gone and no volume
    // can be set.
    if (std::exchange(isBgmDown, false) && Engine::GetService<IAudioManager>() && Game::GetAudioTrack(EAudioTrack::BGM))
        Game::SetVolume(EAudioTrack::BGM, Game::Settings().BgmVolume(), 1.5f);
}

void UITutorial::ShowDialogSeries(int firstDialogId, Action<> onComplete) {
    HideFocus();
    Open();
    ShowDialog(firstDialogId, true, std::move(onComplete));
}

void UITutorial::ShowDialog(int id, bool isFirst, Action<> onComplete) {
    // A first id is looked up whatever its value, so a bad one is logged. For later lines, 0 or
    // less is the normal end: a chain 10, 11, 0 shows two lines and then closes.
    auto line = id > 0 || isFirst ? GameTable::Dialog->Get(id, IfMissing::LogError) : nullptr;
    if (!line) {
        // Closing comes before onComplete, so the action may open the window again for a next
        // step.
        Close();
        onComplete();
        return;
    }
    dialogBubble->Set(line, /*isTutorial=*/true, /*clearCache=*/isFirst, /*forceHideSkip=*/false);
    SetShown(dialogBubble, true);
    auto onClicked = [=, this] {
        StartRoutine(this, "next", IfRunning::Replace, StopWhen::Destroyed, NextDialog(line->Next_A_Id, onComplete));
    };
    ShowNextButton({this, onClicked});
}

Routine UITutorial::NextDialog(int nextId, Action<> onComplete) {
    // A tap during the pause would start this routine anew and lengthen the wait, so the button is
    // disabled until it is over.
    nextDialogBtn->SetInteractable(false);
    co_await Seconds(Game::GetParameterTableValue("183"));  // the pause after a tap
    nextDialogBtn->SetInteractable(true);
    Game::StopVoice(0);
    ShowDialog(nextId, false, std::move(onComplete));
}

void UITutorial::ShowNextButton(Action<NorvaneButton&> onClick) {
    SetShown(nextDialogBtn, true);
    // Close may have stopped NextDialog during its pause, which leaves the button disabled.
    nextDialogBtn->SetInteractable(true);
    SetClickHandler(nextDialogBtn, std::move(onClick));
}

void UITutorial::ShowFocusUi(RectTransform& tagObjRect, const Hint& hint, const TutorialTargetData& targetData) {
    SetShown(blurImage, true);
    SetShown(nextDialogBtn, false);
    hintBubble->Init(tagObjRect, targetData);
    hintBubble->Show(hint);
    auto& effect = psE81354->GetTransform();
    effect.SetPosition(tagObjRect.ToWorld(tagObjRect.GetRect().Center()));
    // The offset is added in local space after the world position is set, so it is measured in the
    // overlay's units and not the target's.
    effect.SetLocalPosition(effect.LocalPosition() + targetData.AlignEffectVector);
    SetShown(psE81354, true);
}

void UITutorial::ShowFocusUiFullscreen(RectTransform& tagObjRect, const Hint& hint, const TutorialTargetData& targetData,
                                       Action<> onComplete) {
    ShowFocusUi(tagObjRect, hint, targetData);
    // Has to follow ShowFocusUi, which hides this button.
    ShowNextButton({this, [onComplete] { onComplete(); }});
}

void UITutorial::ShowFocus3D(const Object& targetObj, const Hint& hint, const TutorialTargetData& targetData) {
    Open();
    // Open shows the blur, so it is hidden afterwards to keep the 3D target visible.
    SetShown(blurImage, false);
    SetShown(nextDialogBtn, false);
    Vector2 viewport =
        Ref<SceneMainCamera>(SceneMainCamera::Instance())->Cam().WorldToViewport(targetObj.GetTransform().Position()).XY();
    // Viewport coordinates run from 0 to 1, while the overlay's origin is its centre. On an
    // overlay of 1920 by 1080, (0.75, 0.5) becomes (480, 0), and the hint goes to (480, 200)
    // before its own offset.
    Vector2 point = (viewport - Vector2{0.5f, 0.5f}) * RectTransform::Of(*this).Size();
    hintBubble->Init(point + Vector2{0, 200} + targetData.AlignHintVector);
    hintBubble->Show(hint);
    psE81354->GetTransform().SetLocalPosition(point + targetData.AlignEffectVector);
    SetShown(psE81354, true);
}

void UITutorial::HideFocus() {
    hintBubble->Hide();
    SetShown(psE81354, false);
}

void UITutorial::AskToSkip() {
    // Open decided whether to show the button, but the stage may have changed by the time of the
    // tap.
    if (!TutorialBattle::IsTutorialStage()) return;
    auto skip = [] {
        TutorialBattle::Surrender();
        TutorialManager::instance().Skip();
    };
    MessageBoxTable prompt("1648", "3665", skip, [] {});  // skip the tutorial?
    prompt.CanvasLayerMax = true;
    Game::ShowMessageBox(prompt);
}

}  // namespace game
