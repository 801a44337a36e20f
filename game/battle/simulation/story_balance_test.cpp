/*
 * Fights the last quests of story chapters with a fixed team of six heroes and checks the outcome.
 * One test gives the heroes the expected upgrades and books and wants a win of reasonable length;
 * the other withholds both and wants a defeat. Both go through FightWithStoryHeroes, which also
 * requires the battle's audit to report nothing.
 */
#include "game/battle/simulation/battle_audit.h"
#include "game/battle/simulation/test_battle.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/tables/battle/quest_table.h"

namespace game {
namespace {

class StoryBalance : public BattleTest {
protected:
    // Each call replaces the runner in `battle`, so use the returned result before the next call.
    const BattleResultData& FightWithStoryHeroes(int quest, int level, int upgrades, int books) {
        BattleScenario scenario{.quest = quest, .level = level, .framesPerSecond = 20};
        // The upgrade count is added to the unit id: with 2 upgrades, 1101 becomes 1103.
        for (int hero : {1101, 1201, 1301, 1401, 1501, 1601}) scenario.deck.push_back(hero + upgrades);
        scenario.soldiers.assign(scenario.deck.size(), 3102);
        scenario.owner = scenario.MakePlayer();
        // The owner's list holds the soldiers' cards as well, and only heroes may take slots.
        for (auto& card : scenario.owner->cards->cardList)
            if (card->UnitData()->IsHero()) scenario.heroes.push_back(card->uid);
        for (int book : {11, 12, 21, 22, 31}) scenario.owner->skillTreeMap[book] = books;
        EXPECT_EQ(AuditBattle(battle.emplace(scenario)), std::vector<std::string>());
        return *battle->Result();
    }
};

// The last station of each chapter, with the level, stars and academy books that progression.md's newcomer has by then.
// Weapons are a reserve.
TEST_F(StoryBalance, ChapterBossesAreNeitherWallNorWalkover) {
    struct {
        int quest, level, upgrades, books;
    } cases[] = {{10354, 16, 1, 5},  {10454, 20, 1, 11}, {10554, 23, 2, 12}, {10654, 25, 2, 14},
                 {10754, 28, 3, 15}, {10854, 32, 3, 16}, {10954, 35, 4, 17}};
    for (auto& [quest, level, upgrades, books] : cases) {
        SCOPED_TRACE(quest);
        auto& result = FightWithStoryHeroes(quest, level, upgrades, books);
        EXPECT_TRUE(result.PlayerWin);
        EXPECT_GE(result.SpendTime, 25);
        EXPECT_LE(result.SpendTime, 90);

        int power = 0;
        // Adds up heroes and soldiers alike. If the quest recommends 1000, the sum must lie
        // between 800 and 1200.
        for (auto& card : Game::PlayerData()->cards->cardList) power += card->GetCombatPower(level, card->plus);
        int recommended = GameTable::QuestData(quest)->PowerLowest;
        EXPECT_GE(power, recommended * 0.8);
        EXPECT_LE(power, recommended * 1.2);
    }
}

// At the same level as in the test above, but without upgrades and books.
TEST_F(StoryBalance, ChapterBossesDefeatNeglectedHeroes) {
    for (auto [quest, level] : {std::pair{10354, 16}, {10454, 20}, {10754, 28}, {10854, 32}})
        EXPECT_FALSE(FightWithStoryHeroes(quest, level, 0, 0).PlayerWin) << quest;
}

}  // namespace
}  // namespace game
