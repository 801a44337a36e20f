// One slot of the formation board: its hit area, and its background with the invitation and the lock toggle.
#pragma once
#include "game/ui/heroes/formation/formation_card_list_settings.h"
#include "runtime/motion/particles.h"

namespace game {

// Keeps the slot's look in step with two inputs: the deck, passed in by the board, and the list
// settings, which it listens to between Start and OnDestroy.
class UIFormationViewerBg : public Component {
    COMPONENT(UIFormationViewerBg, Component)
    FIELDS(stateImage, effectObj, topSignImage, botSignImage, progressLockImage, frameEffect, deckLockToggle, deckLockEffect)

public:
    // Sets the kind that UpdateStatus and SetProgressEffect compare with the list, so it refreshes
    // the sprite at once. The invitation is not recomputed until the next SetProgressEffect.
    void SetType(bool setHero, int slot, bool available);
    void InitStatus() { UpdateStatus(Game::SortSetting().Settings); }
    void UpdateStatus(const FormationCardListSettings& settings);
    void SetProgressEffect(bool listShowsHeroes, bool hasCard);  // the invitation of an empty slot
    void RestartEffect();
    void PauseEffect();
    // Shows a state taken from the deck without calling the lock callback.
    void SetLockEffect(bool isLock);
    void ShowLockToggle(bool value) { deckLockToggle->GetObject().SetActive(value); }
    // The callback gets the slot index as it is when the toggle changes, so a later SetType is
    // respected.
    void SetDeckLockCallback(Action<int, NorvaneToggle&> callback);

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Ref<NorvaneMultiStateImage> stateImage;
    Ref<Object> effectObj, progressLockImage, deckLockEffect;
    Ref<RectTransform> topSignImage, botSignImage;
    Ref<ParticleSystem> frameEffect;  // optional
    Ref<NorvaneToggle> deckLockToggle;
    bool isHero = true, isAvailable = false;
    int posIndex = 0;
    // Endless movement of the two signs, created in Start and owned by this component.
    Tween seq;
};

// Remembers what may be dropped on the slot and hands itself to the board's callbacks, so the
// board can ask for Slot, IsHero and IsUnlocked.
class UIFormationViewerSensor : public Component, public PointerEnterHandler, public PointerClickHandler {
    COMPONENT(UIFormationViewerSensor, Component)
    FIELDS(id, sensor, viewerBg)

public:
    using Callback = Action<UIFormationViewerSensor&>;

    void SetType(bool setHero, bool isAvailable);
    void Init(Callback enter, Callback click);
    int Slot() const { return id; }
    bool IsHero() const { return isHero; }
    bool IsUnlocked() const { return isUnlocked; }
    UIFormationViewerBg& ViewerBg() const { return *viewerBg; }

    void OnPointerEnter(const PointerEvent&) override { onSensorPointerEnter(*this); }
    void OnPointerClick(const PointerEvent&) override { onSensorPointerClick(*this); }

private:
    // Slot index, used by the board to address cardArray.
    int id = 0;
    Ref<Polygon2DSensor> sensor;
    Ref<UIFormationViewerBg> viewerBg;
    bool isHero = true, isUnlocked = false;
    Callback onSensorPointerEnter, onSensorPointerClick;
};

}  // namespace game
