/*
 * Checks the values that battle units derive from their columns, and the rules for bonds, upgrades
 * and group skills. Rows are written as JSON and go through ReadTable, so the derived values come
 * from the table's own reading code. The upgrade test also assigns a player to the global Game,
 * which changes what CanUpgrade returns, so its first check has to run before that.
 */
#include "game/tables/battle/battle_unit_table.h"

#include <gtest/gtest.h>

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/data_extensions.h"
#include "game/tables/table_file.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// Copies the row before the temporary table dies at the end of the statement. Omitted columns keep
// their defaults, so each test names just the columns it needs.
BattleUnitData Unit(const std::string& columns) {
    return *ReadTable<BattleUnitTable>("[{" + columns + "}]").DataMap.begin()->second;
}

TEST(BattleUnits, DerivesFromColumns) {
    auto hero =
        Unit(R"("unit_type": 3, "count": 7, "color": 7, "attack_time": 0, "tex_id": "h012_a", "unit_id": 1, "special": 2)");
    EXPECT_EQ(hero.UnitType, EBattleUnitType::Hero);
    // A hero's count column is overruled: 7 becomes 1, while the soldier below keeps its 7.
    EXPECT_EQ(hero.SummonAmount, 1);
    // Rarity is the colour minus one, so 7 becomes 6, which is LR.
    EXPECT_EQ(hero.Rarity(), ERarity::LR);
    EXPECT_EQ(hero.SkillDuration, EAttackSpeed::Fast);
    EXPECT_FALSE(hero.Special());
    // Just the first four characters of the model id are used, and an empty skin postfix adds no
    // second underscore.
    EXPECT_EQ(hero.GetCutSceneCameraId(""), "h012_camera");
    EXPECT_EQ(hero.GetCutSceneVisualEffectId("s1"), "h012_s1_cutscene");
    auto soldier = Unit(R"("unit_type": 36, "count": 7, "attack_time": 3, "unit_id": 2)");
    EXPECT_EQ(soldier.UnitType, EBattleUnitType::Warrior);
    EXPECT_EQ(soldier.SummonAmount, 7);
    EXPECT_EQ(soldier.SkillDuration, EAttackSpeed::Slow);
    EXPECT_EQ(soldier.GetSummonSoundEffectId(), "");
}

TEST(BattleUnits, BondsNeedGoldenFiveStarsOrBetter) {
    // Quality 5 needs all five stars, while quality 6 passes even with none.
    for (auto [quality, star, can] : {std::tuple(4, 5, false), {5, 4, false}, {5, 5, true}, {6, 0, true}})
        EXPECT_EQ(Unit(Format(R"("unit_id": 1, "color": {0}, "star": {1})", quality, star)).CanUseBond(), can) << quality << star;
    EXPECT_FALSE(Unit(R"("unit_id": 2, "color": 6)").CanUseBond());
}

TEST(BattleUnits, SoldiersUpgradeForMoney) {
    auto can = [](const char* columns) { return Unit(columns).CanUpgrade(); };
    EXPECT_FALSE(can(R"("unit_id": 2, "target_id": 9)"));
    auto player = MakeShared<PlayerData>();
    player->items = MakeShared<PlayerItemInventory>();
    // Item 101 is the balance that the money column is compared with; a price equal to it can
    // still be paid.
    player->items->itemDic["101"] = MakeShared<PlayerItemData>(PlayerItemData{.uid = "101", .amount = 500});
    Game::AssignPlayerData(player);
    EXPECT_TRUE(can(R"("unit_id": 2, "target_id": 9)"));
    EXPECT_TRUE(can(R"("unit_id": 2, "target_id": 9, "money": 500)"));
    EXPECT_FALSE(can(R"("unit_id": 2, "target_id": 9, "money": 501)"));
    EXPECT_FALSE(can(R"("unit_id": 2)"));
    EXPECT_FALSE(can(R"("unit_id": 1, "target_id": 9)"));
}

TEST(BattleUnits, GroupDefaultSkillsAreTheFirstFound) {
    auto table = ReadTable<BattleUnitTable>(R"([{"id": 1, "group_id": 5, "atack": 10, "passive_skill": 5, "item_id": 7},
        {"id": 2, "group_id": 5, "atack": 11, "skill": 12, "passive_skill": 6}])");
    // Row 1 supplies 10 and 5, row 2 fills the second slot with 12, and the third stays 0 because
    // neither row has such a skill.
    EXPECT_EQ(table.GetDefaultSkills(5), (std::array{10, 12, 0, 5}));
    EXPECT_EQ(table.GetGroup(5).size(), 2u);
    // 7 comes from row 1; 101 is present although neither row names it.
    EXPECT_EQ(table.HeroUpgradeItemIds, (std::set{7, 101}));
    EXPECT_EQ(table.Get(2)->GetAvailableSkillIndices(), (std::vector{11, 12}));
    EXPECT_THROW(table.GetDefaultSkills(6), MissingRow);
}

TEST(BattleUnits, BossWithoutImageFallsBackToModelId) {
    LogWatch log;
    EXPECT_EQ(DataExtensions::GetWorldWarBossID(Unit(R"("id": 3, "tex_id": "ab")")), "ab");
    EXPECT_TRUE(log.Has("GetWorldWarBossID string.IsNullOrEmpty(battleUnitData.CgName)!!Index:3"));
    EXPECT_EQ(DataExtensions::GetWorldWarBossID(Unit(R"("cg": "dragon")")), "dragon");
}

}  // namespace
}  // namespace game
