/*
 * Tests when shop products, collaborations and banners are available or new. Each test sets up the
 * player or the shared server data first, then asks the records themselves. Periods are built
 * around a single reading of the clock, so that the cases sit just inside or outside a bound.
 */
#include "framework/core/time/date_time_utils.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/banner_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "game/test_game.h"

namespace game {
namespace {

class OffersTest : public GameTest {
protected:
    // Read once per test, so every bound in it is relative to the same second.
    const std::int64_t now = DateTimeUtils::UtcNowTimestampSync();
};

TEST_F(OffersTest, ProductAvailability) {
    // This player owns hero 1103, has cleared quest 10111 and has bought product 1 three times.
    Player(R"({"cards": {"cardList": [{"uid": "h", "cardId": 1103}]}, "record": {"questMap": {"10111": [true, false, false]}},
               "purchase": {"mallLimitMap": {"1": 3}}})");
    // The default condition is Quest, whose value is 0, so cases without a condition must say None
    // or they would ask for quest 0.
    constexpr auto Hero = ESaleConditionType::HeroId, Quest = ESaleConditionType::Quest, None = ESaleConditionType::None;
    struct {
        const char* what;
        MallData product;
        bool enabled;
    } cases[] = {{"no limits", {.onSale = true, .saleConditionType = None}, true},
                 {"off sale", {.onSale = false, .saleConditionType = None}, false},
                 {"before its period", {.onSale = true, .onTime = now + 60, .saleConditionType = None}, false},
                 {"after its period", {.onSale = true, .offTime = now, .saleConditionType = None}, false},
                 {"one is left", {.id = 1, .productLimit = 4, .onSale = true, .saleConditionType = None}, true},
                 {"sold out", {.id = 1, .productLimit = 3, .onSale = true, .saleConditionType = None}, false},
                 {"a cleared quest", {.onSale = true, .saleConditionType = Quest, .saleCondition = 10111}, true},
                 {"another quest", {.onSale = true, .saleConditionType = Quest, .saleCondition = 10112}, false},
                 {"a hero at its current quality", {.onSale = true, .saleConditionType = Hero, .saleCondition = 1103}, true},
                 {"a hero at a higher quality", {.onSale = true, .saleConditionType = Hero, .saleCondition = 1104}, false},
                 {"a hero that the player lacks", {.onSale = true, .saleConditionType = Hero, .saleCondition = 1201}, false},
                 {"an unknown hero", {.onSale = true, .saleConditionType = Hero, .saleCondition = 99}, false}};
    // An offTime equal to now is already over, since the end is exclusive. With three bought, a
    // limit of 4 leaves one and a limit of 3 leaves none.
    for (auto& c : cases) EXPECT_EQ(c.product.Enable(), c.enabled) << c.what;
    // Replaces the player by one without purchase records, so the count falls back to 0, which is
    // below the limit of 1.
    Player("{}");
    EXPECT_TRUE((MallData{.id = 1, .productLimit = 1}.InStock())) << "without any purchase";
}

TEST_F(OffersTest, CollabShopAndPoolHaveTheirOwnPeriods) {
    // The pool has no startTime, which leaves its start open.
    Game::ServerGeneralData()->gachaData = {MakeShared<GachaData>(GachaData{.id = 5, .endTime = now + 60})};
    // The event ends exactly now, while its shop and pool run for another minute.
    CollabInfoData event{.startTime = now - 60, .endTime = now, .gachaId = 5, .shopId = 1, .shopEndTime = now + 60};
    EXPECT_FALSE(event.isCollabOpened());
    EXPECT_TRUE(event.IsShopOpened());
    EXPECT_TRUE(event.IsGachaOpened());
    // Without an id there is no shop, even though the shop's period is still running.
    event.shopId = 0;
    // No pool in the list has id 6.
    event.gachaId = 6;
    EXPECT_FALSE(event.IsShopOpened());
    EXPECT_FALSE(event.IsGachaOpened());
}

TEST_F(OffersTest, BannersAreNewUntilThisVersionWasRead) {
    auto& general = *Game::ServerGeneralData();
    BannerData banner{.id = 3, .modifyTime = 100};
    EXPECT_TRUE(banner.CheckIsNew());
    banner.SetRead();
    EXPECT_FALSE(banner.CheckIsNew());
    // The marks are saved before the update, and they must outlast it although it is given no
    // banners.
    general.announcement.SaveBannerReadTimeCache();
    general.UpdateBannerData({});
    EXPECT_FALSE(banner.CheckIsNew()) << "new banners keep the read marks";
    // The mark still says 100, so a later change makes the same banner new again.
    banner.modifyTime = 101;
    EXPECT_TRUE(banner.CheckIsNew());
}

}  // namespace
}  // namespace game
