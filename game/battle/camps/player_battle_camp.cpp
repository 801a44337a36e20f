/*
 * Runs the camp that fights with the player's cards. It turns the deck into generation records,
 * keeps a damage record per unit, carries a fallen hero's ultimate charge over to its next summon,
 * and reports quest conditions as soon as they fail. The unit generator must exist before
 * StartBattle, which runs it and subscribes to the damage events that feed the totals. OnBattleEnd
 * removes that subscription and cancels waiting spawns. Defeat depends on the role: a defender
 * falls with its castle, an attacker with its last squad.
 */
#include "game/battle/camps/player_battle_camp.h"

#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/skills/skill_output_result.h"
#include "game/battle/units/battle_squad.h"

namespace game {

namespace {

// The living player unit that is credited with a unit's actions, or null. For a summoned unit this is its summoner.
BattleUnitBase* CreditedUnit(const UnitRef& unit) {
    // A null unit passes straight through to the check below. A summoned unit whose summoner has
    // left the battle earns credit for nobody, even if it is still fighting itself.
    auto& credited = unit && unit->IsSummonedUnit() ? unit->SummonerUnit() : unit;
    return IsInBattle(credited) && credited->campInfo.isPlayerCamp ? credited.get() : nullptr;
}

void AddToBoth(int& unitTotal, int& campTotal, int amount) {
    // Adding in double keeps the addition itself from overflowing an int before the result is
    // converted back.
    for (int* total : {&unitTotal, &campTotal}) *total = ToInt(double(*total) + amount);
}

}  // namespace

PlayerBattleCamp::PlayerBattleCamp(const BattleCampInfo& campInfo, Cards cardDatas, OrderedMap<int, int> positionMap,
                                   DefeatHandler campDefeatedHandler)
    : BattleCampBase(campInfo, std::move(campDefeatedHandler)),
      cardDatas(std::move(cardDatas)),
      positionMap(std::move(positionMap)) {
    // Without battle info no conditions are loaded, and ProcessQuestCondition then returns at
    // once.
    if (Game::BattleInfo) conditionData = GameTable::QuestConditionData(Game::BattleInfo->QuestData()->ThreeStarId);
}

std::vector<PlayerGenerationData> PlayerBattleCamp::BuildGenerationData() const {
    std::vector<PlayerGenerationData> records;
    // In action mode the screen summons one hero at a time.
    if (Game::BattleInfo->QuestType() == EQuestType::ARPG) return records;
    // The map leads from position keys to card indices, and its keys must run from 1 without gaps.
    // Without a map, 3 cards take keys 1 to 3 and indices 0 to 2.
    int slotCount = int(positionMap.empty() ? cardDatas.size() : positionMap.size());
    for (int key = 1; key <= slotCount; ++key) {
        auto index = std::size_t(positionMap.empty() ? key - 1 : positionMap.At(key));
        // A negative index turns into a huge unsigned number, so this test skips it as well as one
        // past the deck's end.
        if (index >= cardDatas.size()) continue;
        auto& card = cardDatas[index];
        auto buffs = PlayerBuffCaculator::Instance().GetAllBattleBuff(card->UnitData()->GroupIndex);
        // Adding 10 gives the scene table's numbering, so key 1 becomes tile 11. A duration of 0
        // makes the generator place the squad while it is being constructed.
        records.emplace_back(card, card->GetEquipmentData(), std::move(buffs), key + 10, 0);
    }
    return records;
}

void PlayerBattleCamp::CreateUnitGenerator() {
    battleSquadGenerator = MakeShared<PlayerGenerator>(BuildGenerationData(), *this);
    std::vector<int> unitIds;
    // The count comes from the generator, which must therefore be created first. With 5 cards and
    // 3 positions, 3 ids are registered.
    for (auto& card : cardDatas | std::views::take(battleSquadGenerator->SummonCount())) unitIds.push_back(card->cardId);
    SetRemainingUnits(unitIds);
}

void PlayerBattleCamp::CreateBuildingGenerator(const std::vector<BuildingGenerationData>& buildingGenerationDatas) {
    if (campInfo.campType == EBattleCampType::Defence)
        buildingGenerator = MakeShared<BuildingGenerator>(buildingGenerationDatas, *this);
}

void PlayerBattleCamp::StartBattle() {
    ProcessQuestCondition();
    // The count must be in place before a building can fall, because each loss is subtracted from
    // it.
    if (campInfo.campType == EBattleCampType::Defence) remainingBuildingCount = Game::BattleUnitManager->GetBuildingCount();
    battleSquadGenerator->RunProcessor();
    if (buildingGenerator) buildingGenerator->RunProcessor();
    Game::EventManager().AddEventHandler(EBattleUnitEvent::RecordDamageOutput, {this, &PlayerBattleCamp::RecordDamage},
                                         CacheMethod::CacheUntilSceneExit);
    using enum EQuestCondition;
    // The weapon conditions look at the deck alone, which does not change during the battle, so
    // one check at the start is enough.
    for (auto kind : {TankHeroConstrain, MeleeHeroConstrain, RangeHeroConstrain, MagicHeroConstrain, HealHeroConstrain})
        CheckConditionFailed(kind);
}

void PlayerBattleCamp::ProcessQuestCondition() {
    if (!conditionData) return;
    for (int index = 0; auto& condition : conditionData->QuestConditionList) {
        // The index counts conditions of every kind because failures are reported by position in
        // the quest's full list. A time condition in third place keeps index 2.
        if (condition.Condition == EQuestCondition::TimeAttack) timeAttacks.push_back({condition.Argument, index});
        ++index;
    }
}

void PlayerBattleCamp::OnBattleTimerUpdate(AppTimer& timer) {
    // The limit itself still passes: with 60 seconds, the condition fails at the first update
    // after 60. The flag is set in the same test, so each condition is reported once although the
    // timer keeps updating.
    for (auto& timeAttack : timeAttacks)
        if (timer.ExecutionTime().TotalSeconds() > timeAttack.seconds && !std::exchange(timeAttack.failed, true))
            ReportFailedCondition(timeAttack.conditionIndex);
}

void PlayerBattleCamp::OnBattleEnd() {
    Game::EventManager().RemoveHandler(EBattleUnitEvent::RecordDamageOutput, {this, &PlayerBattleCamp::RecordDamage});
    BattleCampBase::OnBattleEnd();
    battleSquadGenerator->Dispose();
    if (buildingGenerator) buildingGenerator->Dispose();
}

void PlayerBattleCamp::SummonBattleSquad(int battleUnitIndex, Vector3 summonPos, const SummonSetting& summonSetting,
                                         const SquadLoadout& loadout) {
    BattleCampBase::SummonBattleSquad(battleUnitIndex, summonPos, summonSetting, loadout);
    // Creates the damage record on the first summon, so a unit that deals no damage has one too.
    DamageRecordOf(battleUnitIndex).RecordSummonTime();
    auto* charge = heroUltCount.Find(battleUnitIndex);
    auto hero = std::ranges::find(units, battleUnitIndex, [](auto& unit) { return unit->UnitData()->Index; });
    // Returns the charge saved by OnCharacterSquadDestroyed when this hero's earlier squad fell. A
    // first summon finds no saved charge and skips this step.
    if (charge && hero != units.end()) (*hero)->SkillController->UpdateUltCounter(false, *charge);
}

void PlayerBattleCamp::OnOneBattleUnitDead(BattleSquad& battleSquad) {
    // A fallen castle is not announced as a dead unit.
    if (battleSquad.UnitType() != EBattleUnitType::Castle)
        Game::EventManager().SendEvent(EBattleUnitEvent::PlayerUnitDead, battleSquad);
    CheckConditionFailed(EQuestCondition::HeroDeadCount);
}

void PlayerBattleCamp::OnBattleSquadAnnihilated(BattleSquad& battleSquad) {
    if (auto* record = unitDmgDic.Find(battleSquad.UnitIndex())) (*record)->RecordDeadTime();
    // Removal comes first so that the test for an empty camp below no longer sees this squad. The
    // squad is still used afterwards, so removing it must not destroy it.
    RemoveSquad(battleSquad);
    auto type = battleSquad.UnitType();
    if (type == EBattleUnitType::Tower || type == EBattleUnitType::Castle) {
        --remainingBuildingCount;
        // With 3 buildings and 3 required, the first loss leaves 2 and fails the condition.
        ReportFailedConditions(EQuestCondition::ProtectBuilding,
                               [this](int required) { return remainingBuildingCount < required; });
    }
    // A defender fights on without any units as long as its castle stands.
    if (campInfo.campType == EBattleCampType::Defence ? type == EBattleUnitType::Castle : battleSquads.empty()) Defeat();
    else OnCharacterSquadDestroyed(battleSquad);
}

void PlayerBattleCamp::OnCharacterSquadDestroyed(BattleSquad& battleSquad) {
    // The charge is read from the captain after its death, so the captain must still be reachable
    // at this point.
    if (battleSquad.UnitType() == EBattleUnitType::Hero)
        heroUltCount[battleSquad.UnitIndex()] = battleSquad.Captain()->SkillController->GetUltCounter();
}

void PlayerBattleCamp::CheckConditionFailed(EQuestCondition condition) const {
    auto requireWeapon = [&](EWeapon weapon) {
        ReportFailedConditions(condition, [&](int count) { return !IsWeaponCountCorrect(weapon, count); });
    };
    auto isHero = [](auto& stats) { return stats->FinalStats.GetTrueUnitData()->IsHero(); };
    switch (condition) {
        case EQuestCondition::HeroDeadCount:
            // Dead soldiers and other units that are not heroes are left out. With 1 allowed, the
            // second dead hero fails the condition.
            ReportFailedConditions(condition,
                                   [&](int allowed) { return std::ranges::count_if(deadBattleUnits, isHero) > allowed; });
            break;
        case EQuestCondition::MeleeHeroConstrain: requireWeapon(EWeapon::Melee); break;
        case EQuestCondition::RangeHeroConstrain: requireWeapon(EWeapon::Ranged); break;
        case EQuestCondition::MagicHeroConstrain: requireWeapon(EWeapon::Magic); break;
        default: break;
    }
}

bool PlayerBattleCamp::IsWeaponCountCorrect(EWeapon eWeapon, int count) const {
    auto cards = std::ranges::count(cardDatas, eWeapon, [](auto& card) { return card->UnitData()->Weapon; });
    // A positive count is a minimum, while zero or a negative count demands an exact number: 2
    // means at least two cards, -2 exactly two, and 0 none.
    return count > 0 ? cards >= count : cards == -count;
}

UnitDamageRecord& PlayerBattleCamp::DamageRecordOf(int unitId) {
    // Looking up an unknown id inserts an empty pointer, which is filled right away so that no
    // caller sees it.
    auto& record = unitDmgDic[unitId];
    if (!record) record = MakeShared<UnitDamageRecord>(unitId);
    return *record;
}

void PlayerBattleCamp::RecordDamage(const EventArguments& args) {
    // These point to the event's arguments. The unit reference inside may itself be null, which is
    // why the invoker is tested again below.
    auto *invoker = args.Get<UnitRef>(0), *target = args.Get<UnitRef>(1);
    auto* result = args.Get<SkillOutputResult>(2);
    if (!invoker || !target || !result) {
        LogWarning("UnitBuffOutput parameter numbers is not correct.");
        return;
    }
    // A result without a damage type is healing, so it counts as zero damage here and its output
    // goes to the heal totals instead.
    int damage = result->DamageType ? result->Output : 0;
    // The dealer has priority: when one player unit hits another, the damage is credited to the
    // dealer and not entered as damage taken. A counter hit of 120 adds 120 to both Total and
    // Counter and 0 to Heal.
    if (auto* dealer = CreditedUnit(*invoker)) {
        auto& record = DamageRecordOf(dealer->TrueUnitData()->Index);
        AddToBoth(record.Total, totalDamage, damage);
        AddToBoth(record.Counter, counterDamage, result->IsCounter ? damage : 0);
        AddToBoth(record.Heal, totalHeal, result->DamageType ? 0 : result->Output);
    } else if (auto* victim = CreditedUnit(*target)) {
        // Damage to a summoned unit is entered under its summoner.
        AddToBoth(DamageRecordOf(victim->TrueUnitData()->Index).DamageTaken, totalTaken, damage);
    } else {
        return;
    }
    if (*invoker && (*invoker)->UnitData()->IsHero() && result->DamageType) UpdateHeroMaxDamage(damage);
}

void PlayerBattleCamp::UpdateHeroMaxDamage(int hpDamage) {
    if (!Game::BattleInfo) return;
    // PVP battles hold the maximum at 0.
    heroMaxDamage = Game::IsPVPBattle(Game::BattleInfo->QuestType()) ? 0 : std::max(heroMaxDamage, hpDamage);
}

// The player's castle can be attacked while its defenders live.
UnitRef PlayerBattleCamp::NormalSearch(const BattleUnitBase& source, float range) const {
    return FindCheapestTarget(source, range);
}

UnitList PlayerBattleCamp::GetSurvivalHero() const {
    // Works on a copy, so filtering out the other units leaves the camp's own list intact.
    UnitList heroes = battleUnitMap;
    std::erase_if(heroes, [](auto& unit) { return !unit->UnitData()->IsHero(); });
    return heroes;
}

void PlayerBattleCamp::SetOperateCancel() {
    // Marks the units present now; squads summoned later are not marked by this call.
    for (auto& unit : battleUnitMap) unit->IsCanelTarget = true;
}

}  // namespace game
