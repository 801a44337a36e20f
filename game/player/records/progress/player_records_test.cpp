#include "game/player/records/progress/player_records.h"

#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/cards/player_deck_data.h"
#include "game/player/records/contests/player_world_boss.h"
#include "game/player/records/games/player_island.h"
#include "game/player/records/people/player_clan.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/shell/prompt_cache.h"
#include "game/test_game.h"

namespace game {
namespace {

TEST(PlayerRecords, ReadTheServersNamesAndKeys) {
    PlayerRecords records;
    FromJson(R"({"questMap": {"101": [true, false, true]}, "dailyRewardMap": {"group": 3, "deadline": 4102444800},
        "badgeMap": {"6": {"rewardList": [5, 5, 2]}}, "questScoreMap": {"15": {"score": 7}}, "initList": null, "starCount": {"1": 9}})",
             records);
    EXPECT_EQ(records.questMap.At(101), (QuestStars{true, false, true}));
    EXPECT_EQ(records.loginRewardMap.group, 3);
    EXPECT_EQ(records.loginRewardMap.deadline, 4102444800);
    EXPECT_EQ(records.badgeMap.At(EBadgeType::mainstory).rewardList, (std::set{2, 5}));
    EXPECT_EQ(records.questScoreMap.At(EQuestType::Tower).At("score"), 7);
    EXPECT_TRUE(records.starCount.empty());

    CareerRecordData career;
    FromJson(R"({"novice": {}, "hard": null, "badge": {"1": {"7": 2}}})", career);
    EXPECT_TRUE(career.novice);
    EXPECT_FALSE(career.hard);
    EXPECT_FALSE(career.peak);
    EXPECT_EQ(career.badge->At(EBadgeType::hero).At(7), 2);

    PlayerIsland island;
    FromJson(R"({"map": {"2": {"node_1": 4, "node_7": 7}}})", island);
    EXPECT_EQ(island.islandMap.At(2).nodes, (std::array{4, 0, 0, 0, 0, 0, 7}));
}

TEST(PlayerRecords, CardsAndDecksRoundTrip) {
    PlayerCardInventory cards;
    FromJson(
        R"({"cardList": [{"uid": "a", "equipments": ["sword"], "link": {"link_2": true}, "CombatPower": 9, "linkHero": "x"}, {}],
        "deckMap": {"1302": {"lockMap": {"heroes": [true, false], "soldiers": []}}}})",
        cards);
    auto& card = *cards.cardList.at(0);
    EXPECT_EQ(card.equipments, std::vector<std::string>{"sword"});
    EXPECT_EQ(card.link->linkData, (std::array{false, true, false, false, false}));
    EXPECT_EQ(card.CombatPower, 0);
    EXPECT_FALSE(cards.cardList.at(1)->link);
    card.CombatPower = 5;
    EXPECT_EQ(ToJson(card).find("CombatPower"), std::string::npos);
    EXPECT_NE(ToJson(*cards.deckMap.At("1302")).find(R"("lockMap":{"heroes":[true,false],"soldiers":[]})"), std::string::npos);
}

TEST(PlayerRecords, AreParsedAsPartOfPlayerData) {
    PlayerData player;
    FromJson(R"({"create_at": 4102444800, "record": {"skinList": [4]}, "worldBoss": {}, "clan": null, "settings": {},
        "skillTreeMap": {"3": 2}, "mailbox": {"mailMap": {"m1": {"status": 1, "rewardData": {"101": 50}}}}})",
             player);
    EXPECT_EQ(player.createTimestamp, 4102444800);
    ASSERT_TRUE(player.records && player.worldboss && player.mailbox);
    EXPECT_EQ(player.records->skinList, std::vector{4});
    EXPECT_EQ(player.skillTreeMap.At(3), 2);
    EXPECT_EQ(player.mailbox->mailMap.At("m1")->status, MailStatus::Read);
    EXPECT_EQ(player.mailbox->mailMap.At("m1")->rewardData.At(101), 50);
    EXPECT_FALSE(player.clan);
    EXPECT_FALSE(player.settings);
}

