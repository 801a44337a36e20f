#include "localserver/tables.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

using ShopRulesTest = RulesTest;

TEST_F(ShopRulesTest, AMoneyPurchaseIsDeliveredOnceAndOnlyAfterItsReceipt) {
    auto before = Amount(items::paidDiamond);
    auto order = "0, " + Send(Cmd::BuyProductWithIap, R"(0, 2, "sample.diamond.1_1200")")["ticket"].Text();
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, order), Code::IapTicketStatusError);
    Send(Cmd::BuyProductCheckTicket, order);
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, order), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, order), Code::IapNotfoundTicket);
    EXPECT_EQ(Amount(items::paidDiamond), before + 60);
}

TEST_F(ShopRulesTest, APaidOrderThatWasNotDeliveredIsMailedOnceAtLogin) {
    auto order = "0, " + Send(Cmd::BuyProductWithIap, R"(0, 2, "sample.diamond.1_1200")")["ticket"].Text();
    auto mailsAtLogin = [&] { return Send(Cmd::GetUserData)["mailbox"]["mailMap"].Entries().size(); };
    auto before = mailsAtLogin();
    Send(Cmd::BuyProductCheckTicket, order);
    EXPECT_EQ(mailsAtLogin(), before + 1);
    EXPECT_EQ(mailsAtLogin(), before + 1);
    EXPECT_EQ(CodeOf(Cmd::IapProductSupply, order), Code::IapNotfoundTicket);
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

TEST_F(ShopRulesTest, ASubscriptionGivesOneGiftEveryTwentyFourHours) {
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::ContractNotFound);
    Send(Cmd::BuyProductWithCoins, "3, 1");
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::Success);
    now += 23 * 3600;
    EXPECT_EQ(CodeOf(Cmd::GetContractGift, "3"), Code::RepeatOperation);
    now += 3600;
    EXPECT_EQ(Send(Cmd::GetContractGift, "3")["DiffItems"]["101"].Int(), 10000);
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

TEST_F(ShopRulesTest, BoughtPointsUnlockPassStepsThatAreClaimedOnce) {
    Send(Cmd::BuyPt, "5, 501, 20");
    EXPECT_EQ(Send(Cmd::FastReceiveLordReward, "5, 501")["rewardList"].Text(), "[5001,5002]");
    EXPECT_TRUE(Send(Cmd::FastReceiveLordReward, "5, 501")["items"].All().empty());
}

}  // namespace
}  // namespace localserver
