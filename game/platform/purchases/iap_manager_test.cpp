#include "game/platform/purchases/iap_manager.h"

#include "framework/net/auth_user.h"
#include "game/platform/analytics/test_milestones.h"
#include "game/platform/platform_settings.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/test_game.h"
#include "runtime/device/scripted_services.h"

namespace game {
namespace {

using localserver::CommandResponse;

class PurchaseTest : public GameTest {
protected:
    PurchaseTest() {
        Login();
        Enter();
        Serve("order", R"({"ticket": "t1"})");
        Serve("check", R"({"verify": true})");
        Serve("deliver", R"({})");
        bool ready = false;
        Game::IAPManager().Initialize({"gold"}, {this, [&] { ready = true; }});
        Until([&] { return ready; });
    }
    static void Enter(const std::string& user = "u1") {
        Game::UpdateAuthData({});
        Player(R"({"userId": ")" + user + R"(", "purchase": {}, "items": {}, "cards": {}, "record": {}, "mailbox": {}})");
    }
    // Scripts the response to a step of the purchase.
    void Serve(const std::string& step, std::string params, int code = 200) {
        static const std::map<std::string, MessageMode> commandOf{{"order", MessageMode::U_BUY_PRODUCT_WITH_IAP},
                                                                  {"check", MessageMode::U_BUY_PRODUCT_CHECK_TICKET},
                                                                  {"deliver", MessageMode::U_IAP_PRODUCT_SUPPLY},
                                                                  {"gold", MessageMode::U_BUY_PRODUCT_WITH_GOLD}};
        server.OnCommand(int(commandOf.at(step)), [=, this](const std::string&) {
            steps += step + " ";
            return CommandResponse{.params = params, .returnCode = code};
        });
    }
    // Runs a purchase, confirming all boxes; returns the callback's result.
    std::string Buy(std::string product = "gold") {
        std::string received;
        VaskIAPManager::Callback onPurchased(this, [&](PurchaseResult result, const IProduct* bought, const IResponse*) {
            received = std::string(NameOf(result)) + (bought ? " " + bought->ProductId() : "");
        });
        auto run = StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed,
                                Game::IAPManager().Purchase(1, 100, product, onPurchased));
        Until([&] {
            if (!TopBox().empty()) Confirm();
            return !received.empty();
        });
        return received;
    }
    std::string Steps() { return std::exchange(steps, {}); }
    ScriptedStore& TheStore() { return static_cast<ScriptedStore&>(*PlatformServices().store); }
    std::string steps;  // that the server has received
};

TEST_F(PurchaseTest, IsOrderedPaidCheckedAndDelivered) {
    Milestones milestones;
    EXPECT_EQ(Buy(), "Success gold");
    EXPECT_EQ(Steps(), "order check deliver ");
    EXPECT_TRUE(TheStore().unconfirmed.empty());
    auto& gold = *Game::IAPManager().GetProduct("gold");
    auto common = Format("{0} gold {1} order.1 googleplay; ", gold.LocalizedPrice(), ServerAPI::server_id);
    EXPECT_EQ(milestones.events, "IAPOrder 1; IAPStartCheckTicket order.1 1 100 KRW u1 " + common +
                                     "IAPPaid order.1 1 100 KRW success True u1 " + common);
    EXPECT_TRUE(log.Has("Receipt: order.1"));
    EXPECT_FALSE(log.Has("signature")) << "a receipt is as good as money";
}

TEST_F(PurchaseTest, ReportsStoreAndServerErrors) {
    log.ExpectError("No product has id unknown");
    log.ExpectError("UserCancelled");
    log.ExpectError("PRODUCT_NOT_SALE");
    log.ExpectError("DATA_NOT_FOUND");
    log.ExpectError("IAP_STATUS_FAIL");
    EXPECT_EQ(Buy("unknown"), "ProductUnavailable");
    TheStore().answers = {{ScriptedStore::Answer::Failed, StoreError::Cancelled}};
    EXPECT_EQ(Buy(), "UserCancelled");
    Serve("order", "{}", 1602);
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    Serve("order", R"({"ticket": "t2"})");
    Serve("deliver", "{}", 1003);
    EXPECT_EQ(Buy(), "RequestProductSupplyError");
    Serve("check", "{}", 1615);
    Milestones milestones;
    EXPECT_EQ(Buy(), "RequestBuyProductCheckTicketError");
    EXPECT_NE(milestones.events.find(" KRW failed "), std::string::npos);
    EXPECT_EQ(TheStore().unconfirmed.size(), 1u);
    Steps();
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError") << "the earlier purchase must be confirmed first";
    EXPECT_EQ(Steps(), "order ") << "a refused receipt is not delivered";
    EXPECT_TRUE(TheStore().unconfirmed.empty());
}

TEST_F(PurchaseTest, APaymentWithALostCheckIsDeliveredLater) {
    log.ExpectError("Server Response Null");
    server.OnCommand(int(MessageMode::U_BUY_PRODUCT_WITH_IAP), [this](const std::string&) {
        server.web.Next("/game/", {.fault = localserver::Reply::HangUp});
        return CommandResponse{.params = R"({"ticket": "t1"})"};
    });
    StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, Game::IAPManager().Purchase(1, 100, "gold", {}));
    Until([&] { return !FindRoutine(this, "buy").Alive(); });
    EXPECT_EQ(TheStore().unconfirmed.size(), 1u);
    Serve("order", R"({"ticket": "t2"})");
    Enter("u2");
    EXPECT_EQ(Buy(), "ExistingPurchasePending") << "it belongs to the previous player";
    Enter();
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    EXPECT_EQ(Steps(), "order check deliver ");
}

