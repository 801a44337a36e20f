// The player's camp: places the deck, keeps the damage statistics, and reports star conditions as they fail.
#pragma once
#include "framework/core/event_manager.h"
#include "game/battle/camps/battle_camp_base.h"

namespace game {

class PlayerBattleCamp final : public BattleCampBase {
public:
    using Cards = std::vector<Shared<PlayerCardData>>;

    // positionMap maps a one-based slot to an index into the cards. If it is empty, the cards are placed in deck order.
    PlayerBattleCamp(const BattleCampInfo& campInfo, Cards cardDatas, OrderedMap<int, int> positionMap,
                     DefeatHandler campDefeatedHandler);

    void CreateUnitGenerator() override;
    void CreateBuildingGenerator(const std::vector<BuildingGenerationData>& buildingGenerationDatas) override;
    void StartBattle() override;
    void OnBattleTimerUpdate(AppTimer& timer) override;
    void OnBattleEnd() override;
    void SummonBattleSquad(int battleUnitIndex, Vector3 summonPos, const SummonSetting& summonSetting,
                           const SquadLoadout& loadout) override;
    UnitList GetSurvivalHero() const override;

    int HeroMaxDamage() const override { return heroMaxDamage; }
    const DamageRecords* UnitDamageRecords() const override { return &unitDmgDic; }

    void CheckConditionFailed(EQuestCondition condition) const;
    // A count of 0 forbids the weapon, a negative one requires exactly that many cards, a positive one at least that many.
    bool IsWeaponCountCorrect(EWeapon eWeapon, int count) const;

private:
    void OnOneBattleUnitDead(BattleSquad& battleSquad) override;
    void OnBattleSquadAnnihilated(BattleSquad& battleSquad) override;
    UnitRef NormalSearch(const BattleUnitBase& source, float range) const override;

    std::vector<PlayerGenerationData> BuildGenerationData() const;
    void ProcessQuestCondition();
    void RecordDamage(const EventArguments& args);
    UnitDamageRecord& DamageRecordOf(int unitId);
    void UpdateHeroMaxDamage(int hpDamage);
    void OnCharacterSquadDestroyed(BattleSquad& battleSquad);

    struct TimeAttack {
        int seconds, conditionIndex;
        bool failed = false;
    };

    Cards cardDatas;
    OrderedMap<int, int> positionMap;
    Shared<PlayerGenerator> battleSquadGenerator;
    Shared<BuildingGenerator> buildingGenerator;  // only for a defending camp

    int heroMaxDamage = 0, totalDamage = 0, counterDamage = 0, totalHeal = 0, totalTaken = 0;
    DamageRecords unitDmgDic;
    std::vector<TimeAttack> timeAttacks;
    int remainingBuildingCount = 0;
    OrderedMap<int, int> heroUltCount;  // the charge of dead heroes, by unit id

public:
    // Unused interface (docs/architecture.md)
    void SetOperateCancel() override;
    int TotalDamage() const override { return totalDamage; }
    int CounterDamage() const override { return counterDamage; }
    int TotalHeal() const override { return totalHeal; }
    int TotalTaken() const override { return totalTaken; }
};

}  // namespace game
