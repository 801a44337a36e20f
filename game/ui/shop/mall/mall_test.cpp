/*
 * Checks which products the mall lists, how chains of products advance, and when a pop-up or a
 * pass card stays away. Each test adds its products through Sell to the server data of a sample
 * player, then reads the resulting list or the state of the screen.
 */
#include "game/test_game.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"
#include "game/ui/shop/offers/ui_mart_package.h"
#include "game/ui/shop/subscriptions/subs_products.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

class MallProductsTest : public GameTest {
protected:
    MallProductsTest() { SamplePlayer(); }

    // Returns the product held by the list itself, so a test can change further fields afterwards,
    // as is done with cashSum.
    static MallData& Sell(int id, EMallPosition position, int priceType, int afterProduct = 0) {
        auto product = MakeShared<MallData>(MallData{.id = id,
                                                     .afterProduct = afterProduct,
                                                     .position = position,
                                                     .priceType = priceType,
                                                     .productLimit = 1,
                                                     .onSale = true,
                                                     .recommend = true,
                                                     .saleByDate = -1,
                                                     .saleConditionType = ESaleConditionType::None});
        return *Game::ServerGeneralData()->mallData.emplace_back(product);
    }
    static std::vector<int> Ids(const std::vector<MallProductPtr>& products) {
        std::vector<int> ids;
        for (auto& product : products) ids.push_back(product->id);
        return ids;
    }
};

TEST_F(MallProductsTest, ListsRecommendedProductsInOrderAndOneLinkOfAChain) {
    using enum EMallPosition;
    // The expected ids are exact, so no other products may remain in the list.
    Game::ServerGeneralData()->mallData.clear();
    Sell(1, Topaz, 104);
    Sell(2, Cash, 1, 3);
    Sell(3, Cash, 1, 4);
    Sell(4, Cash, 1);
    Sell(5, First, 1);
    Sell(6, Deposit, 1);
    Sell(7, Topaz, 0);
    Sell(8, Pass, 1);
    Sell(9, Cash, 1).cashSum = 1'000'000;
    // Products 3 and 4 are missing because they follow 2 in its chain, 8 because it is a pass, and
    // 9 has the huge cashSum.
    EXPECT_EQ(Ids(UIMart::ProductsOf(UIMart::MallType::Recommend)), (std::vector{7, 6, 5, 2, 1}));
    // One purchase reaches the productLimit of 1, so the chain moves on from 2 to 3.
    Game::PlayerData()->purchase->mallLimitMap["2"] = 1;
    EXPECT_EQ(Ids(UIMart::ProductsOf(UIMart::MallType::Cash)), std::vector{3});
}

TEST_F(MallProductsTest, ACycleOfPackagesEnds) {
    Sell(901, EMallPosition::Cash, 1, 902);
    Sell(902, EMallPosition::Cash, 1, 901);
    // The chain goes from 902 to 901, whose successor is 902 again; it has to stop there instead
    // of looping.
    EXPECT_EQ(Ids(UIMartPackageBig::ChainFrom(FindMallProduct(902))), (std::vector{902, 901}));
}

TEST_F(MallProductsTest, APopUpIsOfferedOnceADay) {
    Sell(3003, EMallPosition::Cash, 102);
    MallPopUpManager::instance().SendEvent(EmallEventType::Gacha, {10006});
    Until([] { return Top<UIMartPackage>(); });
    Top<UIMartPackage>()->CloseAtOnce();
    MallPopUpManager::instance().SendEvent(EmallEventType::Gacha, {10006});
    // Gives a second pop-up time to open; without these frames the next check could pass too
    // early.
    StepFrames(0.2);
    EXPECT_FALSE(Top<UIMartPackage>());
    EXPECT_TRUE(MallPopUpCache::Load().popUpRecordMap.Contains(3003));
}

TEST_F(MallProductsTest, APassCardHidesOnceThePassIsOwned) {
    // The id is read from the parameter table, so the test follows the game's data.
    int levelPass = ToInt(Game::GetParameterTableValue("LEVEL_QUEST_MALL"));
    Sell(levelPass, EMallPosition::Pass, 103);
    auto& card = *Instantiate(*ReadLayout("<subs_pass_product/>", "card")).Get<SubsPassProduct>();
    card.Set(FindMallProduct(levelPass));
    EXPECT_TRUE(card.GetObject().ActiveSelf());
    Game::PlayerData()->purchase->mallMap[levelPass] = 1;
    card.Set(FindMallProduct(levelPass));
    EXPECT_FALSE(card.GetObject().ActiveSelf());
}

}  // namespace

}  // namespace game
