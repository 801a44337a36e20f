/*
 * Keeps a camp's squads, living units and unit stats, and finds targets among those units.
 * SummonBattleSquad creates a squad and registers its units, and the squad reports deaths back
 * through the handlers it was given. A death takes the unit off the living list, while its stats
 * stay for the HP average and the lists of the fallen. The searches look only through this camp's
 * own units, so the source is normally an enemy, or a rebel of this camp. Most of them share
 * ForEachOverlap and differ in the layers, volume and order they use.
 */
#include "game/battle/camps/battle_camp_base.h"

#include "game/battle/flow/battle_info.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/units/battle_squad.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/physics/collider.h"

namespace game {

namespace {

constexpr int maxOverlaps = 50;
constexpr float castleSurcharge = 10'000;  // any other reachable target is preferred
constexpr float rebelRange = 99;

bool IsCastle(const BattleUnitBase& unit) { return unit.UnitData()->UnitType == EBattleUnitType::Castle; }

// The cheapest of the units offered; the later one wins a tie.
struct CheapestTarget {
    void Offer(BattleUnitBase& unit, float cost) {
        if (cost > best) return;
        best = cost;
        target = &unit;
    }
    float best = std::numeric_limits<float>::infinity();
    BattleUnitBase* target = nullptr;
};

// Units, then towers, then the castle.
int SearchRank(const UnitRef& unit) {
    auto& row = *unit->UnitData();
    return row.IsNotBuilding() ? 1 : row.Race == ERace::Tower ? 2 : 3;
}

// The ids of the heroes that the tutorial lends to the player are 999 followed by at least two digits.
bool IsTutorialHero(int unitId) {
    auto digits = std::to_string(unitId);
    return digits.starts_with("999") && digits.size() >= 5;
}

}  // namespace

// A level below 1 stands for the player's current level. layerMask is computed from campLayer, so
// campLayer must be declared before it, as members are initialised in the order of their
// declaration.
BattleCampInfo::BattleCampInfo(EBattleCampType campType, int level, bool isPlayerCamp)
    : campType(campType),
      level(level < 1 ? Game::PlayerData()->stats->level : level),
      isPlayerCamp(isPlayerCamp),
      campLayer(isPlayerCamp ? EGameLayer::PlayerBattleCamp : EGameLayer::EnemyBattleCamp),
      layerMask(LayerMaskOf(campLayer)) {}

BattleCampBase::BattleCampBase(const BattleCampInfo& campInfo, DefeatHandler campDefeatedHandler)
    : campInfo(campInfo), campDefeatedHandler(std::move(campDefeatedHandler)) {}

void BattleCampBase::SummonBattleSquad(int battleUnitIndex, Vector3 summonPos, const SummonSetting& summonSetting,
                                       const SquadLoadout& loadout) {
    auto squad = MakeShared<BattleSquad>(GameTable::BattleUnitData(battleUnitIndex),
                                         Action<BattleSquad&>(this, &BattleCampBase::OnBattleSquadAnnihilated),
                                         Action<BattleSquad&, BattleUnitBase&>(this, &BattleCampBase::OnBattleUnitDead));
    battleSquads.push_back(squad);
    for (auto& unit :
         squad->GenerateBattleUnits(campInfo, summonPos, summonSetting, loadout.item, loadout.skinIndex, loadout.plus))
        Register(*unit, summonSetting, loadout);
}

void BattleCampBase::Register(BattleUnitBase& unit, const SummonSetting& summonSetting, const SquadLoadout& loadout) {
    auto& row = *unit.TrueUnitData();
    battleUnitMap.emplace_back(&unit);
    allUnitStats.push_back(unit.UnitStats);
    // Buildings are kept apart from units: they get no beginning buffs and are not announced as
    // captains.
    if (IsUnitType(row, EBattleUnitType::Building)) {
        buildingBattleUnits.push_back(unit.UnitStats);
        if (IsCastle(unit)) castle = &unit;
        buildings.emplace_back(&unit);
    } else {
        summonedBattleUnits.push_back(unit.UnitStats);
        units.emplace_back(&unit);
        unit.InitBeginningBuff(row, loadout.item.get(), loadout.link ? &*loadout.link : nullptr, loadout.buffs,
                               summonSetting.InheritHp);
        if (unit.IsCaptain())
            Game::EventManager().SendEvent(EBattleUnitEvent::CaptainUnitSpawn, row.Index, unit.GetObject().Id(), campInfo);
    }
    if (row.IsHero()) InitUltimateCharge(unit, summonSetting);
    if (IsUnitType(row, EBattleUnitType::FinalTarget)) FinalCameraLookatPoint = unit.Position();
}

void BattleCampBase::InitUltimateCharge(BattleUnitBase& hero, const SummonSetting& summonSetting) {
    int inherited = summonSetting.InheritUltAmount;
    // A negative amount means that nothing is inherited: -1 passes (true, 0), while 40 passes
    // (false, 40). In a tutorial stage only the lent heroes have their counter set here.
    if (!Game::BattleInfo->IsTutorialStage()) hero.SkillController->UpdateUltCounter(inherited < 0, std::max(inherited, 0));
    else if (IsTutorialHero(hero.TrueUnitData()->Index)) hero.SkillController->SetTutorailCounter();
}

void BattleCampBase::OnBattleUnitDead(BattleSquad& battleSquad, BattleUnitBase& battleUnit) {
    // Uses the true row because a polymorphed unit's UnitData is that of another unit, which would
    // file the death under the wrong type and index.
    auto& row = *battleUnit.TrueUnitData();
    UnitRef dead = &battleUnit;
    std::erase(battleUnitMap, dead);
    (IsUnitType(row, EBattleUnitType::Building) ? destroyedBuildingBattleUnits : deadBattleUnits).push_back(battleUnit.UnitStats);
    // A tower's death ends here and touches neither the remaining counts nor OnOneBattleUnitDead.
    // Other buildings, such as the castle, go on.
    if (row.UnitType == EBattleUnitType::Tower) {
        std::erase(buildings, dead);
        return;
    }
    std::erase(units, dead);
    // An entry goes away when its count reaches zero, so the map lists only kinds that are still
    // to be beaten. Units that were never listed are ignored.
    if (auto* remaining = remainingUnits.Find(row.Index); remaining && --*remaining <= 0) remainingUnits.Erase(row.Index);
    OnOneBattleUnitDead(battleSquad);
}

void BattleCampBase::SetRemainingUnits(const std::vector<int>& unitIds) {
    remainingUnits.clear();
    // Adds up repeated ids: one listed twice with a SummonAmount of 3 counts as 6.
    for (int id : unitIds) remainingUnits[id] += GameTable::BattleUnitData(id)->SummonAmount;
}

void BattleCampBase::RemoveSquad(const BattleSquad& battleSquad) {
    // The list may hold the last reference to the squad, so the caller must not use battleSquad
    // afterwards.
    std::erase_if(battleSquads, [&](auto& squad) { return squad.get() == &battleSquad; });
}

void BattleCampBase::Defeat() {
    // The flag is set before the handler runs, so the handler is called once even if it leads back
    // here.
    if (!std::exchange(isCampDefeated, true)) campDefeatedHandler(*this);
}

void BattleCampBase::OnBattleEnd() {
    // Walks a copy, because a squad removed during the loop would otherwise invalidate it.
    for (auto& squad : std::vector(battleSquads)) squad->OnBattleEnd(!isCampDefeated);
}

void BattleCampBase::ReportFailedConditions(EQuestCondition kind, const std::function<bool(int)>& hasFailed) const {
    if (!conditionData) return;
    for (int index = 0; auto& condition : conditionData->QuestConditionList) {
        if (condition.Condition == kind && hasFailed(condition.Argument)) ReportFailedCondition(index);
        // Counts conditions of other kinds too, since the event carries the position in the
        // quest's whole list.
        ++index;
    }
}

void BattleCampBase::ReportFailedCondition(int conditionIndex) {
    Game::EventManager().SendEvent(EBattleInfoEvent::OnQuestConditionFailed, conditionIndex);
}

UnitStatsList BattleCampBase::DeadBattleUnits() {
    // Adds the summoned phantom beasts whether or not they have died. The list itself is changed,
    // so the count check keeps a second call from adding them again.
    for (auto& stats : summonedBattleUnits)
        if (stats->UnitData()->Race == ERace::PhantomBeast && !std::ranges::count(deadBattleUnits, stats))
            deadBattleUnits.push_back(stats);
    return deadBattleUnits;
}

// Averages over all units ever registered, including buildings and the dead: one unhurt, one at
// half HP and one dead give a half. Later summons therefore shift the result. A camp without units
// gives 0.
float BattleCampBase::GetCampHpPercentage() const {
    float sum = 0;
    for (auto& stats : allUnitStats) sum += stats->HpInfo.HpPercent;
    return allUnitStats.empty() ? 0 : sum / float(allUnitStats.size());
}

// Visits the units whose sensor is enabled, on one of the layers, and overlaps the volume.
template <class Overlaps, class Visit>
void BattleCampBase::ForEachOverlap(std::uint32_t layerMask, Overlaps overlaps, Visit visit) const {
    int found = 0;
    // Walks the live list, so visit must not add units to this camp or remove them.
    for (auto& unit : battleUnitMap) {
        if (!unit || !(layerMask >> unit->GetObject().layer & 1)) continue;
        auto& sensor = *unit->ColliderSensor;
        if (!sensor.IsWorking() || !overlaps(sensor)) continue;
        if (!unit->ExcludeBattle) visit(*unit);
        // Units out of battle count towards the limit although they are not visited. Beyond 50
        // overlaps, the units registered last are missed.
        if (++found == maxOverlaps) return;
    }
}

// Units that look for buildings take any target when no building is left, or they would stand idle.
UnitRef BattleCampBase::TrySearchAttackTarget(const BattleUnitBase& source, float range) const {
    auto building = source.UnitData()->SearchMethod == ESearchMethod::Building ? BuildingSearch(source) : nullptr;
    return building ? building : NormalSearch(source, range);
}

// Ignores range and skips buildings without a path. A tower 30 away costs 30 and the castle 5 away
// costs 10,005, so the tower wins. An empty result sends the caller on to NormalSearch.
UnitRef BattleCampBase::BuildingSearch(const BattleUnitBase& source) const {
    CheapestTarget cheapest;
    for (auto& building : buildings)
        if (auto length = source.GetPathLength(building->Position()))
            cheapest.Offer(*building, *length + (IsCastle(*building) ? castleSurcharge : 0));
    return cheapest.target;
}

UnitRef BattleCampBase::FindCheapestTarget(const BattleUnitBase& source, float range) const {
    bool isRebel = source.IsRebellion();
    Vector3 center = source.Position();
    float radius = isRebel ? rebelRange : range;
    auto mask = campInfo.layerMask;
    // Units that a skill cut scene has moved to a highlight layer stay targetable, except while a
    // tutorial runs.
    if (!TutorialManager::IsRunning())
        mask |= LayerMaskOf(EGameLayer::SkillCutSceneHighlight, EGameLayer::SkillCutSceneHighlight_Ignore);

    CheapestTarget cheapest;
    ForEachOverlap(
        mask, [&](auto& sensor) { return sensor.isTrigger && sensor.Overlaps(center, radius); },
        [&](BattleUnitBase& candidate) {
            // A rebel searches its own camp and would otherwise find itself at no distance.
            if (&candidate == &source) return;
            auto length = source.GetPathLength(candidate.Position());
            if (!length) return;
            // For a rebel the castle costs a flat 99, however near it is. A unit with a path of 40
            // is preferred to it, but one reached by a detour of 120 is not.
            float castleCost = isRebel ? rebelRange : *length + castleSurcharge;
            cheapest.Offer(candidate, IsCastle(candidate) ? castleCost : *length);
        });
    return cheapest.target;
}

// The castle is no target while anything else of its camp lives, even out of range.
UnitRef BattleCampBase::NormalSearch(const BattleUnitBase& source, float range) const {
    auto target = FindCheapestTarget(source, range);
    // A size above 1 means that something besides the castle is alive. The source then gets no
    // target at all instead of the castle. Rebels are exempt, and a castle found by BuildingSearch
    // does not pass through here.
    bool isProtected = target && IsCastle(*target) && battleUnitMap.size() > 1 && !source.IsRebellion();
    return isProtected ? nullptr : target;
}

// Returns a list that the next call overwrites, so copy it if another search can run while it is
// in use.
const UnitList& BattleCampBase::SearchBattleUnitsWithSphere(Vector3 center, float radius, bool includeCamouflage) {
    searchResult.clear();
    ForEachOverlap(
        campInfo.layerMask | LayerMaskOf(EGameLayer::SkillCutSceneHighlight),
        [&](auto& sensor) { return sensor.Overlaps(center, radius); },
        [&](BattleUnitBase& unit) {
            if (!includeCamouflage && !unit.IsTargetable()) return;
            // A stable insertion: std::stable_sort would allocate.
            UnitRef found = &unit;
            // upper_bound places a unit after those of equal rank, so they keep the order of
            // registration: a tower added to unit, tower, castle goes just before the castle.
            searchResult.insert(std::ranges::upper_bound(searchResult, SearchRank(found), {}, SearchRank), found);
        });
    return searchResult;
}

// Returns its own unsorted list. Unlike the sphere search, it includes units that are not
// targetable and leaves out the highlight layer.
UnitList BattleCampBase::SearchBattleUnitsWithBox(Vector3 center, Vector3 halfExtents, Quaternion rotation) const {
    UnitList found;
    OrientedBox box{center, halfExtents, rotation};
    ForEachOverlap(
        campInfo.layerMask, [&](auto& sensor) { return sensor.Overlaps(box); }, [&](auto& unit) { found.emplace_back(&unit); });
    return found;
}

UnitList BattleCampBase::SearchBattleUnitsWithDistance(Vector3 center, float radius) const {
    UnitList found;
    // Measures to the unit's position and not to its sensor, so body size does not matter and the
    // limit of 50 does not apply.
    for (auto& unit : battleUnitMap)
        if (IsInBattle(unit) && OnGround(unit->Position() - center).Length() <= radius) found.push_back(unit);
    return found;
}

}  // namespace game