class PlayerRecordsTest : public GameTest {
protected:
    static PlayerRecords& Records() { return *Game::PlayerData()->records; }
};

// A star is written as +.
QuestStars Stars(std::string_view signs) {
    QuestStars stars;
    for (char sign : signs) stars.Add() = sign == '+';
    return stars;
}

TEST_F(PlayerRecordsTest, TheFirstStarThatDiffersDecides) {
    struct {
        const char *before, *after, *now;
    } cases[] = {{"+--", "-++", "+--"}, {"-++", "+--", "+--"}, {"++-", "++-", "++-"}, {"++-", "+++", "+++"},
                 {"", "+--", "+--"},    {"+--", "", "+--"},    {"---", "---", "---"}, {"+++", "++++", "++++"}};
    for (auto& c : cases) {
        Player(R"({"record": {}})");
        Records().questMap[101] = Records().reviewQuestMap[101] = Stars(c.before);
        Records().UpdateQuestData({{101, Stars(c.after)}, {102, Stars("---")}});
        Records().UpdateReviewQuestData({{101, Stars(c.after)}, {102, Stars("---")}});
        EXPECT_EQ(Records().questMap.At(101), Stars(c.now)) << c.before << " then " << c.after;
        EXPECT_EQ(Records().reviewQuestMap.At(101), Stars(c.now));
        EXPECT_FALSE(Records().questMap.Contains(102)) << "no star was earned";
        EXPECT_TRUE(Records().reviewQuestMap.Contains(102));
    }
}

TEST_F(PlayerRecordsTest, StarsBringRewardsAndChapters) {
    Player(R"({"record": {"questMap": {"10111": [true, true, true], "10112": [true, false, true], "999": [true, true, true]}}})");
    EXPECT_EQ(Records().starCount.At(EStarReward::Story), 5) << "quest 999 has no row";
    EXPECT_TRUE(Records().CanGetStarReward(EStarReward::Story));
    EXPECT_FALSE(Records().CanGetStarReward(EStarReward::Tower));
    Records().UpdateStarRewardList({1001});
    EXPECT_FALSE(Records().CanGetStarReward(EStarReward::Story));
    EXPECT_EQ(Records().mainstoryProgress(), 101);
    Records().UpdateQuestData({{10154, {true}}});
    EXPECT_EQ(Records().mainstoryProgress(), 102);
}

TEST_F(PlayerRecordsTest, TheRedDotOfOpenQuestsMovesToTheNextChapter) {
    Player(R"({"record": {}})");
    for (int chapter : {101, 102}) Game::AddOrUpdateMainstoryNode(chapter);
    auto isLit = [](int chapter) { return Game::PromptMainstoryHasQuest.GetNode(chapter)->Status(); };
    EXPECT_TRUE(isLit(101) && !isLit(102));
    Records().UpdateQuestData({{10154, Stars("+--")}});
    EXPECT_TRUE(!isLit(101) && isLit(102));
}

TEST_F(PlayerRecordsTest, AreasRiseByLevels) {
    struct {
        float security;
        std::size_t buildings;
        int level;
    } secure[] = {{0, 1, 0}, {0.1f, 0, 1}, {20, 3, 0}, {21, 3, 1}, {50, 8, 0}, {51, 8, 1}};
    for (auto& c : secure) {
        PlayerMainStoryData area{.security = c.security, .buildings = std::vector<int>(c.buildings)};
        EXPECT_EQ(area.securityLevel(), c.level) << c.security << " with " << c.buildings;
    }
    for (auto [bustling, level] : {std::pair(149, 0), {150, 1}, {500, 2}, {700, 2}, {701, 3}, {1000, 4}, {1300, 4}})
        EXPECT_EQ(PlayerMainStoryData{.bustling = float(bustling)}.bustlingLevel(), level) << bustling;
}

