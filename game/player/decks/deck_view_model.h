// View model of a deck panel: its bindable state and its actions.
#pragma once
#include "framework/ui/ui_view_model_base.h"
#include "game/common.h"

namespace game {

struct DeckEventData {
    Action<std::string, std::string> SwitchCard;  // uids of the dragged card and the drop target
    Action<> OpenDeckEditor;
    Action<std::string> OpenHeroWingman, OnOpenBag;  // card uid
    Action<int> ShowUnlockMessage;                   // slot index
    Action<> AutoDeck;
    bool operator==(const DeckEventData&) const = default;
};

// The caller creates the model and the view model, subscribes, then calls Init.
class DeckViewModel : public UIViewModelBase {
public:
    explicit DeckViewModel(Shared<DeckModel> model) : model(std::move(model)) {}

    void Init();
    void RefreshCurrentCardDeck();
    void SwitchCardDeck(int targetIndex) { CurrentDeckIndex = targetIndex; }  // shown at the next refresh

    BindableProperty<DeckEventData> EventData;
    BindableProperty<Shared<const BattleFieldData>> BattleFieldTableData;
    BindableProperty<int> AvailableUnits;  // how many heroes the deck may hold
    BindableProperty<Shared<PlayerDeckData>> CurrentDeckData;
    BindableProperty<int> DeckPower;
    int CurrentDeckIndex = 0;

private:
    std::string DeckKey() const;  // empty if no deck is shown
    void SwitchCard(const std::string& draggingUid, const std::string& targetUid);
    void OpenDeckEditor();
    void ShowDeckEditor();
    void OpenHeroWingman(const std::string& cardUid);
    void OnOpenBag(const std::string& cardUid);
    template <class Screen> void OpenHeroScreen(const std::string& cardUid);
    void ShowUnlockMessage(int index);
    void AutoDeck();

    Shared<DeckModel> model;
    std::vector<std::string> deckKeys;
};

}  // namespace game
