#include "game/shell/facade/game_mall.h"

#include "game/player/records/server_general_data.h"
#include "game/server/records/mall_data.h"
#include "game/test_game.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/shop/offers/ui_mart_package.h"

namespace game {
namespace {

using enum EMallPosition;

struct Offer {
    int id;
    EMallPosition position;
    int order = 0, after = 0, limit = 1;
};

class MallTest : public GameTest {
protected:
    static MallData& Add(const Offer& offer) {
        auto product = MakeShared<MallData>();
        product->id = offer.id;
        product->position = offer.position;
        product->order = offer.order;
        product->afterProduct = offer.after;
        product->productLimit = offer.limit;
        product->priceType = 102;
        product->onSale = product->recommend = true;
        product->saleConditionType = ESaleConditionType::None;
        Game::ServerGeneralData()->mallData.push_back(product);
        return *product;
    }
};

TEST_F(MallTest, OnePackageIsPromoted) {
    struct {
        const char* what;
        std::vector<Offer> offers;
        int first, recommended;
    } cases[] = {{"none", {}, 0, 0},
                 {"a follow-up waits, whatever its order", {{1, First, 5, 2}, {2, First, 9}}, 1, 0},
                 {"9 is bought, so its follow-up is next", {{9, First, 0, 2}, {2, First, 0, 3}, {3, First}}, 2, 0},
                 {"unlimited products are not promoted first", {{1, First, 0, 0, 0}, {2, First}, {3, Cash, 0, 0, 0}}, 2, 0},
                 {"positions, then orders, then ids",
                  {{1, Topaz, 9}, {2, EMallPosition::Diamond, 9}, {4, Cash, 5}, {3, Cash, 5}, {5, Cash, 1}},
                  0,
                  3},
                 {"a position that is not named comes first", {{1, Cash, 9}, {2, Deposit}, {3, Subscription, 9}}, 0, 2}};
    Player(R"({"purchase": {"mallLimitMap": {"9": 1}}})");
    for (auto& c : cases) {
        Game::ServerGeneralData()->mallData.clear();
        for (auto& offer : c.offers) Add(offer);
        auto first = Game::TryGetFirstMallData(), recommended = Game::TryGetRecommendMallData();
        EXPECT_EQ(first ? first->id : 0, c.first) << c.what;
        EXPECT_EQ(recommended ? recommended->id : 0, c.recommended) << c.what;
    }
}

TEST_F(MallTest, APackageOpensOnceTheStoreIsReady) {
    Player(R"({"items": {}, "purchase": {}})");
    auto open = [&](int priceType, const char* picture) {
        auto product = MakeShared<MallData>();
        product->priceType = priceType;
        product->imgUrl = picture;
        std::string said;
        Game::OpenMartPackageUI(product, {this, [&] { said += "opened "; }}, {this, [&] { said += "closed"; }});
        Until([] { return Top<UICanvasBase>(); });
        if (Top<UIMartPackage>()) said += "small ";
        if (Top<UIMartPackageBig>()) said += "big ";
        auto box = TopBox();
        Engine::UIManager()->GetLastUICanvas()->CloseAtOnce();
        return said + box;
    };
    EXPECT_EQ(open(1, ""), Game::GetMessage("397"));
    EXPECT_EQ(open(102, ""), "opened small closed");
    log.AllowError("sale_1");  // the banner is no URL
    EXPECT_EQ(open(102, "sale_1"), "opened big closed");
}

TEST_F(MallTest, ShowsThePurchaseResult) {
    struct {
        EMallType type;
        OrderedMap<int, int> received;
        std::string box;
    } cases[] = {{EMallType::Pass, {{102, 5}}, Game::GetMessage("396", "Spring pass", 0)},
                 {EMallType::Subscription, {}, Game::GetMessage("2032", "Spring pass", 0)},
                 {EMallType::Package, {}, Game::GetMessage("2029", "Spring pass")},
                 {EMallType::Package, {{102, 5}}, ""}};
    auto& product = Add({7, Cash});
    product.name = "Spring ";
    product.name2 = "pass";
    int seen = 0;
    Action<> count(this, [&] { ++seen; });
    for (auto& c : cases) {
        product.type = c.type;
        Game::ShowPurchaseResultMessageBox(7, c.received, count);
        EXPECT_EQ(TopBox(), c.box);
        if (auto* popup = Top<UIItemCheckBox>()) {
            UIItemCheckBox::Items shown;
            for (auto& slot : popup->AllRewards()) shown[slot->ItemId()] = slot->ItemAmount();
            EXPECT_EQ(shown, c.received);
            popup->Close();
        } else Confirm();
        EXPECT_EQ(std::exchange(seen, 0), 1);
        StepFrames(0.5);
    }
    EXPECT_TRUE(Game::GetMartSubsNode(7));
    Game::ShowPurchaseResultMessageBox(8, {}, count);
    EXPECT_EQ(seen, 1) << "without a message box the callback still runs";
}

}  // namespace
}  // namespace game
