/*
 * Checks which contract is current, which package reward comes next and what count a gacha pool
 * starts with. The records are read from JSON or filled in directly, then queried. The contract
 * and pool cases first set the server time, because the answers depend on it.
 */
#include "game/player/records/belongings/player_purchase_data.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/gacha_data.h"
#include "game/test_game.h"

namespace game {
namespace {

constexpr std::int64_t day = 86400;

class PlayerPurchaseTest : public GameTest {
protected:
    PlayerPurchaseData purchase;
};

TEST_F(PlayerPurchaseTest, ContractsRunOneAfterTheOther) {
    FromJson(R"({"contractMap": {"7": [{"startTime": 82800, "endTime": 255600, "dailyRewardList": [1, 0]},
                                       {"startTime": 255600, "endTime": 428400}]}})",
             purchase);
    // Moves the clock and then asks, so later direct calls to GetActiveContract still run at the
    // last time given here.
    auto at = [&](std::int64_t time) {
        DateTimeUtils::SetServerTimeCorrection(time);
        return purchase.GetActiveContract(7);
    };
    EXPECT_FALSE(at(82799));
    EXPECT_FALSE(purchase.GetActiveContract(8));
    EXPECT_EQ(at(82800 + day - 1)->Today(), 1) << "a day is 24 hours from the purchase, not a date";
    EXPECT_TRUE(purchase.GetActiveContract(7)->GetReward());
    // The first contract lasts 255600 - 82800 = 172800 seconds, two days. Day 2 starts at 82800 +
    // 86400 = 169200, and the second entry of [1, 0] gives no reward.
    EXPECT_EQ(at(82800 + day)->Today(), 2);
    EXPECT_FALSE(purchase.GetActiveContract(7)->GetReward());
    // The count includes the contract that has not started yet.
    EXPECT_EQ(purchase.GetActiveContractCount(7), 2);
    // 255600 ends the first contract and starts the second; the end is exclusive, so the second
    // one is found.
    EXPECT_EQ(at(255600)->endTime, 428400);
    EXPECT_FALSE(purchase.GetActiveContract(7)->GetReward()) << "it has no list of daily rewards";
    EXPECT_EQ(purchase.GetActiveContractCount(7), 1);

    purchase.UpdateContractData(7, 1, {.endTime = 9});
    // With two contracts the valid indexes are 0 and 1, so index 2 is logged and changes nothing.
    purchase.UpdateContractData(7, 2, {.endTime = 5});
    EXPECT_TRUE(log.Has("product 7 has no contract 2"));
    EXPECT_EQ(purchase.contractMap.At(7).at(1).endTime, 9);
}

TEST_F(PlayerPurchaseTest, PackagesGiveOneRewardAfterAnother) {
    // The next reward is the first key with value 0, here 5. Without such a key the result is 0,
    // both for an inactive package and for a finished one.
    struct {
        const char* package;
        bool isActive;
        int next;
        bool done;
    } cases[] = {{R"({"reward": {"4": -1, "5": -1}})", false, 0, false},
                 {R"({"reward": {"4": 1, "5": 0, "6": 0}, "record": [1]})", true, 5, false},
                 {R"({"reward": {"4": 1}, "record": [1]})", true, 0, true}};
    for (auto& [json, isActive, next, done] : cases) {
        PackageData package;
        FromJson(json, package);
        EXPECT_EQ(package.IsActive(), isActive) << json;
        EXPECT_EQ(package.HasReward(), next) << json;
        EXPECT_EQ(package.AllReceived(), done) << json;
    }
}

TEST_F(PlayerPurchaseTest, ANewPoolInheritsTheCountOfItsGroup) {
    DateTimeUtils::SetServerTimeCorrection(1000);
    for (auto* json : {R"({"id": 1, "groupId": 3, "questId": 5})", R"({"id": 2, "groupId": 3, "offTime": 1001})",
                       R"({"id": 3, "groupId": 3, "offTime": 1000})", R"({"id": 4, "groupId": 3, "questId": 6})",
                       R"({"id": 5, "groupId": 4})"}) {
        auto pool = MakeShared<GachaData>();
        FromJson(json, *pool);
        Game::ServerGeneralData()->gachaData.push_back(pool);
    }
    // Pools 1 and 2 count: 3 + 4 = 7. Pool 3 went off at exactly the current time, pool 4 has
    // another quest and pool 5 another group.
    purchase.gachaGuarMap = {{1, 3}, {2, 4}, {3, 10}, {4, 100}, {5, 1000}};
    GachaData pool{.id = 9, .groupId = 3, .questId = 5};
    EXPECT_EQ(purchase.GetGachaGuarCount(pool), 7);
    // A pool with its own entry no longer inherits, even if that entry is 0.
    purchase.gachaGuarMap[9] = 0;
    EXPECT_EQ(purchase.GetGachaGuarCount(pool), 0);
}

}  // namespace
}  // namespace game