TEST_F(PlayerRecordsTest, UnlocksRaiseRedDotsOnce) {
    log.AllowError("stays under maintenance");
    GameTable::FillTable("Mainstory", R"([{"id": 101, "type": 1}, {"id": 1101, "type": 2, "pre_quest": 10111}])");
    GameTable::FillTable("Heads", R"([{"id": 1, "type": 1, "cond_type": 1, "cond": 10112},
        {"id": 2, "type": 2, "cond_type": 4, "cond": 7}, {"id": 3, "type": 3, "cond_type": 3, "cond": 100},
        {"id": 4, "type": 3, "cond_type": 3, "cond": 200}])");
    SamplePlayer();
    Game::UpdatePlayerData(Game::PlayerData());
    auto& seen = *Game::PromptCache();
    Records().questMap.clear();

    Records().UpdateQuestData({{10111, Stars("++-")}, {10112, Stars("++-")}});
    EXPECT_FALSE(seen.NewMainStoryHard || seen.NewSymbolBg) << "all three stars are required";
    Records().UpdateQuestData({{10111, Stars("+++")}, {10112, Stars("+++")}});
    EXPECT_TRUE(seen.NewMainStoryHard && seen.NewSymbolBg);
    EXPECT_FALSE(seen.NewMainStoryExpert);
    seen.NewMainStoryHard = false;
    Records().UpdateQuestData({{10111, Stars("+++")}});
    EXPECT_FALSE(seen.NewMainStoryHard);

    Records().corpsScore = 50;
    for (auto [score, frame] : {std::pair(99, 0), {150, 100}, {120, 100}, {500, 200}}) {
        Records().UpdateCorpsScore(score);
        EXPECT_EQ(seen.HighestSymbolFrameScore, frame) << score;
    }
    Records().UpdateSkinList({5});
    EXPECT_FALSE(seen.NewSymbolIcon);
    Records().UpdateSkinList({5, 7});
    EXPECT_TRUE(seen.NewSymbolIcon);
}

TEST_F(PlayerRecordsTest, CacheKeepsThePreviousValues) {
    Player(
        R"({"record": {"questMap": {"10111": [true, true, true], "10112": [true, true, true]}, "starRewardList": [1001, 9]}})");
    Game::UpdatePlayerData(Game::PlayerData());
    auto& before = *Game::PlayerRecordCache();
    EXPECT_EQ(before.starRewardCount.At(EStarReward::Story), 5) << "up to the last claimed reward";
    Records().UpdateQuestData({{10113, Stars("+--")}});
    EXPECT_EQ(before.GetQuestStar(10113), 0);
    Records().UpdateStarRewardList({1002});
    EXPECT_EQ(before.starRewardCount.At(EStarReward::Story), 7);
    Records().UpdateQuestData({});
    EXPECT_EQ(before.GetQuestStar(10113), 1);
}

TEST_F(PlayerRecordsTest, AnAddedQuestRecordReplacesABetterOne) {
    Player(R"({"record": {"questMap": {"10113": [true, true, true], "10112": [true, true, true]}}})");
    Records().AddQuestRecord(10113, Stars("+--"));
    EXPECT_EQ(Records().starCount.At(EStarReward::Story), 4);
    EXPECT_EQ(Records().questMap.begin()->first, 10112);

    PlayerRecordCache cache;
    cache.UpdateQuest(10113);
    cache.UpdateQuest(10114);
    EXPECT_EQ(cache.questMap.At(10113), Stars("+--"));
    EXPECT_EQ(cache.questMap.At(10114), Stars("---"));
}

TEST_F(PlayerRecordsTest, MergeStopsAtAnUnknownPass) {
    log.ExpectError("have no entry 2");
    Player(R"({"record": {"eventPassMap": {"1": {}}}})");
    CareerRecordData career;
    FromJson(R"({"daily": {"3001": 1}, "pass": {"1": {"6": 2}, "2": {"7": 3}}, "collect": {"8": 4}})", career);
    Records().UpdateCareerRecord(career);
    EXPECT_EQ(Records().dailyGiftMap.recordMap.size(), 1);
    EXPECT_EQ(Records().eventPassMap.At(1).recordMap.At(6), 2);
    EXPECT_TRUE(Records().collectMap.recordMap.empty());
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

}  // namespace
}  // namespace game
