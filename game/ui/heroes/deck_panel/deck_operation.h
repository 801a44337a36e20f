// The bar of the deck panel: the three view modes, and the automatic deck.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

ENUM(EDeckMode, Hero, Equipment, Soldier)

// The mode toggles alone.
class DeckOperationView : public Component {
    COMPONENT(DeckOperationView, Component)
    FIELDS(autoDeckButton, switchModeToggleGroup)
    METHODS(SwitchDeckMode)

public:
    void Init(const Shared<const QuestData>& quest, Action<EDeckMode> onSwitch);  // the quest may be null
    void SwitchDeckMode(NorvaneToggle& toggle);
    static bool CheckSwitchCardEquipmentButton(EQuestType questType) { return Game::IsSoldierAvailableBattle(questType); }

protected:
    Ref<NorvaneButton> autoDeckButton;

private:
    Ref<NorvaneToggleGroup> switchModeToggleGroup;
    Action<EDeckMode> onSwitchDeckMode;
};

class DeckOperation : public DeckOperationView {
    COMPONENT(DeckOperation, DeckOperationView)
    FIELDS(popUpMessage, lockCardEfxList)

public:
    // onBuilt receives the automatic deck, which is not saved yet.
    void Init(Shared<const QuestData> quest, Action<const PlayerDeckData&> onBuilt, Action<EDeckMode> onSwitch);
    void SetDeck(const PlayerDeckData& deckData) { currentDeckData = deckData; }
    void OnAutoDeck();
    void ShowLockHint(const PlayerDeckData& deckData);

protected:
    void Awake() override { autoDeckButton->OnClick += {this, &DeckOperation::OnAutoDeck}; }

private:
    Routine BuildDeck();
    Routine PlayLockEffect(std::array<bool, PlayerDeckData::MAX_CARD_COUNT> lockList);

    Ref<BattleSettingMessage> popUpMessage;
    std::vector<Ref<Object>> lockCardEfxList;
    Shared<const QuestData> questData;
    Shared<const IAutoDeck> autoDeck;
    PlayerDeckData currentDeckData;
    Action<const PlayerDeckData&> onFinish;
};

}  // namespace game
