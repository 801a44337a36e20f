// A row of the material list that shows one summon reward and its probability.
#pragma once
#include "game/ui/common/popups/material_list_item.h"

namespace game {

class GachaProbilityListItem : public MaterialListItem {  // i.e. probability
    COMPONENT(GachaProbilityListItem, MaterialListItem)
    FIELDS(itemProbText, itemTypeText, itemButton)

public:
    void Set(const ShowData& showData, float firstGachaProbility);
    void Set(const ProbData& probData);

private:
    void ShowUnit(const BattleUnitData& unit);
    void ShowItem(const ItemRow& item);
    void ShowOdds(int amount, float probability);

    Ref<NorvaneText> itemProbText, itemTypeText;
    Ref<NorvaneButton> itemButton;
};

}  // namespace game
