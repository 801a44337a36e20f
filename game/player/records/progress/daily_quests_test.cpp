#include "game/player/records/belongings/player_purchase_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/test_game.h"

namespace game {

void PrintTo(QuestQuota quota, std::ostream* to) { *to << quota.left << " of " << quota.total; }

namespace {

class DailyQuestsTest : public GameTest {
protected:
    DailyQuestsTest() {
        GameTable::FillTable("Quest", R"([{"id": 101, "type": 1, "quest_group": 1, "count": 3},
            {"id": 102, "type": 1, "quest_group": 1, "count": 3}, {"id": 301, "type": 30, "count": 2}, {"id": 601, "type": 6},
            {"id": 1501, "type": 15, "count": 4}, {"id": 1502, "type": 15, "count": 9}, {"id": 2301, "type": 23, "quest_group": 5, "count": 3},
            {"id": 2302, "type": 23, "quest_group": 5, "count": 3}, {"id": 500, "type": 5, "count": 5}, {"id": 505, "type": 5, "count": 2}])");
        GameTable::FillTable("Parameter", R"([{"id": "MAINQUEST_COUNT", "value": 20}, {"id": "COLLAB_COUNT", "value": 5},
            {"id": "CHALLENGE_FREE_COUNT", "value": 3.9}, {"id": "CHALLENGE_PURCHASE_COUNT", "value": 2},
            {"id": "MAINSTORY_PURCHASE_LIMIT", "value": 2}, {"id": "COLLAB_PURCHASE_LIMIT", "value": 1},
            {"id": "LADDER_DAILYLIMIT", "value": 5}, {"id": "MAINSTORY_PURCHASE_COUNT", "value": 5}, {"id": "COLLAB_PURCHASE_COUNT", "value": 0}])");
    }
    static void Played(std::string_view counts, std::string_view bought) {
        Player(Format(R"({{"record": {{"dailyQuestCountList": [{0}]}}, "purchase": {{"questMap": {{{1}}}}}}})", counts, bought));
    }
    static const PlayerRecords& Records() { return *Game::PlayerData()->records; }
};

TEST_F(DailyQuestsTest, QuotaByQuestType) {
    struct {
        const char *why, *counts, *bought;
        int quest;
        QuestQuota quota;
        bool more;  // now, or by buying
    } cases[] = {
        {"the stage's own runs are used up", R"({"type": 1, "value": {"101": 3}})", "", 101, {0, 3}, false},
        {"the shared runs are used up", R"({"type": 1, "value": {"101": 20}})", "", 102, {0, 3}, true},
        {"bought runs extend the shared ones", R"({"type": 1, "value": {"101": 20}})", R"("1": 5)", 102, {3, 3}, true},
        {"purchases are capped", R"({"type": 1, "value": {"101": 22}})", R"("1": 5)", 102, {3, 3}, true},
        {"more runs than the limit", R"({"type": 30, "value": {"9": 7}})", "", 301, {-2, 2}, false},
        {"challenges share their runs",
         R"({"type": 6, "value": {"9": 2}}, {"type": 7, "value": {"8": 1}})",
         R"("6": 1)",
         601,
         {2, 4},
         true},
        {"a floor has the limit of the first one", R"({"type": 15, "value": {"1502": 2}})", "", 1502, {2, 4}, true},
        {"the tower's limit", R"({"type": 15, "value": {"1501": 4}})", "", 1502, {1, 4}, true},
        {"the levels of a boss share their runs", R"({"group": 5, "value": {"2301": 1, "2302": 1}})", "", 2302, {1, 3}, true},
        {"nothing left", R"({"group": 5, "value": {"2301": 4}})", "", 2302, {0, 3}, false},
        {"an unknown quest", "", "", 9, {0, 0}, false},
    };
    for (auto& c : cases) {
        Played(c.counts, c.bought);
        EXPECT_EQ(Records().GetDailyQuestCount(c.quest), c.quota) << c.why;
        EXPECT_EQ(Records().IsQuestHasQuota(c.quest), c.more) << c.why;
    }
}

TEST_F(DailyQuestsTest, ArenaQuotaAndPurchaseCounts) {
    log.ExpectError("輸入的任務類型錯誤: Tower");
    log.ExpectError("GetBuyTimes questType:Collab");
    Played(R"({"type": 5, "group": 500, "value": {"500": 4, "505": 1}})", R"("5": 3, "1": 11, "30": 4)");
    EXPECT_EQ(Records().GetPvpCount(), (QuestQuota{4, 5}));
    EXPECT_EQ(Records().GetPvpFightbackCount(), (QuestQuota{1, 2}));
    EXPECT_EQ(Records().GetChallengeQuestCount(EQuestType::Tower), (QuestQuota{-1, -1}));
    auto& purchase = *Game::PlayerData()->purchase;
    EXPECT_EQ(purchase.GetBuyTicketTimes(EQuestType::PVP), 3);
    EXPECT_EQ(purchase.GetBuyTicketTimes(EQuestType::AreaMapStage), 2);
    EXPECT_EQ(purchase.GetBuyTicketTimes(EQuestType::Collab), 0) << "its unit is 0";
}

TEST_F(DailyQuestsTest, TowerOpensOnlyOnItsWeekdays) {
    Played("", "");
    for (int later : {0, 1}) {
        int day = (DateTimeUtils::NowSync().Weekday() + later) % 7;
        GameTable::FillTable("Quest", Format(R"([{{"id": 1501, "type": 15, "count": 4, "available": "{0}"}}])", day));
        EXPECT_EQ(Records().GetDailyQuestCount(1501), later ? QuestQuota() : (QuestQuota{4, 4}));
    }
}

}  // namespace
}  // namespace game
