#include "game/tables/battle/scene_table.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/contests/monster_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/table_file.h"
#include "runtime/base/log.h"
#include "runtime/base/number.h"

namespace game {
namespace {

using Unit = EnemyGenerationData;
using ItemPtr = Shared<const PlayerItemData>;

Shared<Unit> Placed(int unit, int tile, int delay = 0) { return MakeShared<Unit>(unit, tile, delay); }

Shared<Unit> Placed(const Shared<PlayerCardData>& card, ItemPtr equipment, Unit::Buffs buffs, int tile) {
    return MakeShared<Unit>(card, std::move(equipment), std::move(buffs), tile, 0);
}

// An opponent's equipment is stored in the defense record, not in the player's inventory.
ItemPtr EquipmentOf(const PlayerCardData& card, const PVPDefenseData& defense) {
    if (card.equipments.empty()) return nullptr;
    for (auto& item : defense.enemyBattleUnits.items)
        if (item->uid == card.equipments[0]) return item;
    return nullptr;
}

ItemPtr EquipmentOfHero(const PlayerCardData& hero, const PVPDefenseData& defense) {
    auto item = EquipmentOf(hero, defense);
    if (!item && !hero.equipments.empty()) throw std::out_of_range("the defence lacks the item " + hero.equipments[0]);
    return item;
}

// PvP battles use a fixed level.
int LevelFor(EQuestType type, int level) {
    bool equal = type == EQuestType::PVP || type == EQuestType::WorldWarPVP;
    return equal ? ToInt(Game::GetParameterTableValue("PVP_PLAYER_DEFENSE_LEVEL")) : level;
}

SceneData::LineUp LineUpOf(const std::vector<int>& units) {
    SceneData::LineUp all;
    for (int unit : units)
        if (unit >= 1) all.push_back(Placed(unit, 11 + int(all.size())));
    return all;
}

}  // namespace

REGISTER(SceneMonster)
REGISTER(SceneData)
TABLE_FILE(GameTable::Scene)

const Shared<SceneData>& GameTable::SceneData(int id) { return Scene->Get(id); }

void SceneData::AfterRead() {
    for (auto& slot : monsters)
        if (slot.monster > 0) loaded.push_back(Placed(slot.monster, slot.position, slot.time));
    EnemyGenerationData = loaded;
}

std::vector<int> SceneData::TowerBattleUnitIndices() const {
    std::vector<int> towers{TowerId01, TowerId02};
    std::erase_if(towers, [](int id) { return id < 1; });
    return towers;
}

std::vector<int> SceneData::GetBuildingBattleUnitIndices() const {
    auto buildings = TowerBattleUnitIndices();
    if (CastleBattleUnitIndex > 0) buildings.insert(buildings.begin(), CastleBattleUnitIndex);
    return buildings;
}

std::vector<int> SceneData::GetEnemyBattleUnitIndices() const {
    std::vector<int> units;
    for (auto* lineUp : {&EnemyGenerationData, &EnemyGenerationData2})
        for (auto& unit : *lineUp) units.push_back(unit->BattleUnitIndex);
    return units;
}

void SceneData::ExtendData(const PVPRankData& rankData, const PVPDefenseData& defenseData, EQuestType questType) {
    Name = rankData.name;
    Level = LevelFor(questType, rankData.level);
    auto& heroes = defenseData.enemyBattleUnits.heroes;
    auto skinBuffs = [&](auto& hero) { return defenseData.GetUnitSkinBuffList(hero->UnitData()->GroupIndex); };
    LineUp lineUp;
    if (defenseData.positionsMap.size() == 6) {
        for (int place = 1; place <= 6; ++place) {
            int i = defenseData.positionsMap.At(place);
            if (i >= int(heroes.size())) continue;
            auto& hero = heroes.at(std::size_t(i));
            lineUp.push_back(Placed(hero, EquipmentOf(*hero, defenseData), skinBuffs(hero), 10 + place));
        }
    } else {
        for (auto& hero : heroes)
            lineUp.push_back(Placed(hero, EquipmentOfHero(*hero, defenseData), skinBuffs(hero), 11 + int(lineUp.size())));
    }
    EnemyGenerationData = std::move(lineUp);
}

void SceneData::ExtendData(int questLevel, const PVPDefenseData& defenseData, EQuestType questType) {
    Level = LevelFor(questType, questLevel);
    LineUp lineUp;
    for (int tile = 11; auto& hero : defenseData.enemyBattleUnits.heroes)
        lineUp.push_back(Placed(hero, EquipmentOfHero(*hero, defenseData), {}, tile++));
    for (int tile = 14; auto& soldier : defenseData.enemyBattleUnits.soldiers)
        lineUp.push_back(Placed(soldier, EquipmentOf(*soldier, defenseData), {}, tile++));
    EnemyGenerationData = std::move(lineUp);
}

void SceneData::ExtendData(const std::vector<int>& camp1Units, const std::vector<int>& camp2Units) {
    EnemyGenerationData = LineUpOf(camp1Units);
    EnemyGenerationData2 = LineUpOf(camp2Units);
}

void SceneData::ExtendData(const std::vector<MonsterData>& bossHpList) {
    for (std::size_t i = 0; i < bossHpList.size(); ++i) {
        auto& unit = *EnemyGenerationData.at(i);
        if (unit.BattleUnitIndex != bossHpList[i].battleUnit) LogWarning("battleUnitId is different, the order maybe wrong!");
        unit.SetInitHP(bossHpList[i].battleHp);
    }
}

}  // namespace game
