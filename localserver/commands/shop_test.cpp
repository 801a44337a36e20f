#include <sstream>

#include "localserver/tables.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

using ShopRulesTest = RulesTest;

TEST_F(ShopRulesTest, APaymentIsDeliveredOnceAndOnlyAfterItsReceipt) {
    constexpr auto order = R"(0, 2, "sample.diamond.1_1200")";
    constexpr auto receipt = R"(, "{\"json\": \"{\\\"orderId\\\": \\\"order.1\\\"}\"}")";
    auto before = Amount(items::paidDiamond);
    auto first = "0, " + Send(Cmd::BuyProductWithIap, order)["ticket"].Text();
    auto second = "0, " + Send(Cmd::BuyProductWithIap, order)["ticket"].Text();
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, first), Code::IapTicketStatusError);
    for (auto& ticket : {first, first, second}) {
        Send(Cmd::BuyProductCheckTicket, ticket + receipt);
        EXPECT_EQ(Send(Cmd::IapProductSupply, ticket)["cashPurchase"].Int(), Player()["purchase"]["cashPurchase"].Int());
        EXPECT_EQ(code, Code::Success);
        EXPECT_EQ(Amount(items::paidDiamond), before + 60);
    }
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, R"(0, "unknown")"), Code::IapNotfoundTicket);
    EXPECT_EQ(CodeOf(Cmd::BuyProductCheckTicket, R"(0, "u1001.order1")"), Code::IapUseridError);
    EXPECT_EQ(CodeOf(Cmd::BuyProductCheckTicket, std::string(R"(0, "unknown")") + receipt), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, R"(0, "unknown")"), Code::Success) << "the payment was delivered";
    EXPECT_EQ(Amount(items::paidDiamond), before + 60);
    EXPECT_EQ(Player()["record"]["weeklyGiftMap"]["recordMap"]["4005"].Int(), 1) << "a purchase in a shop";
}

TEST_F(ShopRulesTest, AFirstPurchaseLeavesTimeForEveryGift) {
    for (auto age : {minute, 7 * day - 600}) {
        account = "newcomer" + std::to_string(age);
        Player();
        now += age;
        auto ticket = "0, " + Send(Cmd::BuyProductWithIap, R"(0, 2, "sample.diamond.1_1200")")["ticket"].Text();
        Send(Cmd::BuyProductCheckTicket, ticket);
        const Json package = Send(Cmd::IapProductSupply, ticket)["firstPackage"];
        EXPECT_LE(package["startTime"].Int(), now);
        EXPECT_GT(package["endTime"].Int(), now + 3 * day);
    }
}

TEST_F(ShopRulesTest, TheGiftsOfAFirstPurchaseWaitForABuyerWhoWasAway) {
    auto isOpen = [&] { return Send(Cmd::GetUserData)["purchase"]["firstPackage"]["endTime"].Int() > now; };
    for (auto* gift : {"100102", "100103"}) {
        now += 60 * day;
        EXPECT_TRUE(isOpen()) << gift;
        EXPECT_EQ(CodeOf(Cmd::GetPackageReward, gift), Code::Success) << gift;
    }
    now += 60 * day;
    EXPECT_FALSE(isOpen()) << "this offer is made once";
}

// "mart_0_POSITION" is a page of the mall, "mart_1_SHOP" and "mart_2_SHOP" are shops.
bool Sells(int kind, int number, const std::string& itemId) {
    if (kind == 0)
        return std::ranges::any_of(Lookup("mall")["mallList"].All(), [&](const Json& product) {
            bool contains = product["coinType"].String() == itemId || product["bagReward"].Has(itemId);
            return product["position"].Int() == number && contains;
        });
    return std::ranges::any_of(Row("Shop", number).Entries(), [&](auto& column) {
        return column.first.starts_with("item_id_") && column.second.String() == itemId;
    });
}

