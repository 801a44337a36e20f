#include "game/maps/area_ui/area_panels.h"

#include "game/battle/effects/visual_effects.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/motion/shake_tween.h"

namespace game {

REGISTER(AreaAppear)
REGISTER(AreaStarCrumbAppear)
REGISTER(AreaVipBossAppear)
REGISTER(AreaBossWarning)
REGISTER(AreaConstruct)

Routine AreaAppear::Play() {
    GetObject().SetActive(true);
    Game::PlayOneShotSFX("sou_013");
    Completion played;
    tweenPlayer->Rewind();
    tweenPlayer->PlayForward(played.Callback());
    co_await played.Wait();
    GetObject().SetActive(false);
}

void AreaAppear::Stop() {
    StopRoutines(this);
    GetObject().SetActive(false);
}

void AreaBossWarning::Open(Action<> onClose) {
    Game::PlayOneShotSFX("sou_036");
    GetObject().SetActive(true);
    tweenPlayer->Rewind();
    auto onCompleted = [=, this] {
        GetObject().SetActive(false);
        onClose();
    };
    tweenPlayer->PlayForward({this, onCompleted});
}

void AreaConstruct::Awake() {
    for (auto& deco : {leftDeco, rightDeco})
        MoveAnchoredX(deco, 0, 0.35).SetLoops(-1, Loops::PingPong).SetEase(Ease::OutSine).SetUnscaled();
}

void AreaConstruct::Open() {
    const std::vector<Vector3> cursorPaths{{51, 94.5f}, {106, 0},  {51, -96},    {-51, -96},
                                           {-51, -96},  {-108, 0}, {-51, 94.5f}, {0, 94.5f}};
    frozenTime = ScopedTimeScale(0);
    Game::PauseAudio(EAudioTrack::SFX);
    GetObject().SetActive(true);
    inputOn = ScopedInputOn();
    FadeTo(canvasGroup, 1, 0.2).From(0).SetUnscaled();
    ScaleTo(hintObj, 1.f, 0.4).From(Vector3()).SetEase(Ease::OutBack).SetUnscaled();

    fillAmount = minFillAmount;
    fill->SetFillAmount(fillAmount);
    SetShown(cursorEfx, false);
    SetShown(completeEfx, false);
    cursorEfx->SetAnchoredPosition({0, cursorPaths.front().y});
    cursorTween = MoveLocalAlong(cursorEfx, cursorPaths, pressTime, PathKind::Straight).SetUnscaled().Pause();
    cursorTween2 = ShakePosition(hintObj, pressTime, {shakeStrength, shakeStrength}, 100, 90, false).SetUnscaled().Pause();
    AreaMainUI().ShowUI(false);
}

void AreaConstruct::SetPressing(bool pressing) {
    if (fillAmount >= maxFillAmount) return;
    isPressing = pressing;
    for (auto& tween : {cursorTween, cursorTween2}) {
        if (pressing) tween.PlayForward();
        else tween.Pause();
    }
    if (pressing) {
        SetShown(cursorEfx, true);
        Game::PlayLoopSFX("sou_034", 1);
    } else {
        Game::StopLoopSFX(0);
    }
}

void AreaConstruct::Update() {
    if (!isPressing) return;
    fillAmount += float(Clock::RealDelta()) / pressTime;
    fill->SetFillAmount(std::min(fillAmount, 1.f));
    if (fillAmount < maxFillAmount) return;
    isPressing = false;
    Game::StopLoopSFX(0);
    Game::PlayOneShotSFX("sou_029");
    Close();
}

void AreaConstruct::Close() { StartRoutine(this, "close", IfRunning::Refuse, StopWhen::Inactive, PlayClosing()); }

Routine AreaConstruct::PlayClosing() {
    SetShown(cursorEfx, false);
    auto& burst = Instantiate(*completeEfx, GetObject().Parent());
    burst.IgnoreTimeScale(true);
    PlayOnce(burst.GetObject());
    StartRoutine(&AreaMainUI(), "bubble", IfRunning::Parallel, StopWhen::Destroyed,
                 AreaMainUI().ShowDiamondReward("RECOVER_AREA_SUCCESS"));

    co_await RealSeconds(0.2);
    co_await NewSequence()
        .Append(ScaleTo(hintObj, 0.f, 0.4).SetEase(Ease::InBack))
        .Append(FadeTo(canvasGroup, 0, 0.2))
        .SetUnscaled();
    GetObject().SetActive(false);
}

void AreaConstruct::OnDisable() {
    frozenTime.Release();
    inputOn.Release();
    if (!Engine::GetService<IAudioManager>()) return;
    Game::ResumeAudio(EAudioTrack::SFX);
    if (std::exchange(isPressing, false)) Game::StopLoopSFX(0);
}

}  // namespace game
