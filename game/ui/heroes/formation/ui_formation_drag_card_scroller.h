// The row of the player's cards below the formation board. A tap adds a card, an upward drag puts it on a slot, and a long press
// opens its tip.
#pragma once
#include "game/ui/heroes/formation/formation_card_list_settings.h"
#include "game/ui/heroes/formation/ui_card_draggable.h"
#include "game/ui/heroes/forward.h"

namespace game {

// A card of the row, marked if it is in the deck or cooling down.
class UICardFormation : public Component {
    COMPONENT(UICardFormation, Component)
    FIELDS(baseCard, draggable, upperBar, inDeckText, coolDownText, coolDownCounter)

public:
    void Set(const Shared<PlayerCardData>& playerData, ESortMethod sort);
    void SetDraggable(Ref<IDragCardReceiver> receiver) { draggable->Init(std::move(receiver), true); }
    void SetBannedType(EWeapon weapon);
    void SetCardCoolDown(EDeckType type, Shared<AppTimer> appTimer);  // the timer drives a world boss countdown
    void UpdateUpperMsg(const PlayerDeckData& curDeckData);
    void ClearTimer();
    UICard& Card() const { return *baseCard; }

    Shared<AppTimer> CardCdTimer;

private:
    void OnTick();
    void ShowState();

    Ref<UICard> baseCard;
    Ref<UICardDraggable> draggable;
    Ref<Object> upperBar;
    Ref<NorvaneText> inDeckText, coolDownText, coolDownCounter;
    EWeapon bannedType{};
    bool isInDeck = false, isCardCd = false;
    std::int64_t cdStamp = 0;  // when the cooldown ends
};

class UIFormationDragCardScroller : public Component, public IDragCardReceiver {
    COMPONENT(UIFormationDragCardScroller, Component)
    FIELDS(scroller, cardRef, pool)

public:
    void Init(UIFormationViewer& board, EDeckType deckType, EWeapon banned);
    void UpdateDragCardList(const FormationCardListSettings& settings);
    void UpdateAllCardGrayStatus();

    ScrollView* Scroller() const override { return scroller.get(); }
    void Click(UICard& source) override;
    void Press(UICard& source) override;
    void BeginDrag(UICard& source) override;
    void EndDrag(UICard& source) override;

protected:
    void OnDestroy() override { RemoveTimer("已註銷 WorldBossTimer"); }  // stopped

private:
    using Cards = std::vector<Shared<PlayerCardData>>;

    Cards ListCards(const FormationCardListSettings& settings) const;
    void GenerateDragCards(const Cards& cards, ESortMethod sort);
    void RemoveTimer(const char* logLine);

    Ref<ScrollView> scroller;
    Ref<UICardFormation> cardRef;
    Ref<Object> pool;

    Ref<UIFormationViewer> receiver;
    std::optional<PlaceablePool<UICardFormation>> dragCardPool;
    std::vector<Ref<UICardFormation>> currentDragCards;
    EDeckType curDeckType = EDeckType::Normal;
    EWeapon bannedType{};
    Shared<AppTimer> cardCDTimer;
};

}  // namespace game