bool IsSummoned(const Json& itemId) {
    return std::ranges::any_of(Lookup("mall")["gachaList"].All(), [&](const Json& pool) {
        return pool["chooseItemId"] == itemId || pool["probTip"].Find("rewardId", itemId);
    });
}

TEST(ItemSources, ItemsAreFoundWhereTheirTipsLead) {
    for (auto& [id, item] : Rows("Item")) {
        std::istringstream sources(item["item_guide"].String());
        for (std::string source; std::getline(sources, source, ';');) {
            if (int kind, number; std::sscanf(source.c_str(), "mart_%d_%d", &kind, &number) == 2)
                EXPECT_TRUE(Sells(kind, number, id)) << source << " does not sell " << id;
            if (source == "gacha") EXPECT_TRUE(IsSummoned(item["id"])) << id;
        }
    }
}

TEST_F(ShopRulesTest, AMonthlyLimitOutlastsThePlayersFirstDay) {
    Player()["purchase"]["mallLimitMap"]["3002"] = 1;
    now += day;
    EXPECT_EQ(Send(Cmd::GetUserData)["purchase"]["mallLimitMap"]["3002"].Int(), 1);
}

TEST_F(ShopRulesTest, TheGuaranteeCarriesOverToTheNextPoolOfAGroup) {
    Player()["purchase"]["gachaGuarMap"] = {{"1", 19}};
    EXPECT_TRUE(Send(Cmd::BuyGacha, "1002, 1, 0")["rewardUi"].All().at(0).Has("card_id"));
}

TEST_F(ShopRulesTest, AnExchangeChargesForEachChosenReward) {
    EXPECT_EQ(CodeOf(Cmd::SummonHero, R"("s10020", 1003, [], [2901])"), Code::ProductNotSale);
    EXPECT_EQ(CodeOf(Cmd::SummonHero, R"("s10020", 1003, [2801, 2901], [22051])"), Code::NotEnoughItems);
    EXPECT_EQ(Send(Cmd::SummonHero, R"("s10020", 1003, [2901], [22051])")["RewardUi"].All().size(), 2u);
    EXPECT_EQ(Amount(10020), 5);
}

TEST_F(ShopRulesTest, ASubscriptionGivesOneGiftADayAtAnyHour) {
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::ContractNotFound);
    Send(Cmd::BuyProductWithCoins, "3, 1");
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success);
    now = NextDay(now) - 1;
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::RepeatOperation);
    now += 1;
    EXPECT_EQ(Send(Cmd::GetContractGift, "3")["DiffItems"]["101"].Int(), 10000);
}

TEST_F(ShopRulesTest, TheGiftsOfMissedDaysComeWithTheNextOne) {
    Edit().Grant(items::diamond, 5000);
    Send(Cmd::BuyProductWithCoins, "3, 1");
    now += 3 * day;
    EXPECT_EQ(Send(Cmd::GetContractGift, "3")["DiffItems"].Text(), R"({"108":240,"101":50000})");
    Send(Cmd::BuyProductWithCoins, "3, 1");
    now += 4 * day;
    EXPECT_EQ(Send(Cmd::GetContractGift, "3")["DiffItems"].Text(), R"({"108":240,"101":95000})") << "of the extension, too";
    now += week;
    const Json mails = Send(Cmd::GetUserData)["mailbox"]["mailMap"];
    auto isLast = [](auto& mail) { return mail.second["rewardData"].Text() == R"({"108":360,"101":135000})"; };
    EXPECT_EQ(std::ranges::count_if(mails.Entries(), isLast), 1) << "after the end by mail";
}

TEST_F(ShopRulesTest, ARenewedSubscriptionGivesEveryGiftAlthoughTheClockWasAhead) {
    Edit().Grant(items::diamond, 5000);
    for (auto error : {10 * day, -10 * day}) {
        now += error;
        Send(Cmd::GetUserData);
    }
    int gifts = 0;
    for (int today = 0; today < 40; ++today, now += day) {
        if (today == 0 || today == 5) EXPECT_EQ(CodeOf(Cmd::BuyProductWithCoins, "3, 1"), Code::Success);
        gifts += CodeOf(Cmd::GetContractGift, "3") == Code::Success;
    }
    EXPECT_EQ(gifts, 14);
}

