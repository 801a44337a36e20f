// The frame of one slot of the deck panel, with its marks.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

// Holds the parts of one slot that stay while its card is replaced. The panel puts the card under
// CardRoot and sets the marks anew on each redraw, so nothing here remembers which card is shown.
// A click plays the sound and runs the last action given to SetClickEvent.
class CardDeckViewSlot : public Component, public PointerClickHandler {
    COMPONENT(CardDeckViewSlot, Component)
    FIELDS(soundEffectId, cardRoot, cardInfoRoot, numberIcon, lockIcon, strengthIcon, advantageTween, disadvantageTween,
           advantageEffect, disadvantageEffect, badge)

public:
    RectTransform& CardRoot() const { return *cardRoot; }
    void SetCardInfoVisible(bool visible) { cardInfoRoot->SetActive(visible); }
    void SetNumber(bool visible) { numberIcon->SetActive(visible); }
    void SetLock(bool visible) { lockIcon->SetActive(visible); }
    void SetCardStrength(const QuestData* questData, EWeapon cardWeapon);  // the quest may be null
    void SetBadge(const std::string& cardIcon);                            // an empty name hides it
    void SetClickEvent(Action<> action) { clickAction = std::move(action); }

    void OnPointerClick(const PointerEvent& e) override;

private:
    std::string soundEffectId = "sou_001";
    Ref<RectTransform> cardRoot;
    Ref<Object> cardInfoRoot, numberIcon, lockIcon, strengthIcon;
    Ref<TweenPlayer> advantageTween, disadvantageTween;
    Ref<ParticleSystem> advantageEffect, disadvantageEffect;
    Ref<UIBadge> badge;
    // Replaced on every redraw, because it depends on the view mode and the hero in the slot.
    Action<> clickAction;
};

}  // namespace game
