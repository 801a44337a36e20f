// The units that never move: castles, towers, and immovable fighters such as giant bosses.
#pragma once
#include "game/battle/units/battle_unit_base.h"

namespace game {

class CastleBattleUnit final : public BattleUnitBase {
    COMPONENT(CastleBattleUnit, BattleUnitBase)
    FIELDS()

public:
    bool IsCharacter() const override { return false; }

protected:
    void Init() override;
    void OnHpExhausted(HealthPointInfo& hpInfo) override;
};

class TowerBattleUnit : public BattleUnitBase {
    COMPONENT(TowerBattleUnit, BattleUnitBase)
    FIELDS()

public:
    bool IsCharacter() const override { return false; }

protected:
    void Init() override;
    void OnHpExhausted(HealthPointInfo& hpInfo) override;
};

class UnMovableBattleUnit : public BattleUnitBase {
    COMPONENT(UnMovableBattleUnit, BattleUnitBase)
    FIELDS()

protected:
    void Init() override;
};

}  // namespace game
