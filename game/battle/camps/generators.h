// Generators place a camp's line-up: records without a delay during construction, the others after RunProcessor.
#pragma once
#include <optional>
#include "game/battle/camps/battle_camp_info.h"
#include "game/battle/records/enemy_generation_data.h"
#include "game/battle/units/summon_setting.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"
#include "runtime/frame/routine.h"

namespace game {

// What a card brings into battle besides its unit.
struct SquadLoadout {
    Shared<PlayerItemData> item;
    std::optional<PlayerCardLink> link;
    BuffRows buffs;
    int skinIndex = 0, plus = 0;

    static SquadLoadout OfCard(const PlayerCardData* card, Shared<PlayerItemData> item, BuffRows buffs);
};

struct PlayerGenerationData {
    // tileIndex uses the scene table's numbering: 11 to 19, or 21 and above.
    PlayerGenerationData(Shared<const PlayerCardData> cardData, Shared<PlayerItemData> equipmentData, BuffRows buffList,
                         int tileIndex, int duration);

    int BattleUnitIndex;
    int TileIndex;  // a slot on the player's side
    int Duration;   // spawn delay in seconds; below 1 spawns immediately
    int ManaCost = 0;
    Shared<const PlayerCardData> CardData;
    Shared<PlayerItemData> EquipmentData;
    BuffRows BuffList;
};

struct BuildingGenerationData {
    int BattleUnitIndex = 0;
    Vector3 SummonPos;
    int Duration = 0;  // spawn delay in seconds; below 1 spawns immediately
};

// Waiting spawns are cancelled by Dispose and by destruction.
class GeneratorBase : public Entity {
public:
    void Dispose() { StopRoutines(this); }

protected:
    explicit GeneratorBase(BattleCampBase& camp) : camp(camp) {}
    void PlaceLater(int seconds, Action<> place);
    void PlaceAttachedSoldier(const PlayerCardData* card, Vector3 position, BuffRows buffs);

    BattleCampBase& camp;  // owns this generator
};

class PlayerGenerator final : public GeneratorBase {
public:
    PlayerGenerator(const std::vector<PlayerGenerationData>& records, BattleCampBase& camp);
    void RunProcessor();
    int SummonCount() const { return summonCount; }  // how many records the field has a slot for

private:
    void Place(const PlayerGenerationData& record);

    std::vector<PlayerGenerationData> generationData;  // the delayed records
    OrderedMap<int, Vector3> summonPositions;          // by slot
    int summonCount = 0;
};

class EnemyGenerator final : public GeneratorBase {
public:
    using LineUp = std::vector<Shared<EnemyGenerationData>>;

    EnemyGenerator(const LineUp& records, BattleCampBase& camp);
    static std::vector<int> UnitIdsOf(const LineUp& records);
    void RunProcessor();

private:
    void Place(const EnemyGenerationData& record);
    void PlaceWithEffect(const EnemyGenerationData& record);

    LineUp generationData;                     // the delayed records
    OrderedMap<int, Vector3> summonPositions;  // by slot
};

class BuildingGenerator final : public GeneratorBase {
public:
    BuildingGenerator(const std::vector<BuildingGenerationData>& records, BattleCampBase& camp);
    void RunProcessor();

private:
    void Place(const BuildingGenerationData& record);

    std::optional<std::vector<BuildingGenerationData>> generationData;  // the delayed records; absent without buildings
};

}  // namespace game
