/*
 * Turns line-up records into summon calls on the owning camp. Each constructor places the records
 * without a delay and keeps the others, and RunProcessor later starts one waiting routine per kept
 * record. Player and enemy records name a slot that is looked up among positions from the battle
 * field, while buildings carry their own position. Since the constructors already summon, the camp
 * must be ready to take squads before it creates a generator.
 */
#include "game/battle/camps/generators.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_info.h"

namespace game {

namespace {

// The call is taken by value so that it stays alive in the routine during the wait.
Routine CallAfter(int seconds, Action<> call) {
    co_await Seconds(seconds);
    call();
}

// There may be fewer positions than slots.
OrderedMap<int, Vector3> PositionsBySlot(const std::vector<int>& slots, const std::vector<Vector3>& positions) {
    OrderedMap<int, Vector3> bySlot;
    // Positions match slots by index, so 3 positions for 5 slots fill the first 3 and leave the
    // last 2 without an entry. More positions than slots would make at() throw.
    for (std::size_t i = 0; i < positions.size(); ++i) bySlot[slots.at(i)] = positions[i];
    return bySlot;
}

}  // namespace

SquadLoadout SquadLoadout::OfCard(const PlayerCardData* card, Shared<PlayerItemData> item, BuffRows buffs) {
    SquadLoadout loadout{.item = std::move(item), .buffs = std::move(buffs)};
    // Without a card the item and buffs still count, and skin and plus stay 0.
    if (!card) return loadout;
    if (card->link) loadout.link = *card->link;
    loadout.skinIndex = card->skin;
    loadout.plus = card->plus;
    return loadout;
}

// The card must not be null. Its id is read before the pointer is moved because members are
// initialised in the order of their declaration, where BattleUnitIndex precedes CardData.
PlayerGenerationData::PlayerGenerationData(Shared<const PlayerCardData> cardData, Shared<PlayerItemData> equipmentData,
                                           BuffRows buffList, int tileIndex, int duration)
    : BattleUnitIndex(cardData->cardId),
      TileIndex(EnemyGenerationData::SlotOf(tileIndex)),
      Duration(duration),
      CardData(std::move(cardData)),
      EquipmentData(std::move(equipmentData)),
      BuffList(std::move(buffList)) {}

void GeneratorBase::PlaceLater(int seconds, Action<> place) {
    // All waits share one name, so they have to run in parallel for several delayed records to
    // coexist.
    StartRoutine(this, "delayed spawn", IfRunning::Parallel, StopWhen::Destroyed, CallAfter(seconds, std::move(place)));
}

void GeneratorBase::PlaceAttachedSoldier(const PlayerCardData* card, Vector3 position, BuffRows buffs) {
    if (!card || card->slaves.empty() || !Game::IsSoldierAvailableBattle(Game::BattleInfo->QuestType())) return;
    // The soldier shares its hero's position and receives just the buffs, not the hero's item,
    // link, skin or plus.
    if (auto soldier = card->GetEquipmentSoldier())
        camp.SummonBattleSquad(soldier->cardId, position, {}, {.buffs = std::move(buffs)});
}

PlayerGenerator::PlayerGenerator(const std::vector<PlayerGenerationData>& records, BattleCampBase& camp) : GeneratorBase(camp) {
    std::vector<int> slots;
    for (auto& record : records) slots.push_back(record.TileIndex);
    auto positions = Game::BattleFieldManager->TileController()->GeneratePlayerTilePositions(slots);
    summonCount = int(positions.size());
    summonPositions = PositionsBySlot(slots, positions);

    std::size_t placed = 0;
    for (auto& record : records) {
        if (record.Duration > 0) generationData.push_back(record);
        else if (placed++ < summonPositions.size()) Place(record);
    }
}

void PlayerGenerator::RunProcessor() {
    // The calls refer to elements of generationData, so that vector must not change while spawns
    // are waiting.
    for (auto& record : generationData) PlaceLater(record.Duration, {this, [this, &record] { Place(record); }});
}

void PlayerGenerator::Place(const PlayerGenerationData& record) {
    Vector3 position = summonPositions.At(record.TileIndex);
    auto* card = record.CardData.get();
    camp.SummonBattleSquad(record.BattleUnitIndex, position, {},
                           SquadLoadout::OfCard(card, record.EquipmentData, record.BuffList));
    PlaceAttachedSoldier(card, position, record.BuffList);
}

EnemyGenerator::EnemyGenerator(const LineUp& records, BattleCampBase& camp) : GeneratorBase(camp) {
    std::vector<int> slots;
    for (auto& record : records) slots.push_back(record->TileIndex);
    bool isOffence = camp.CampInfo().campType == EBattleCampType::Offence;
    summonPositions =
        PositionsBySlot(slots, Game::BattleFieldManager->TileController()->GenerateUnitTilePositions(slots, isOffence));

    for (auto& record : records) {
        // A record that starts with zero health is dropped here, so it is placed neither now nor
        // after a delay.
        if (record->InitHp == 0) continue;
        if (record->Duration > 0) generationData.push_back(record);
        else Place(*record);
    }
}

std::vector<int> EnemyGenerator::UnitIdsOf(const LineUp& records) {
    std::vector<int> unitIds;
    for (auto& record : records) unitIds.push_back(record->BattleUnitIndex);
    return unitIds;
}

void EnemyGenerator::RunProcessor() {
    // Capturing the shared pointer by value keeps the record alive until its spawn.
    for (auto& record : generationData) PlaceLater(record->Duration, {this, [this, record] { PlaceWithEffect(*record); }});
}

void EnemyGenerator::Place(const EnemyGenerationData& record) {
    Vector3 position = summonPositions.At(record.TileIndex);
    auto* card = record.CardData.get();
    auto item = record.EquipmentData ? MakeShared<PlayerItemData>(*record.EquipmentData) : nullptr;
    camp.SummonBattleSquad(record.BattleUnitIndex, position, {}, SquadLoadout::OfCard(card, std::move(item), record.BuffList));
    // Unlike on the player's side, the record's buffs are not passed on to the soldier.
    PlaceAttachedSoldier(card, position, {});
}

void EnemyGenerator::PlaceWithEffect(const EnemyGenerationData& record) {
    // The effect marks units that arrive during the battle. Those placed by the constructor go
    // through Place directly and appear without it.
    Place(record);
    Game::EmitOneShotEffect(summonPositions.At(record.TileIndex), {}, "e_summon_01", "", 1);
}

BuildingGenerator::BuildingGenerator(const std::vector<BuildingGenerationData>& records, BattleCampBase& camp)
    : GeneratorBase(camp) {
    if (records.empty()) {
        LogError("BuildingGenerator() generationData.Count == 0");
        return;
    }
    // An empty list now means that there are buildings but none is delayed, which RunProcessor
    // accepts silently. An absent list means there were no records at all, which it logs as an
    // error.
    generationData.emplace();
    for (auto& record : records) {
        if (record.Duration > 0) generationData->push_back(record);
        else Place(record);
    }
}

void BuildingGenerator::RunProcessor() {
    if (!generationData) {
        LogError("BuildingGenerator.RunProcessor(), generationData == null");
        return;
    }
    for (auto& record : *generationData) PlaceLater(record.Duration, {this, [this, &record] { Place(record); }});
}

void BuildingGenerator::Place(const BuildingGenerationData& record) {
    camp.SummonBattleSquad(record.BattleUnitIndex, record.SummonPos);
}

}  // namespace game
