#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/records/return_code_custom.h"
#include "game/server/requests/partner_requests.h"
#include "game/server/requests/purchase_requests.h"
#include "game/server/responses/gacha_responses.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"

namespace game {
namespace {

class ShopCommandsTest : public CommandsTest {
protected:
    ShopCommandsTest() {
        Player(
            R"({"items": {"itemList": [{"uid": "103", "itemId": 103, "amount": 3}, {"uid": "w1", "itemId": 22001, "amount": 1}]},
            "record": {"eventPassMap": {"5": {"groupId": 5}}}, "cards": {}, "mailbox": {},
            "purchase": {"contractMap": {"7": [{"day": 1}], "9": [{"day": 2}]}, "gachaFreeMap": {"1": 1}, "gachaBonusMap": {"1": 1}}})");
    }
    static PlayerPurchaseData& Purchases() { return *Game::PlayerData()->purchase; }
};

TEST_F(ShopCommandsTest, SupplyReportsGainedAmounts) {
    auto response = Ask(ServerAPI::RequestIapProductSupply, {}, {R"({"items": [
            {"uid": "103", "itemId": 103, "amount": 5}, {"uid": "102", "itemId": 102, "amount": 4}, null,
            {"uid": "101", "itemId": 101, "amount": 0}, {"uid": "w1", "itemId": 22001, "amount": 1},
            {"uid": "w2", "itemId": 22001, "amount": 1}],
        "contractMap": {"7": [{"day": 30}]}, "unlockMap": {"groupId": 5, "buyPass": true}, "cashSum": 90})"});
    std::string received;
    for (auto& item : response->DiffItems) received += Format("{0}:{1} ", item->uid, item->amount);
    EXPECT_EQ(received, "103:2 102:4 w2:1 ");
    EXPECT_EQ(Purchases().contractMap.At(7).at(0).day, 30);
    EXPECT_EQ(Purchases().contractMap.At(9).at(0).day, 2);
    EXPECT_EQ(Purchases().cashSum, 90);
    EXPECT_TRUE(Game::PlayerData()->records->eventPassMap.At(5).buyPass);
}

TEST_F(ShopCommandsTest, PurchaseCheckReplacesContracts) {
    Ask(ServerAPI::RequestCheckIAP, {}, {R"({"contractMap": {"7": []}, "unlockList": [{"groupId": 6, "buyPass": true}]})"});
    EXPECT_EQ(Purchases().contractMap.size(), 1);
    EXPECT_EQ(Game::PlayerData()->records->eventPassMap.size(), 1);
}

TEST_F(ShopCommandsTest, SummonsAreCounted) {
    Ask(ServerAPI::RequestBuyGacha, {}, {R"({"gachaFreeMap": {"2": 1}, "gachaBonusMap": {"2": 4}})"});
    EXPECT_FALSE(Purchases().gachaFreeMap.Contains(1));
    EXPECT_EQ(Purchases().gachaBonusMap, (OrderedMap<int, int>{{1, 1}, {2, 4}}));
}

TEST_F(ShopCommandsTest, HandlesRefusalCodes) {
    ExpectRefusal(ServerAPI::RequestBuyProductWithCoins, 1401, "1517", true);
    ExpectRefusal(ServerAPI::RequestBuyProductWithCoins, 1604, "3671", true);
    ExpectRefusal(ServerAPI::RequestGetContractGift, 1605, "2049", false);
    ExpectRefusal(ServerAPI::RequestGetPackageReward, 1007, "1836", true);
    ExpectRefusal(ServerAPI::RequestOneStoreIAPBuy, 1624, "504", true);
}

}  // namespace
}  // namespace game
