#include "game/player/stats/card_view_data.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/player/stats/player_buff_caculator.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/skill_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/arm_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/growth/weapon_talent_table.h"

namespace game {
namespace {

using Buffs = std::vector<BuffUiBase>;

int PlayerLevel() { return Game::PlayerData()->stats->level; }

void Add(Buffs& buffs, int buffId) {
    if (buffId) buffs.emplace_back().SetBySkill(buffId);
}

void AddOwnSkill(Buffs& buffs, const BattleUnitData& unit) {
    if (unit.PassiveSkillIndex) Add(buffs, GameTable::SkillData(unit.PassiveSkillIndex)->BuffId);
}

void AddWeapon(Buffs& buffs, const PlayerItemData& weapon) {
    Add(buffs, weapon.Data()->BuffId);
    for (auto& talent : weapon.talentList)
        if (talent.groupLv > 0) Add(buffs, talent.param()->buff_id);
}

void AddPlayers(Buffs& buffs, const BattleUnitData& unit) {
    for (auto& row : PlayerBuffCaculator::Instance().GetAllBattleBuff(unit.GroupIndex))
        buffs.emplace_back().SetByCustomBuffData(*row);
}

}  // namespace

HeroData::HeroData(const PlayerCardData& card)
    : Uid(card.uid),
      Data(card.UnitData()),
      Level(card.level),
      Equipments(card.equipments),
      Wingman(card.slaves),
      IsOwn(card.amount > 0),
      UpgradeCount(card.upgradeCount),
      Stats(PlayerLevel(), Data, nullptr, card.plus),
      CombatPower(card.CombatPower),
      Costume(card.skin),
      Plus(card.plus) {
    if (card.link) Bond = card.link->linkData;
    CalculateStatsWithBuff();
}

HeroData::HeroData(UnitRow data, std::vector<std::string> equipments, std::string wingman, int level, int plus)
    : Data(std::move(data)),
      Equipments(std::move(equipments)),
      Wingman(std::move(wingman)),
      Stats(level, Data, nullptr, plus),
      Plus(plus) {
    CalculateStatsWithBuff();
}

void HeroData::CalculateStatsWithBuff() {
    auto& items = Game::PlayerData()->items;
    auto weapon = items ? items->Find(Equipment()) : nullptr;
    Buffs buffs;
    AddOwnSkill(buffs, *Data);
    if (weapon) AddWeapon(buffs, *weapon);
    AddPlayers(buffs, *Data);
    Stats.UpdateEquipment(weapon);
    Stats.UpdateBuffFormulaArgs(buffs);
}

std::string_view HeroData::Equipment() const { return Equipments.empty() ? std::string_view() : Equipments[0]; }

int HeroData::BondStars() const {
    bool complete = Data->Quality == EQualityColor::Golden && Data->Star == BattleUnitData::MaxStarCount;
    return complete && Bond ? int(std::ranges::count(*Bond, true)) : 0;
}

EQualityColor HeroData::Quality() const { return BondStars() ? EQualityColor::Red : Data->Quality; }

int HeroData::Star() const {
    int bonds = BondStars();
    return bonds ? bonds : Data->Star;
}

TroopData::TroopData(int armTableId)
    : TroopData(GameTable::BattleUnitData(GameTable::ArmData(armTableId)->monster_ability), GameTable::ArmData(armTableId), 0) {}

TroopData::TroopData(const PlayerCardData& card)
    : TroopData(card.UnitData(), GameTable::Arm->First([&](auto& arm) { return arm.monster_ability == card.cardId; }),
                card.CombatPower) {}

TroopData::TroopData(UnitRow unitData, Shared<const ArmData> arm, int combatPower)
    : unitData(std::move(unitData)),
      ArmTableId(arm ? arm->Index : 0),
      BuildingId(arm ? arm->RequiredBuildingIndex : 0),
      Stats(PlayerLevel(), this->unitData, nullptr, 0),
      CombatPower(combatPower) {
    CalculateStatsWithBuff();
}

void TroopData::CalculateStatsWithBuff() {
    Buffs buffs;
    AddOwnSkill(buffs, *unitData);
    AddPlayers(buffs, *unitData);
    Stats.UpdateBuffFormulaArgs(buffs);
}

}  // namespace game
