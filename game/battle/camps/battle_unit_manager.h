// The unit service of every battle in which the player's own deck fights.
#pragma once
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/battle_pointer_handler.h"

namespace game {

class BattleUnitManager final : public BattleUnitService, public IBattlePointerHandler {
    COMPONENT(BattleUnitManager, BattleUnitService)
    FIELDS()

public:
    void Init(BattleInfo& info, Action<> onStart, EndHandler onEnd) override;
    // Counts the generation records, not the buildings still standing.
    // PlayerBattleCamp::StartBattle reads it once as its starting count and lowers its own copy
    // afterwards, so the records must be complete before the battle starts.
    int GetBuildingCount() const override { return int(buildingGenerationDatas.size()); }
    void SummonPlayerBattleSquad(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                 const PlayerCardLink* playerLinkData, int skinIndex, int plus) override;
    void SummonPlayerBattleSquadARPG(int cardId, Vector3 summonPos, Shared<PlayerItemData> playerItemData,
                                     const PlayerCardLink* playerLinkData, const SummonSetting& setting, int skinIndex,
                                     int plus) override;
    void Surrender() override;
    // Dereferences playerCamp, which is null before Init, so this must not be called earlier.
    UnitList GetSurvivalHero() const override { return playerCamp->GetSurvivalHero(); }

    // A click is the one pointer event handled here; the interface's press, hold and release
    // events are ignored.
    void OnBattlePointerDown(const RayHit&) override {}
    void OnBattlePointer(const RayHit&) override {}
    void OnBattlePointerUp(const RayHit&) override {}
    void OnBattlePointerClick(const RayHit& hit) override;
    void SetPlayerSelectUnit(BattleUnitBase& target);
    void CastAttackCommand(BattleUnitBase& target);

private:
    // The flag in the camp info alone decides the side. GetFriendCamp and GetEnemyCamp in the base
    // class build on this answer, so it also determines which camp receives squads summoned by
    // command.
    bool BelongsToPlayerCamp(const BattleCampInfo& campInfo) const override { return campInfo.isPlayerCamp; }
    bool HasTimeLimit() const override;
    void AddClockEvents() override;
    std::any FindValue(std::string_view name) const override;

    void CreateCamps();
    void CollectBuildings();
    void OnBattleCampDefeated(BattleCampBase& defeatedCamp);
    void OnBattleTimesUp();

    Action<> startBattleHandler;
    std::vector<BuildingGenerationData> buildingGenerationDatas;
    Shared<BattleTreasureController> treasureController;
    UnitRef lastPlayerSelected;
};

}  // namespace game
