// The full-screen editor of one saved deck. Call Init, then Open; leaving it saves the deck.
#pragma once
#include "game/ui/heroes/forward.h"
#include "game/ui/quest/forward.h"
#include "game/ui/screen.h"

namespace game {

// One instance can edit several decks in turn: Init may be called again with another key, while
// the button and settings handlers stay attached from the first call.
class UICardDeckEditor : public UICanvasBase {
    COMPONENT(UICardDeckEditor, UICanvasBase)
    FIELDS(uiFormationViewer, uiFormationDragCardScroller, uiFormationSettings, closeButton, sortingButton, cardListButton,
           sortingText, hintObj, hintText, banHint, typeSwitcherToggle, typeSwitcherImage, formationToggleGroup)

public:
    static constexpr const char* AssetName = "ui_deck_editor";
    static constexpr const char* AssetNameWorldBoss = "ui_deck_editor_worldBoss";

    // A value-initialized bannedType means no ban. fixedLevel is handed on to the board unchanged.
    void Init(const std::string& deckKey, int fixedLevel, EWeapon bannedType);
    void Close() override;  // without saving
    void GetBackButtonClick() override;
    // The key is held by the board, so copy it if it must outlast the next Init.
    const std::string& CurDeckIndex() const;
    // Close drops the callback, so set it again for each opening.
    void SetSwitchCallback(Action<int> callback) { onSwitchDeck = std::move(callback); }

    void SwitchType(bool showsSoldiers);
    // Goes through the toggle instead of calling SwitchType, so that the toggle, its image and the
    // list stay in step.
    void InvokeTypeSwitchBtn() { typeSwitcherToggle->SetIsOn(!typeSwitcherToggle->IsOn()); }
    void UpdateSortText(const FormationCardListSettings& settings);
    void UpdateCardGreyStatus();

    Action<int> onSwitchDeck;  // receives the deck's index

protected:
    void OnDestroy() override;

private:
    void Connect();
    void OnSettingsChanged(const FormationCardListSettings& settings);
    void SaveAndClose();
    void OpenDeckList();

    Ref<UIFormationViewer> uiFormationViewer;
    Ref<UIFormationDragCardScroller> uiFormationDragCardScroller;
    Ref<UIFormationSettings> uiFormationSettings;
    Ref<NorvaneButton> closeButton, sortingButton, cardListButton;
    Ref<NorvaneText> sortingText, hintText;
    Ref<Object> hintObj;
    Ref<BanHint> banHint;
    Ref<NorvaneToggle> typeSwitcherToggle;
    Ref<NorvaneMultiStateImage> typeSwitcherImage;
    Ref<NorvaneToggleGroup> formationToggleGroup;
    // Set by the first Init, so that Connect does not attach the handlers a second time.
    bool isConnected = false;
};

}  // namespace game