TEST_F(ShopRulesTest, ASubscriptionDoesNotWaitForOneThatWasUsedUpInTheFuture) {
    Edit().Grant(items::diamond, 5000);
    now += 10 * day;
    Send(Cmd::BuyProductWithCoins, "3, 1");
    for (int gift = 0; gift < 7; ++gift, now += day) EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success);
    now -= 17 * day;
    Send(Cmd::BuyProductWithCoins, "3, 1");
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success);
}

TEST_F(ShopRulesTest, AnExtensionDoesNotPauseAlthoughTheClockWasAhead) {
    Edit().Grant(items::diamond, 5000);
    now += 10 * day;
    Send(Cmd::BuyProductWithCoins, "3, 1");
    now -= 10 * day;
    Send(Cmd::BuyProductWithCoins, "3, 1");
    for (int gift = 0; gift < 14; ++gift, now += day) EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success) << gift;
}

TEST_F(ShopRulesTest, AnEndedPassMailsWhatWasNotClaimed) {
    auto passMails = [&](std::string_view rewards) {
        const Json player = Send(Cmd::GetUserData);
        auto isPassMail = [=](auto& mail) { return mail.second["rewardData"].Text() == rewards; };
        return std::ranges::count_if(player["mailbox"]["mailMap"].Entries(), isPassMail);
    };
    auto& pass = Player()["record"]["eventPassMap"]["501"];
    pass["buyPass"] = true;
    pass["recordMap"]["5001"] = 5;  // finished, but its points were not collected
    now += 4 * week;
    EXPECT_EQ(passMails(R"({"10006":5,"102":190})"), 1);

    // The clock was ahead once, and the pass that began then takes the place of one that has ended.
    for (auto error : {5 * week, -5 * week}) {
        now += error;
        Send(Cmd::GetUserData);
    }
    Player()["record"]["eventPassMap"]["501"]["buyPt"] = 60;
    now += 5 * week;
    EXPECT_EQ(passMails(R"({"10006":6})"), 1);
}

TEST_F(ShopRulesTest, DiamondsMakeUpForMissingLetters) {
    Edit().Pay(10019, Amount(10019) - 4);
    auto before = Amount(items::diamond);
    EXPECT_EQ(Send(Cmd::BuyGacha, "1003, 10, 0")["rewardUi"].All().size(), 10u);
    EXPECT_EQ(Amount(10019), 0);
    EXPECT_EQ(Amount(items::diamond), before - 1620);
}

TEST_F(ShopRulesTest, ThePublishedOddsOfEveryPoolAddUpToOne) {
    for (auto& pool : Lookup("mall")["gachaList"].All()) {
        double total = 0;
        for (auto& entry : pool["probTip"].All()) total += entry["prob"].Number();
        EXPECT_NEAR(total, 1, 1e-6) << pool["id"].Int();
    }
}

TEST_F(ShopRulesTest, EveryShowcasedRewardCanBeWon) {
    for (auto& pool : Lookup("mall")["gachaList"].All())
        for (auto& shown : pool["showReward"].All())
            EXPECT_TRUE(pool["probTip"].Find("rewardId", shown["rewardId"]) ||
                        pool["chooseReward"].Find("rewardId", shown["rewardId"]))
                << shown["rewardId"].Int() << " in pool " << pool["id"].Int();
}

TEST_F(ShopRulesTest, BoughtPointsUnlockPassStepsThatAreClaimedOnce) {
    Send(Cmd::BuyPt, "5, 501, 20");
    EXPECT_EQ(Send(Cmd::FastReceiveLordReward, "5, 501")["rewardList"].Text(), "[5001,5002]");
    EXPECT_TRUE(Send(Cmd::FastReceiveLordReward, "5, 501")["items"].All().empty());
}

}  // namespace
}  // namespace localserver
