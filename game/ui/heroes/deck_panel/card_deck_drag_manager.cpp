/*
 * Lets the player drop a card on a deck slot. Each slot has a sensor that reports the pointer
 * entering it, and the manager remembers the last one reported. When the drag ends, the dragged
 * card is switched with the one in that slot in the manager's deck data, which then goes to the
 * refresh action. Call Init and Set before the first drag.
 */
#include "game/ui/heroes/deck_panel/card_deck_drag_manager.h"

#include "game/ui/common/widgets.h"
#include "game/ui/heroes/formation/deck_utils.h"

namespace game {

REGISTER(CardDeckDragManagerSensor)
REGISTER(CardDeckDragManager)

void CardDeckDragManagerSensor::Init(int index, Callback enter, Callback click) {
    id = index;
    onSensorPointerEnter = std::move(enter);
    onSensorPointerClick = std::move(click);
}

// The icon marks a slot that can't be used, so it is shown when the value is false. Such a sensor
// ignores both entering and clicking.
void CardDeckDragManagerSensor::SetAvailable(bool value) {
    available = value;
    availableIcon->SetActive(!value);
}

void CardDeckDragManagerSensor::OnPointerEnter(const PointerEvent&) {
    if (available) onSensorPointerEnter(*this);
}

void CardDeckDragManagerSensor::OnPointerClick(const PointerEvent&) {
    if (!available) return;
    Game::PlayOneShotSFX(soundEffectId);
    onSensorPointerClick(*this);
}

void CardDeckDragManager::Init(Action<const PlayerDeckData&> onRefresh, Action<> onOpenEditDeck) {
    SetShown(cardSetEffect, true);
    refreshAction = std::move(onRefresh);
    openEditDeckAction = std::move(onOpenEditDeck);
    // The sensor's place in the list becomes its slot and later the index into the deck's card
    // array, so the two orders must match.
    for (int i = 0; auto& sensor : pointerSensors)
        sensor->Init(i++, {this, [this](CardDeckDragManagerSensor& entered) { currentDragSensor = &entered; }},
                     {this, [this] { openEditDeckAction(); }});
}

void CardDeckDragManager::Set(const PlayerDeckData& curDeckData) {
    tempDeckData = curDeckData;
    for (auto& sensor : pointerSensors) sensor->SetAvailable(DeckUtils::IsSlotAvailable(curDeckData.type(), sensor->Slot()));
}

void CardDeckDragManager::Clear() {
    if (scroller) scroller->SetEnabled(true);
    currentDragSensor = nullptr;
}

void CardDeckDragManager::BeginDrag(UICard&) {
    // Forgets a sensor entered before the drag began, which would otherwise count as the target.
    // It also enables the scroller, so disabling has to come after it.
    Clear();
    if (scroller) scroller->SetEnabled(false);
}

void CardDeckDragManager::EndDrag(UICard& source) {
    // Clear must wait until after this call, because ModifyData still needs the sensor to place
    // the effect.
    if (currentDragSensor) ModifyData(source.Uid(), "sou_009", tempDeckData.cardArray.at(std::size_t(currentDragSensor->Slot())));
    Clear();
}

void CardDeckDragManager::ModifyData(std::string draggingUid, const char* soundEfxId, std::string targetUid) {
    // A failed switch ends here with no refresh, effect or sound. Equal uids skip the switch but
    // still refresh and play both.
    if (draggingUid != targetUid && !tempDeckData.SwitchCard(draggingUid, targetUid)) return;
    refreshAction(tempDeckData);
    cardSetEffect->GetTransform().SetPosition(currentDragSensor->GetTransform().Position());
    cardSetEffect->Restart();
    Game::PlayOneShotSFX(soundEfxId);
}

}  // namespace game
