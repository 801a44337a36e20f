#include "game/battle/simulation/battle_audit.h"
#include "game/battle/simulation/test_battle.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/tables/battle/quest_table.h"

namespace game {
namespace {

class StoryBalance : public BattleTest {
protected:
    const BattleResultData& FightWithStoryHeroes(int quest, int level, int upgrades) {
        BattleScenario scenario{.quest = quest, .level = level, .framesPerSecond = 20};
        for (int hero : {1101, 1201, 1301, 1401, 1501, 1601}) scenario.deck.push_back(hero + upgrades);
        scenario.soldiers.assign(scenario.deck.size(), 3102);
        EXPECT_EQ(AuditBattle(battle.emplace(scenario)), std::vector<std::string>());
        return *battle->Result();
    }
};

// The last station of each chapter, for a player who has cleared every quest once: the chapter's star rewards pay for one
// upgrade of each story hero. Weapons are a reserve.
TEST_F(StoryBalance, ChapterBossesAreNeitherWallNorWalkover) {
    struct {
        int quest, level, upgrades;
    } cases[] = {{10354, 13, 1}, {10454, 17, 2}, {10554, 20, 3}, {10654, 23, 4}, {10754, 25, 5}, {10854, 28, 6}, {10954, 30, 7}};
    for (auto& [quest, level, upgrades] : cases) {
        SCOPED_TRACE(quest);
        auto& result = FightWithStoryHeroes(quest, level, upgrades);
        EXPECT_TRUE(result.PlayerWin);
        EXPECT_GE(result.SpendTime, 40);
        EXPECT_LE(result.SpendTime, 90);

        int power = 0;
        for (auto& card : Game::PlayerData()->cards->cardList) power += card->GetCombatPower(level, card->plus);
        int recommended = GameTable::QuestData(quest)->PowerLowest;
        EXPECT_GE(power, recommended);
        EXPECT_LE(power, recommended * 1.2);
    }
}

// With three upgrades and six levels less than in the test above.
TEST_F(StoryBalance, LaterChapterBossesDefeatWeakHeroes) {
    EXPECT_FALSE(FightWithStoryHeroes(10754, 19, 2).PlayerWin);
    EXPECT_FALSE(FightWithStoryHeroes(10854, 22, 3).PlayerWin);
}

}  // namespace
}  // namespace game
