/*
 * Checks arena, temple and world boss records with small tables of inputs and expected results.
 * Tests of code that reads the global player data first load a player from JSON, while the others
 * build the record directly.
 */
#include "framework/core/time/date_time_utils.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/shops/charge_table.h"
#include "game/test_game.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

using ContestsTest = GameTest;

TEST_F(ContestsTest, AHigherTierIsAnnouncedWithTheMapThatItOpens) {
    struct {
        int from, to, announced;
        // Only the rise to 6 announces a map, the second in the list. Rises to 7 and 999 still set
        // the flag, while a fall or an equal tier sets nothing.
        const char* map;
    } cases[] = {{5, 6, 1, "402"}, {6, 7, 1, ""}, {7, 6, 0, ""}, {6, 6, 0, ""}, {6, 999, 1, ""}};
    for (auto& c : cases) {
        // Preferences outlive a case, so a flag left by an earlier rise would make the later cases
        // without one fail.
        Preferences::DeleteAll();
        PlayerPVP pvp{.rankData = {.rankStar = c.from}};
        pvp.UpdateRankStar(c.to);
        EXPECT_EQ(pvp.rankData.rankStar, c.to);
        EXPECT_EQ(Preferences::GetInt("CHALLENGE_PVP_TIER_UP"), c.announced) << c.to;
        EXPECT_EQ(Preferences::GetText("CHALLENGE_PVP_NEW_MAP"), c.map) << c.to;
    }
}

TEST_F(ContestsTest, AttacksCostMoreTheMoreWereBought) {
    // The counts sit on both sides of the price steps at 5 and 10.
    std::pair<int, const char*> cases[] = {
        {0, "PVP_CHARGE_3"}, {4, "PVP_CHARGE_3"}, {5, "PVP_CHARGE_4"}, {9, "PVP_CHARGE_4"}, {10, "PVP_CHARGE_5"}};
    for (auto& [bought, charge] : cases) {
        // Doubled braces are literal ones for Format; only {0} is replaced, by the count stored
        // under the arena's quest type.
        Player(Format(R"({{"pvp": {{}}, "purchase": {{"questMap": {{"5": {0}}}}}}})", bought));
        EXPECT_EQ(Game::PlayerData()->pvp->GetBuyCountCharge()->Index, charge) << bought;
    }
}

TEST_F(ContestsTest, ManaGrowsByTheHour) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    // The first case is 60 seconds short of three hours, so two full hours add 10, or 5 an hour. A
    // future start, a start of 0 or a full time of 0 adds nothing. In the last case 999,995 + 10
    // is capped at 999,999.
    struct {
        std::int64_t since, fullTime, amount, grown;
    } cases[] = {{now - 3 * 3600 + 60, now, 20, 30},
                 {now + 1, now, 20, 20},
                 {0, now, 20, 20},
                 {now - 7200, 0, 20, 20},
                 {now - 7200, now, 999'995, 999'999}};
    for (auto& c : cases) {
        PlayerTemple temple;
        temple.mana = MakeShared<PlayerItemData>(
            PlayerItemData{.itemId = 1001, .amount = c.amount, .diffTime = c.since, .fullTime = c.fullTime});
        // Called by hand because this record was not parsed from JSON.
        temple.OnParsed();
        EXPECT_EQ(temple.mana->amount, c.grown) << c.since;
    }
}

TEST_F(ContestsTest, TheTempleIsClearOnceAllItsQuestsWerePlayed) {
    log.ExpectError("::PlayerTemple::");
    OrderedMap<int, int> played;
    // Built from the quest table, so the passing case still covers all temple quests when the
    // table changes.
    for (auto& quest : GameTable::Quest->GetByType(EQuestType::Temple)) played[quest->Index] = 1;
    std::pair<std::string, bool> cases[] = {{R"({"type": 4, "value": )" + ToJson(played) + "}", true},
                                            {R"({"type": 4, "value": {"400": 1}})", false},
                                            {R"({"type": 4})", false},
                                            {R"({"type": 5, "value": {"400": 1}})", false}};
    for (auto& [count, clear] : cases) {
        Player(Format(R"({{"temple": {{}}, "record": {{"dailyQuestCountList": [{0}]}}}})", count));
        EXPECT_EQ(Game::PlayerData()->temple->IsClear(), clear) << count;
    }
}

TEST_F(ContestsTest, CooldownsUseTheFirstBossOfAGroup) {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto boss = [](int id, int group, std::int64_t until) {
        return MakeShared<WorldBossData>(WorldBossData{.bossId = id, .groupId = group, .heroMap = {{"c1", until}}});
    };
    // Group 201 holds an expired boss before one that is still cooling down, which shows that the
    // first decides.
    PlayerWorldBoss bosses{{boss(1, 201, now), boss(2, 201, now + 9), boss(3, 203, now + 9)}};
    EXPECT_FALSE(bosses.IsCardCooldown(201, "c1"));
    EXPECT_TRUE(bosses.IsCardCooldown(203, "c1"));
    EXPECT_FALSE(bosses.IsCardCooldown(203, "c2"));
    EXPECT_FALSE(bosses.IsCardCooldown(205, "c1"));
    // Boss 2, due at now + 9, now comes first in its group. The unchanged size shows that the old
    // boss 1 was replaced.
    bosses.UpdateWorldBossData(boss(1, 201, now + 5));
    EXPECT_TRUE(bosses.IsCardCooldown(201, "c1")) << "the updated boss moved to the end";
    EXPECT_EQ(bosses.WorldBossList.size(), 3u);
}

}  // namespace
}  // namespace game
