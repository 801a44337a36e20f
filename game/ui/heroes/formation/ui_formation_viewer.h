// The formation board of the deck editor: six slots that show a working copy of the deck. The stored deck changes only when a
// save succeeds.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/heroes/formation/ui_card_draggable.h"
#include "game/ui/heroes/formation/ui_formation_viewer_slot.h"
#include "game/ui/heroes/forward.h"

namespace game {

// Forwards the gestures on the board's own cards to the board.
class UIFormationDragDeckScroller : public Component, public IDragCardReceiver {
    COMPONENT(UIFormationDragDeckScroller, Component)
    FIELDS(scroller)

public:
    void Init(UIFormationViewer& board);
    ScrollView* Scroller() const override { return scroller.get(); }
    void Click(UICard& source) override;
    void BeginDrag(UICard& source) override;
    void EndDrag(UICard& source) override;

private:
    Ref<ScrollView> scroller;  // optional
    Ref<UIFormationViewer> receiver;
};

class UIFormationViewer : public Component {
    COMPONENT(UIFormationViewer, Component)
    FIELDS(displayingCards, pointerSensors, cardSetEffectObj, namingButton, cardDeckName, nameInputerForEditor, combat, buffArea,
           clearButton, uiFormationDragDeckScroller, lockHintMsg, formationToggleGroup)

public:
    void SetUiByType(const PlayerDeckData& deckData);
    // A level of -1 rates every card at its own level.
    void Init(Action<> updateGrayStatus, Action<> switchListKind, const std::string& key, int level, EWeapon banned);
    void InitTween();
    void PauseAllTween();

    // The callback gets null if nothing had to be sent. It is not called for an empty deck of a type that needs a hero.
    void SaveCardFormations(const std::string& key, const PlayerDeckData& assignDeckData, Action<DChgDeckCard*> onFinish);
    void UpdateViewerCards(const std::string& key, bool useCache);  // without the cache, unsaved edits are dropped
    void UpdateStatus(const FormationCardListSettings& settings);
    void ChangeDeckName(const std::string& text);
    int GetCombatNumber() const { return tempDeckData.GetDeckScore(fixedLevel); }
    const PlayerDeckData& TempDeckData() const { return tempDeckData; }
    const std::string& DeckKey() const { return deckKey; }

    void Clear();  // forgets the drop target
    void OnClickPoolCard(UICard& source);
    void OnClickDeckCard(UICard& source);
    void BeginCardDrag(UICard&) { Clear(); }
    void EndCardDrag(UICard& source);

private:
    bool TryModifyCacheFormation(const std::string& draggingCardUid, int& targetIndex);
    void ModifyData(std::string draggingCardUid, const char* soundEfxId, int targetIndex);
    void ShowCardSetEffect(int index);
    void ShowListOfKind(bool isHero);
    void OnViewerSensorPointerEnter(UIFormationViewerSensor& sensor) { currentDragSensor = &sensor; }
    void OnViewerSensorPointerClick(UIFormationViewerSensor& sensor);
    void OnLockChanged(int slot, NorvaneToggle& toggle);
    void AskToClear();
    Routine Rename();

    std::vector<Ref<UICard>> displayingCards;
    std::vector<Ref<UIFormationViewerSensor>> pointerSensors;
    Ref<Object> cardSetEffectObj;
    Ref<NorvaneButton> namingButton, clearButton;
    Ref<NorvaneText> cardDeckName, combat;
    Ref<InputField> nameInputerForEditor;
    Ref<FormationBuffArea> buffArea;
    Ref<UIFormationDragDeckScroller> uiFormationDragDeckScroller;
    Ref<BattleSettingMessage> lockHintMsg;
    Ref<NorvaneToggleGroup> formationToggleGroup;

    PlayerDeckData tempDeckData;
    std::string deckKey;
    EDeckType modeTypeCache = EDeckType::Normal;
    Ref<UIFormationViewerSensor> currentDragSensor;  // the last slot that the pointer entered
    int fixedLevel = -1;
    EWeapon bannedType{};
    Action<> onUpdateGrayStatus, invokeTypeSwitchBtn;
    ScopedSwitch saveLock;

public:
    // Unused interface (docs/architecture.md)
    void NotifyFormationToggle(int index) { formationToggleGroup->NotifyToggles(index); }
};

}  // namespace game
