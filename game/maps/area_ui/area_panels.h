// The panels inside the area screen: announcements, the boss warning, and the press-and-hold panel that rebuilds a station.
#pragma once
#include "game/ui/screen.h"

namespace game {

// A short banner with the chapter's name.
class AreaAppear : public Component {
    COMPONENT(AreaAppear, Component)
    FIELDS(areaNameText, tweenPlayer)

public:
    void Set(const MainStoryData& chapter) { areaNameText->SetText(chapter.NameMsg()); }
    Routine Play();
    void Stop();

private:
    Ref<NorvaneText> areaNameText;
    Ref<TweenPlayer> tweenPlayer;
};

class AreaStarCrumbAppear : public AreaAppear {
    COMPONENT(AreaStarCrumbAppear, AreaAppear)
    FIELDS()
};

class AreaVipBossAppear : public AreaAppear {
    COMPONENT(AreaVipBossAppear, AreaAppear)
    FIELDS()
};

class AreaBossWarning : public Component {
    COMPONENT(AreaBossWarning, Component)
    FIELDS(tweenPlayer)

public:
    void Open(Action<> onClose);

private:
    Ref<TweenPlayer> tweenPlayer;
};

// Time and sound effects stand still while it is shown, so everything in it runs on real time. It leaves input off.
class AreaConstruct : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(AreaConstruct, Component)
    FIELDS(canvasGroup, hintObj, fill, leftDeco, rightDeco, cursorEfx, completeEfx, pressTime, shakeStrength, minFillAmount,
           maxFillAmount)

public:
    void Open();
    void Close();
    void OnPointerDown(const PointerEvent&) override { SetPressing(true); }
    void OnPointerUp(const PointerEvent&) override { SetPressing(false); }

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void SetPressing(bool pressing);
    Routine PlayClosing();

    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> hintObj, leftDeco, rightDeco, cursorEfx;
    Ref<Image> fill;
    Ref<OneShotVisualEffect> completeEfx;
    float pressTime = 1.5f, shakeStrength = 10, minFillAmount = 0, maxFillAmount = 1;

    float fillAmount = 0;
    bool isPressing = false;
    Tween cursorTween, cursorTween2;  // the cursor's path and the button's shake
    ScopedSwitch frozenTime, inputOn;
};

}  // namespace game
