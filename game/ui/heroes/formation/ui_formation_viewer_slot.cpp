/*
 * Draws one board slot and forwards its pointer events. The sensor passes its kind, index and
 * availability to the background, which derives the sprite, the invitation and the lock display
 * from them and from the kind of card the list shows.
 */
#include "game/ui/heroes/formation/ui_formation_viewer_slot.h"

#include "game/ui/common/widgets.h"

namespace game {

REGISTER(UIFormationViewerBg)
REGISTER(UIFormationViewerSensor)

void UIFormationViewerBg::Start() {
    // Pairs with the removal in OnDestroy; without that, the settings would keep a handler to a
    // destroyed component.
    Game::SortSetting().Settings.OnSettingsChanged += {this, &UIFormationViewerBg::UpdateStatus};
    seq = NewSequence()
              .Append(MoveLocalY(topSignImage, 20, 0.5).SetRelative())
              .Join(MoveLocalY(botSignImage, -20, 0.5).SetRelative())
              .SetEase(Ease::InOutCubic)
              .SetLoops(-1, Loops::PingPong)
              .SetOwner(this);
    // SetProgressEffect may have run before the sequence existed, so the state it left in
    // effectObj decides whether to play.
    if (isAvailable && effectObj->ActiveSelf()) RestartEffect();
    else PauseEffect();
}

void UIFormationViewerBg::OnDestroy() {
    Game::SortSetting().Settings.OnSettingsChanged -= {this, &UIFormationViewerBg::UpdateStatus};
}

void UIFormationViewerBg::SetType(bool setHero, int slot, bool available) {
    isHero = setHero;
    posIndex = slot;
    isAvailable = available;
    progressLockImage->SetActive(!available);
    SetShown(topSignImage, available);
    SetShown(botSignImage, available);
    if (frameEffect) SetShown(frameEffect, available);
    InitStatus();
}

void UIFormationViewerBg::UpdateStatus(const FormationCardListSettings& settings) {
    // Hero slots use states 0 and 1, the others 2 and 3; the odd state means that the list shows
    // this slot's kind.
    stateImage->SetSpriteState(2 * !isHero + (isHero == settings.IsHero()));
}

void UIFormationViewerBg::SetProgressEffect(bool listShowsHeroes, bool hasCard) {
    // An unavailable slot can still activate effectObj, but its animation stays paused.
    bool invites = !hasCard && listShowsHeroes == isHero;
    effectObj->SetActive(invites);
    if (invites && isAvailable) RestartEffect();
    else PauseEffect();
}

void UIFormationViewerBg::RestartEffect() {
    seq.Restart();
    if (frameEffect) frameEffect->Restart();
}

void UIFormationViewerBg::PauseEffect() {
    seq.Pause();
    if (frameEffect) frameEffect->Stop();
}

void UIFormationViewerBg::SetLockEffect(bool isLock) {
    deckLockEffect->SetActive(isLock);
    deckLockToggle->SetIsOnSilently(isLock);
}

void UIFormationViewerBg::SetDeckLockCallback(Action<int, NorvaneToggle&> callback) {
    auto onToggled = [=, this](NorvaneToggle& toggle) {
        callback(posIndex, toggle);
        // Read after the callback, which may itself have reset the toggle through SetLockEffect.
        deckLockEffect->SetActive(toggle.IsOn());
    };
    SetToggleHandler(*deckLockToggle, {this, onToggled});
}

void UIFormationViewerSensor::SetType(bool setHero, bool isAvailable) {
    isHero = setHero;
    isUnlocked = isAvailable;
    viewerBg->SetType(setHero, id, isAvailable);
}

void UIFormationViewerSensor::Init(Callback enter, Callback click) {
    onSensorPointerEnter = std::move(enter);
    onSensorPointerClick = std::move(click);
}

}  // namespace game
