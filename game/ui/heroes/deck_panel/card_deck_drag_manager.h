// Rearranges the cards of the deck panel by drag and drop, on a working copy of the deck. No card enters or leaves the deck here.
#pragma once
#include "game/ui/heroes/formation/ui_card_draggable.h"
#include "runtime/motion/particles.h"

namespace game {

// The hit area of one slot.
class CardDeckDragManagerSensor : public Component, public PointerEnterHandler, public PointerClickHandler {
    COMPONENT(CardDeckDragManagerSensor, Component)
    FIELDS(availableIcon, soundEffectId)

public:
    using Callback = Action<CardDeckDragManagerSensor&>;

    void Init(int index, Callback enter, Callback click);
    void SetAvailable(bool value);
    int Slot() const { return id; }

    void OnPointerEnter(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;

private:
    Ref<Object> availableIcon;  // shown while the slot is not available
    std::string soundEffectId = "sou_001";
    int id = 0;
    bool available = true;
    Callback onSensorPointerEnter, onSensorPointerClick;
};

class CardDeckDragManager : public Component, public IDragCardReceiver {
    COMPONENT(CardDeckDragManager, Component)
    FIELDS(cardSetEffect, pointerSensors, scroller)

public:
    void Init(Action<const PlayerDeckData&> onRefresh, Action<> onOpenEditDeck);
    void Set(const PlayerDeckData& curDeckData);
    const PlayerDeckData& TempDeckData() const { return tempDeckData; }

    ScrollView* Scroller() const override { return scroller.get(); }
    void Click(UICard&) override { openEditDeckAction(); }
    void BeginDrag(UICard& source) override;
    void EndDrag(UICard& source) override;

private:
    void Clear();
    void ModifyData(std::string draggingUid, const char* soundEfxId, std::string targetUid);

    Ref<ParticleSystem> cardSetEffect;
    std::vector<Ref<CardDeckDragManagerSensor>> pointerSensors;
    Ref<ScrollView> scroller;  // optional
    PlayerDeckData tempDeckData;
    Ref<CardDeckDragManagerSensor> currentDragSensor;  // the last available slot that the pointer entered
    Action<const PlayerDeckData&> refreshAction;
    Action<> openEditDeckAction;
};

}  // namespace game
