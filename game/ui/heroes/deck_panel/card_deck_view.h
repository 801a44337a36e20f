// The compact deck panel: one saved deck in a row of slots, shown as heroes, weapons or soldiers. The layout part is
// "card_deck_view". Changes stay in a working copy until the panel moves on to another deck or screen, so the owner calls
// SaveCardFormations before it closes.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/heroes/deck_panel/deck_operation.h"
#include "game/ui/heroes/forward.h"

namespace game {

class CardDeckView : public Component {
    COMPONENT(CardDeckView, Component)
    FIELDS(canvasGroup, deckType, hideLockedPvpDeck, showNumber, cardRef, itemCardRef, scrollViewObj, cardDeckIndexText,
           cardDeckNameText, combatPowerText, slots, switchLeftButton, switchRightButton, editDeckEmptyButton, deckOperation,
           cardDeckDragManager)

public:
    using Quest = Shared<const QuestData>;

    void Init(EDeckType type);
    void Set(const std::string& deckKey) { Set(nullptr, deckKey, {}); }
    void Set(Quest quest, const std::string& deckKey, EWeapon banned);
    void Set(EDeckType type, int deckIndex, EWeapon banned);
    void Set(Quest quest, EDeckType type, int deckIndex, EWeapon banned, bool numbered, int fightingUnits);

    void SetDeckIndex(int index);            // wraps around; -1 without decks
    std::string DeckNumber() const;          // the deck's id, or "-1"
    int CaculateDeckPower(int level) const;  // i.e. calculate

    void RefreshCurrentCardDeck();  // from the stored deck
    void RefreshCurrentCardDeck(const PlayerDeckData& tempDeckData);
    void SwitchDeckMode(EDeckMode mode);
    void ShiftCardDeck(int dir, bool tweenCompleteNow);
    void SwitchCardDeck(int targetIndex);
    void SaveCardFormations(Action<DChgDeckCard*> onFinish);  // the callback gets null if nothing had to be sent
    void UpdateCardInfoVisible(bool visible);

    void OnButtonClickEditDeck();
    void OpenHeroWingman(const PlayerCardData& hero);
    void OnOpenBag(const PlayerCardData& hero);
    static void ShowUnlockMessage(int index);

    Event<const PlayerDeckData&> OnDeckChanged;

private:
    void Connect();
    int FixedLevel() const;
    void ListDecks();
    void ShowHero(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& hero);
    void ShowSoldiers(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& hero);
    void ShowEquipment(CardDeckViewSlot& slot, const Shared<PlayerCardData>& hero);
    UICard& AddCard(CardDeckViewSlot& slot, int index, const Shared<PlayerCardData>& card, const std::string& heroUid);
    Action<> SaveThen(void (CardDeckView::*open)(const PlayerCardData&), const Shared<PlayerCardData>& hero);
    void WhenSaved(Action<> next);
    void Slide(int dir, bool completeNow);
    template <class Screen> void OpenHeroScreen(const PlayerCardData& hero);

    Ref<CanvasGroup> canvasGroup;
    EDeckType deckType = EDeckType::Normal;
    bool hideLockedPvpDeck = true, showNumber = false;
    Ref<UICard> cardRef;
    Ref<UICardItem> itemCardRef;
    Ref<RectTransform> scrollViewObj;
    Ref<NorvaneText> cardDeckIndexText, cardDeckNameText, combatPowerText;
    std::vector<Ref<CardDeckViewSlot>> slots;
    Ref<NorvaneButton> switchLeftButton, switchRightButton;  // optional
    Ref<NorvaneEmptyButton> editDeckEmptyButton;
    Ref<DeckOperation> deckOperation;
    Ref<CardDeckDragManager> cardDeckDragManager;

    EDeckMode deckMode = EDeckMode::Hero;
    PlayerDeckData curDeckData;
    Quest questData;
    EWeapon bannedType{};
    int deckPower = 0, fixedLevel = -1, activeUnits = PlayerDeckData::MAX_CARD_COUNT;
    bool isInit = false;
    std::vector<std::string> deckNumberList;
    int curDeckIndex = -1;
    Tween slide;

public:
    // Unused interface (docs/architecture.md)
    int DeckIndex() const { return curDeckIndex; }
    int DeckPower() const { return deckPower; }
    std::vector<Shared<PlayerCardData>> GetCurrentCardData() const { return curDeckData.GetCardData(); }
};

}  // namespace game
