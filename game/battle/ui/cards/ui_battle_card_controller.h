// The card bar. It creates a card for each card of the deck, and routes the units' events to them by unit id.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

class UIBattleCardController : public Component {
    COMPONENT(UIBattleCardController, Component)
    FIELDS(cardListRoot, cardSample)

public:
    void Init(const std::vector<Shared<PlayerCardData>>& cardData);
    void AddSkillButton(HeroBattleUnit& heroUnit);
    void UpdateCardBuffInfo(const BattleUnitBase& unit);
    void OnBattleUnitSpawn(const EventArguments& arguments);
    void OnBattleUnitDead(const EventArguments& arguments);

private:
    UICardBattle* FindCard(int unitId) const;

    Ref<Object> cardListRoot;  // its children are the slots
    Ref<UICardBattle> cardSample;
    OrderedMap<int, Ref<UICardBattle>> battleCardDic;
};

}  // namespace game
