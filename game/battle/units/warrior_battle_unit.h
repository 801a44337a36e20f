// Soldiers and movable bosses.
#pragma once
#include "game/battle/units/battle_unit_base.h"

namespace game {

class WarriorBattleUnit : public BattleUnitBase {
    COMPONENT(WarriorBattleUnit, BattleUnitBase)
    FIELDS()

public:
    void OnBattleEnd(bool isVictory) override;

protected:
    void Init() override;
};

// The states that warriors share with heroes. The Default state depends on the quest type and the unit's camp.
void AddMovableUnitStates(BattleUnitBase& unit);

}  // namespace game