// The payment completes after the selling screen has closed or the game has restarted.
TEST_F(PurchaseTest, AnAbandonedPaymentIsDeliveredLater) {
    for (auto leave : {+[](Entity* screen) { StopRoutines(screen); }, +[](Entity*) { Game::ClearData(); }}) {
        TheStore().answers = {{ScriptedStore::Answer::Deferred}};
        StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, Game::IAPManager().Purchase(1, 100, "gold", {}));
        StepFrames(0.5);
        leave(this);
        TheStore().onBought({.id = "gold", .receipt = R"({"Payload": "{}"})"});
        StepFrames(0.5);
        EXPECT_EQ(Steps(), "order ");
        Enter();
        EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
        EXPECT_EQ(Steps(), "order check deliver ");
        EXPECT_EQ(Buy(), "Success gold");
        Steps();
    }
}

TEST_F(PurchaseTest, ClosingTheScreenAllowsTheNextPurchase) {
    TheStore().answers = {{ScriptedStore::Answer::Deferred}};
    StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, Game::IAPManager().Purchase(1, 100, "gold", {}));
    StepFrames(0.5);
    EXPECT_EQ(Buy(), "PurchaseInProgress");
    StopRoutines(this);
    StepFrame();
    EXPECT_EQ(Buy(), "Success gold");
    TheStore().answers = {{ScriptedStore::Answer::Deferred}};
    StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, Game::IAPManager().Purchase(1, 100, "gold", {}));
    StepFrames(0.5);  // shutdown during a purchase must be safe too
}

TEST_F(PurchaseTest, PartnerGoldPaysThroughOneCommand) {
    auto gold = PlatformSettings{.purchases = PlatformSettings::Purchases::SelvarGold}.CreateIAPManager();
    log.AllowError("9999");
    for (auto [code, expected] : {std::pair{200, PurchaseResult::Success}, {9999, PurchaseResult::ThirdPartyPurchaseFailed}}) {
        Serve("gold", "{}", code);
        std::optional<PurchaseResult> result;
        auto onPurchased = [&](PurchaseResult outcome, const IProduct*, const IResponse*) { result = outcome; };
        StartRoutine(this, "buy", IfRunning::Replace, StopWhen::Destroyed, gold->Purchase(1, 100, "gold", {this, onPurchased}));
        Until([&] {
            if (!TopBox().empty()) Confirm();
            return result.has_value();
        });
        EXPECT_EQ(result, expected);
        EXPECT_EQ(Steps(), "gold ");
    }
}

}  // namespace
}  // namespace game
