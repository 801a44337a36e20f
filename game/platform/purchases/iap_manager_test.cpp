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
        Serve(910703, R"({"ticket": "t1"})");
        Serve(910704, R"({"verify": true})");
        Serve(910708, R"({})");
        bool ready = false;
        Game::IAPManager().Initialize({"gold"}, {this, [&] { ready = true; }});
        Until([&] { return ready; });
    }
    static void Enter(const std::string& user = "u1") {
        Game::UpdateAuthData({});
        Player(R"({"userId": ")" + user + R"(", "purchase": {}, "items": {}, "cards": {}, "record": {}, "mailbox": {}})");
    }
    void Serve(int command, std::string params, int code = 200) {
        server.OnCommand(command, [=, this](const std::string&) {
            commands += std::to_string(command) + " ";
            return CommandResponse{.params = params, .returnCode = code};
        });
    }
    // Runs a purchase, confirming all boxes; returns the callback's result.
    std::string Buy(std::string product = "gold") {
        std::string received;
        VaskIAPManager::Callback tell(this, [&](PurchaseResult result, const IProduct* bought, const IResponse*) {
            received = std::string(NameOf(result)) + (bought ? " " + bought->ProductId() : "");
        });
        auto run = StartRoutine(this, "buy", Again::SideBySide, Tie::Life, Game::IAPManager().Purchase(1, 100, product, tell));
        Until([&] {
            if (!TopBox().empty()) Confirm();
            return !received.empty();
        });
        return received;
    }
    std::string Commands() { return std::exchange(commands, {}); }
    ScriptedStore& TheStore() { return static_cast<ScriptedStore&>(*OutsideServices().store); }
    std::string commands;
};

TEST_F(PurchaseTest, IsOrderedPaidCheckedAndDelivered) {
    Milestones milestones;
    EXPECT_EQ(Buy(), "Success gold");
    EXPECT_EQ(Commands(), "910703 910704 910708 ");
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
    Serve(910703, "{}", 1602);
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    Serve(910703, R"({"ticket": "t2"})");
    Serve(910708, "{}", 1003);
    EXPECT_EQ(Buy(), "RequestProductSupplyError");
    Serve(910704, "{}", 1615);
    Milestones milestones;
    EXPECT_EQ(Buy(), "RequestBuyProductCheckTicketError");
    EXPECT_NE(milestones.events.find(" KRW failed "), std::string::npos);
    EXPECT_EQ(TheStore().unconfirmed.size(), 1u);
    Commands();
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError") << "the earlier purchase must be confirmed first";
    EXPECT_EQ(Commands(), "910703 ") << "a refused receipt is not delivered";
    EXPECT_TRUE(TheStore().unconfirmed.empty());
}

TEST_F(PurchaseTest, APaymentWithALostCheckIsDeliveredLater) {
    log.ExpectError("Server Response Null");
    server.OnCommand(910703, [this](const std::string&) {
        server.web.Next("/game/", {.fault = localserver::Reply::HangUp});
        return CommandResponse{.params = R"({"ticket": "t1"})"};
    });
    StartRoutine(this, "buy", Again::SideBySide, Tie::Life, Game::IAPManager().Purchase(1, 100, "gold", {}));
    Until([&] { return !FindRoutine(this, "buy").Alive(); });
    EXPECT_EQ(TheStore().unconfirmed.size(), 1u);
    Serve(910703, R"({"ticket": "t2"})");
    Enter("u2");
    EXPECT_EQ(Buy(), "ExistingPurchasePending") << "it belongs to the previous player";
    Enter();
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    EXPECT_EQ(Commands(), "910703 910704 910708 ");
}

// The payment completes after the selling screen has closed or the game has restarted.
TEST_F(PurchaseTest, AnAbandonedPaymentIsDeliveredLater) {
    for (auto leave : {+[](Entity* screen) { StopRoutines(screen); }, +[](Entity*) { Game::ClearData(); }}) {
        TheStore().answers = {{ScriptedStore::Answer::Deferred}};
        StartRoutine(this, "buy", Again::SideBySide, Tie::Life, Game::IAPManager().Purchase(1, 100, "gold", {}));
        StepFrames(0.5);
        leave(this);
        TheStore().onBought({.id = "gold", .receipt = R"({"Payload": "{}"})"});
        StepFrames(0.5);
        EXPECT_EQ(Commands(), "910703 ");
        Enter();
        EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
        EXPECT_EQ(Commands(), "910703 910704 910708 ");
        EXPECT_EQ(Buy(), "Success gold");
        Commands();
    }
}

TEST_F(PurchaseTest, ClosingTheScreenAllowsTheNextPurchase) {
    TheStore().answers = {{ScriptedStore::Answer::Deferred}};
    StartRoutine(this, "buy", Again::SideBySide, Tie::Life, Game::IAPManager().Purchase(1, 100, "gold", {}));
    StepFrames(0.5);
    EXPECT_EQ(Buy(), "PurchaseInProgress");
    StopRoutines(this);
    StepFrame();
    EXPECT_EQ(Buy(), "Success gold");
    TheStore().answers = {{ScriptedStore::Answer::Deferred}};
    StartRoutine(this, "buy", Again::SideBySide, Tie::Life, Game::IAPManager().Purchase(1, 100, "gold", {}));
    StepFrames(0.5);  // shutdown during a purchase must be safe too
}

TEST_F(PurchaseTest, PartnerGoldPaysThroughOneCommand) {
    auto gold = PlatformSettings{.purchases = PlatformSettings::Purchases::SelvarGold}.CreateIAPManager();
    log.AllowError("9999");
    for (auto [code, expected] : {std::pair{200, PurchaseResult::Success}, {9999, PurchaseResult::ThirdPartyPurchaseFailed}}) {
        Serve(919202, "{}", code);
        std::optional<PurchaseResult> result;
        auto onPurchased = [&](PurchaseResult outcome, const IProduct*, const IResponse*) { result = outcome; };
        StartRoutine(this, "buy", Again::Replace, Tie::Life, gold->Purchase(1, 100, "gold", {this, onPurchased}));
        Until([&] {
            if (!TopBox().empty()) Confirm();
            return result.has_value();
        });
        EXPECT_EQ(result, expected);
        EXPECT_EQ(Commands(), "919202 ");
    }
}

}  // namespace
}  // namespace game
