// The unit service of watched battles: two computer camps fight, and the outcome decides the player's bet. The blue, attacking
// camp is PlayerCamp; the red, defending camp is EnemyCamp.
#pragma once
#include "game/battle/camps/battle_unit_service.h"

namespace game {

class BattleEvEArenaUnitManager final : public BattleUnitService {
    COMPONENT(BattleEvEArenaUnitManager, BattleUnitService)
    FIELDS()

public:
    void Init(BattleInfo& info, Action<> onStart, EndHandler onEnd) override;
    int GetBuildingCount() const override { return 0; }
    void SummonPlayerBattleSquad(int, Vector3, Shared<PlayerItemData>, const PlayerCardLink*, int, int) override {}
    void SummonPlayerBattleSquadARPG(int, Vector3, Shared<PlayerItemData>, const PlayerCardLink*, const SummonSetting&, int,
                                     int) override {}
    void Surrender() override;
    UnitList GetSurvivalHero() const override { return {}; }

private:
    bool BelongsToPlayerCamp(const BattleCampInfo& campInfo) const override {
        return campInfo.campType != EBattleCampType::Defence;
    }
    void AddClockEvents() override;
    std::any FindValue(std::string_view) const override { return {}; }

    void OnBattleCampDefeated(BattleCampBase& defeatedCamp);
    void OnBattleTimesUp();
    void End(int status, EBetType outcome);
};

}  // namespace game
