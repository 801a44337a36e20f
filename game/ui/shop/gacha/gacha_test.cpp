#include "game/ui/shop/gacha/ui_first_gacha.h"
#include "game/ui/shop/gacha/ui_gacha.h"
#include "game/ui/test_screens.h"

namespace game {

namespace {

class GachaTest : public GameTest {
protected:
    static void Holding(int letters, int free, int paid) {
        Player(Format(R"({{"purchase":{{}},"items":{{"itemList":[{{"uid":"s1","itemId":10006,"amount":{0}}},
            {{"uid":"102","itemId":102,"amount":{1}}},{{"uid":"103","itemId":103,"amount":{2}}}]}}}})",
                      letters, free, paid));
    }
};

TEST_F(GachaTest, ChoosesHowASummonIsPaid) {
    using enum SummonPayment::Kind;
    struct Case {
        const char* what;
        int primary, tenPrice, secondary, freeCount, count, letters, free, paid;
        SummonPayment expected;
    };
    const Case cases[] = {
        {"at most ten free summons at once", 102, 3000, 10006, 12, 1, 0, 0, 0, {Send, 10}},
        {"a ten summon is never free", 102, 3000, 10006, 12, 10, 0, 0, 0, {LacksFreeDiamonds, 10}},
        {"enough letters", 103, 3000, 10006, 0, 10, 10, 0, 0, {Send, 10}},
        {"some letters", 103, 3000, 10006, 0, 10, 4, 0, 0, {MakeUpWithPaidDiamonds, 10, 1800}},
        {"halves round down to even", 102, 25, 10006, 0, 10, 5, 0, 0, {MakeUpWithFreeDiamonds, 10, 12}},
        {"halves round up to even", 102, 27, 10006, 0, 10, 5, 0, 0, {MakeUpWithFreeDiamonds, 10, 14}},
        {"no letters", 103, 3000, 10006, 0, 10, 0, 0, 3000, {ConfirmPaidDiamonds, 10}},
        {"a secondary diamond is final", 10006, 10, 102, 0, 10, 50, 9, 0, {LacksFreeDiamonds, 10}},
        {"no make-up for an ordinary item", 10018, 10, 10006, 0, 10, 4, 9999, 9999, {LacksItems, 10}},
    };
    for (auto& c : cases) {
        Holding(c.letters, c.free, c.paid);
        GachaData pool{.itemId = c.primary,
                       .amount = 300,
                       .tenAmount = c.tenPrice,
                       .itemIdSec = c.secondary,
                       .amountSec = 1,
                       .tenAmountSec = 10,
                       .freeCount = c.freeCount};
        EXPECT_EQ(ChooseSummonPayment(pool, c.count), c.expected) << c.what;
    }
}

TEST_F(GachaTest, TheBonusCounterRepeatsAfterItsLastTier) {
    std::vector<BonusData> tiers = {{10}, {30}, {50}};
    EXPECT_EQ(BonusProgressOf(tiers, 57)->current, 7);
    EXPECT_FLOAT_EQ(BonusProgressOf(tiers, 57)->fill, 0.7f);
    EXPECT_EQ(BonusProgressOf(tiers, 35)->next, 50);
    EXPECT_FLOAT_EQ(BonusProgressOf(tiers, 35)->fill, 0.25f);
    EXPECT_FALSE(BonusProgressOf({}, 5));
    EXPECT_FALSE(BonusProgressOf({{0}}, 5));
}

TEST_F(GachaTest, ViewedPoolsAreComparedByWholeId) {
    MarkPoolViewed(12);
    EXPECT_FALSE(WasPoolViewedToday(2));
    MarkPoolViewed(2);
    EXPECT_TRUE(WasPoolViewedToday(2) && WasPoolViewedToday(12));
}

TEST_F(GachaTest, APoolThatIsNotOnSaleHasNoRedDot) {
    Holding(0, 0, 0);
    auto now = DateTimeUtils::UtcNowTimestampSync();
    auto& pools = Game::ServerGeneralData()->gachaData = {MakeShared<GachaData>(GachaData{.id = 7, .freeCount = 1})};
    auto isLit = [] { return UIGacha::CheckGachaPrompt(*PromptNode::Create("freeGacha&7")); };
    EXPECT_TRUE(isLit());
    pools[0]->offTime = now - 1;
    EXPECT_FALSE(isLit());
}

using GachaScreenTest = ScreensTest;

TEST_F(GachaScreenTest, PoolsThatArriveWhileItIsOpenAreShown) {
    log.ExpectError("Game.ServerGeneralData.gachaData");
    auto& screen = Fetch<UIGacha>();
    screen.Setup({}, 0);
    log.ExpectError("沒有英雄機率資訊");
    Game::ServerGeneralData()->gachaData = {MakeShared<GachaData>(GachaData{.id = 7, .name = "Late"})};
    Game::UpdatePlayerData(Game::PlayerData());
    EXPECT_EQ(TextIn(screen, "textContentName"), "Late");
}

TEST_F(GachaTest, TheFirstSummonNeverRepeatsTheSpecialPick) {
    const std::vector<ShowData> special = {{.rewardId = 1201, .prob = -5}, {.rewardId = 1101, .prob = 1}};
    const std::vector<ShowData> heroes = {
        {.rewardId = 1101, .order = 1}, {.rewardId = 1301, .order = 1}, {.rewardId = 1401, .order = 3}};
    Random random(1);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(UIFirstGacha::Draw(special, heroes, random), (std::vector{1101, 1301, 1401}));
}

}  // namespace

}  // namespace game
