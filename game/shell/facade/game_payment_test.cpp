#include "game/shell/facade/game_mall.h"
#include "game/tables/growth/item_table.h"
#include "game/test_game.h"
#include "game/ui/common/popups/ui_item_replace.h"
#include "game/ui/common/tips/tip_item.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/shop/mall/ui_mart.h"

namespace game {
namespace {

// 500 coins, 30 free diamonds and 20 paid ones, 5 shards that diamonds can replace, and a key that they cannot.
class PaymentTest : public GameTest {
protected:
    PaymentTest() {
        Player(
            R"({"items": {"itemList": [{"uid": "101", "itemId": 101, "amount": 500}, {"uid": "102", "itemId": 102, "amount": 30},
            {"uid": "103", "itemId": 103, "amount": 20}, {"uid": "a", "itemId": 1001, "amount": 5},
            {"uid": "b", "itemId": 1003, "amount": 1}]}})");
    }
    Action<> Say(std::string word) {
        return {this, [=, this] { callbacks += word; }};
    }
    // Confirms all boxes; returns the callbacks that ran and the screen that opened.
    std::string Outcome() {
        std::string all;
        for (auto box = TopBox(); !box.empty(); box = TopBox()) {
            if (box != Game::GetMessage("397")) all += box + "|";  // the mall reports that this fixture has no store
            Confirm();
        }
        all += std::exchange(callbacks, "");
        if (auto* tip = Top<UITip>()) all += "tip " + std::to_string(tip->item->Data()->Index);
        if (auto* mart = Top<UIMart>()) all += "mart " + std::string(NameOf(mart->ShownMallType()));
        if (auto* replace = Top<UIItemReplace>())
            for (auto* slot : replace->GetObject().GetAllInChildren<ItemReward>(false))
                all += Format("{0} of {1}, ", slot->ItemAmount(), slot->ItemId());
        if (auto* top = Engine::UIManager()->GetLastUICanvas()) top->CloseAtOnce();
        return all;
    }
    std::string callbacks;
};

TEST_F(PaymentTest, InsufficientCurrencyRedirects) {
    struct {
        int currency, cost;
        std::string outcome;
    } cases[] = {{0, 1000000, "paid"},
                 {101, 500, "paid"},
                 {101, 501, "tip 101"},
                 {102, 31, Game::GetMessage("1511") + "|on the way, mart PremiumDiamond"},
                 {103, 21, Game::GetMessage("1254") + "|on the way, mart Deposit"}};
    for (auto& c : cases) {
        Game::CheckCurrency(c.currency, c.cost, Say("paid"), Say("on the way, "));
        EXPECT_EQ(Outcome(), c.outcome) << c.currency << ": " << c.cost;
    }
}

TEST_F(PaymentTest, TheBoxShowsPriceAndBalance) {
    Game::ShowMessageBoxCurrency(102, 10, "wings", Say("paid"));
    EXPECT_EQ(Outcome(), Game::GetMessage("234", 10, GameTable::ItemData(102)->NameMsg(), "wings", 20, 30) + "|paid");
    Game::ShowMessageBoxCurrency(101, 10, "wings", Say("paid"), Say("kept"));
    EXPECT_EQ(TopBox(), Game::GetMessage("235", 10, GameTable::ItemData(101)->NameMsg(), "wings", 500));
    Cancel();
    EXPECT_EQ(Outcome(), "kept");
    Game::ShowMessageBoxCurrencyCustom(101, 501, "all of it", Say("paid"));
    EXPECT_EQ(Outcome(), "all of it|tip 101");
}

TEST_F(PaymentTest, DiamondsReplaceSomeItems) {
    struct {
        OrderedMap<int, int> costs;
        const char* outcome;
    } cases[] = {{{}, "paid"},
                 {{{0, 9}, {1001, 5}, {1003, 1}}, "paid"},
                 {{{1001, 6}, {1003, 1}, {1002, 2}}, "1 of 1001, 2 of 1002, "},
                 {{{1001, 6}, {1003, 2}}, "tip 1001"}};
    for (auto& c : cases) {
        Game::CheckItemReplace(c.costs, Say("paid"));
        auto outcome = Outcome();
        EXPECT_EQ(outcome, c.outcome);
        EXPECT_EQ(Game::isAllItemEnoughOrCanExchange(c.costs), !outcome.starts_with("tip"));
    }
}

}  // namespace
}  // namespace game
