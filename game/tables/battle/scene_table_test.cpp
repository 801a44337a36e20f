#include "game/tables/battle/scene_table.h"

#include <gtest/gtest.h>

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/contests/monster_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/data_extensions.h"
#include "game/tables/table_file.h"
#include "runtime/base/log.h"

namespace game {
namespace {

class Scenes : public testing::Test {
protected:
    Scenes() {
        GameTable::FillTable("BattleUnit", R"([{"id": 1101, "group_id": 11}, {"id": 1201, "group_id": 12}])");
        GameTable::FillTable("Buff", R"([{"id": 5}])");
        GameTable::FillTable("Parameter", R"([{"id": "PVP_PLAYER_DEFENSE_LEVEL", "value": 30.9}])");
        for (int id : {1101, 1201, 1101}) {
            auto card = MakeShared<PlayerCardData>();
            card->cardId = id;
            defense.enemyBattleUnits.heroes.push_back(card);
        }
        defense.enemyBattleUnits.heroes[1]->equipments = {"sword", "old"};
        defense.enemyBattleUnits.items = {MakeShared<PlayerItemData>(PlayerItemData{"sword", 22001})};
        defense.enemyUnitBuff.skinBuffMap[12] = {5};
    }
    // Unit id and slot of each entry: "1101@0 1201@1".
    std::string LineUp() const {
        std::string text;
        for (auto& unit : scene.EnemyGenerationData) text += Format("{0}@{1} ", unit->BattleUnitIndex, unit->TileIndex);
        return text;
    }

    SceneTable table = ReadTable<SceneTable>(R"([{"id": 1, "name": "field", "level": 3, "fort_id_02": 3005,
        "position_id_02": 12, "monster_id_02": 7, "monster_time_02": 4, "position_id_05": 21, "monster_id_05": 9}])");
    SceneData& scene = *table.Get(1);
    PVPDefenseData defense;
};

TEST_F(Scenes, LineUpComesFromFilledSlots) {
    EXPECT_EQ(LineUp(), "7@1 9@0 ");
    EXPECT_EQ(scene.EnemyGenerationData[0]->Duration, 4);
    EXPECT_EQ(scene.GetBuildingBattleUnitIndices(), std::vector{3005});
    scene.ExtendData({0, 7, -1, 9}, {7});
    EXPECT_EQ(LineUp(), "7@0 9@1 ");
    EXPECT_EQ(scene.GetEnemyBattleUnitIndices(), (std::vector{7, 9, 7}));
    scene.ResetData();
    EXPECT_EQ(LineUp(), "7@1 9@0 ");
}

TEST_F(Scenes, ExtendDataUsesOpponentDefense) {
    scene.ExtendData(PVPRankData{.name = "Mina", .level = 50}, defense, EQuestType::PVP);
    EXPECT_EQ(LineUp(), "1101@0 1201@1 1101@2 ");
    EXPECT_EQ(scene.Level, 30);
    EXPECT_EQ(scene.EnemyGenerationData[1]->EquipmentData->itemId, 22001);
    EXPECT_EQ(scene.EnemyGenerationData[1]->BuffList, std::vector{GameTable::BuffData(5)});

    defense.positionsMap = {{1, 9}, {2, 1}, {3, 9}, {4, 0}, {5, 9}, {6, 2}};
    scene.ExtendData(PVPRankData{.name = "Mina", .level = 50}, defense, EQuestType::Temple);
    EXPECT_EQ(LineUp(), "1201@1 1101@3 1101@5 ");
    scene.ResetData();
    EXPECT_EQ(scene.Name, "Mina");
    EXPECT_EQ(scene.Level, 50);

    defense.enemyBattleUnits.soldiers = {defense.enemyBattleUnits.heroes[0]};
    scene.ExtendData(8, defense, EQuestType::Guild);
    EXPECT_EQ(LineUp(), "1101@0 1201@1 1101@2 1101@3 ");
    defense.enemyBattleUnits.items.clear();
    EXPECT_THROW(scene.ExtendData(8, defense, EQuestType::Guild), std::out_of_range);
}

TEST_F(Scenes, BossesKeepTheirHealth) {
    LogWatch log;
    scene.ExtendData({MonsterData{7, 100}, MonsterData{8, 0}});
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);
    scene.ResetData();
    EXPECT_EQ(scene.EnemyGenerationData[1]->InitHp, 0);
    EXPECT_THROW(scene.ExtendData(std::vector<MonsterData>(3)), std::out_of_range);
}

TEST_F(Scenes, AreReachedFromTheirQuests) {
    GameTable::FillTable("Scene", R"([{"id": 1, "castle_id": 1201, "monster_id_03": 1101}, {"id": 2}])");
    QuestData quest;
    quest.SceneDataIndex = 1;
    EXPECT_EQ(DataExtensions::GetBattleUnitData(quest)->Index, 1101);
    EXPECT_EQ(DataExtensions::GetBattleUnitData(*DataExtensions::GetSceneData(quest))->Index, 1201);
    quest.SceneDataIndex = 2;
    EXPECT_FALSE(DataExtensions::GetBattleUnitData(quest));  // the scene has no enemies
    quest.SceneDataIndex = 3;
    EXPECT_THROW(DataExtensions::GetBattleUnitData(quest), MissingRow);
}

}  // namespace
}  // namespace game
