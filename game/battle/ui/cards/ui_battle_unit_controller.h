// The roster of a watched battle: both camps' units, each with the number of its living members.
#pragma once
#include "game/battle/camps/battle_camp_info.h"
#include "game/minigames/forward.h"
#include "game/ui/screen.h"

namespace game {

struct UIBattleUnitData {
    explicit UIBattleUnitData(int unitId)
        : UnitId(unitId), UnitData(GameTable::BattleUnitData(unitId)), AliveAmount(UnitData->SummonAmount) {}

    int UnitId;
    Shared<const BattleUnitData> UnitData;
    int AliveAmount;
};

class UIBattleUnitController : public Component {
    COMPONENT(UIBattleUnitController, Component)
    FIELDS(battleUnitItemL, battleUnitItemR, leftAnchor, rightAnchor)

public:
    void Init();
    void CreateUnitData(int battleUnitId, EBattleCampType campType, int index);
    void OnBattleUnitDead(const EventArguments& arguments);

private:
    struct Entry {
        UIBattleUnitData data;
        EBattleCampType campType;
        Ref<StadiumTypeBattle> item;
    };

    // For each side, the item of its first unit and the sample for the others.
    std::vector<Ref<StadiumTypeBattle>> battleUnitItemL, battleUnitItemR;
    Ref<Transform> leftAnchor, rightAnchor;
    std::vector<Entry> entries;  // a unit may be listed more than once
};

}  // namespace game
