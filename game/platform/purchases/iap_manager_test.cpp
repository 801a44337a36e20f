#include "game/platform/purchases/iap_manager.h"

#include "framework/net/auth_user.h"
#include "game/platform/analytics/test_milestones.h"
#include "game/platform/platform_settings.h"
#include "game/player/records/server_general_data.h"
#include "game/server/records/mall_data.h"
#include "game/server/responses/purchase_responses.h"
#include "game/server/server_api.h"
#include "game/test_game.h"
#include "localserver/json.h"
#include "runtime/device/scripted_services.h"
#include "runtime/files/disk_sync.h"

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
        OpenStore();
    }
    void OpenStore() {
        bool ready = false;
        manager->Initialize({"gold"}, {this, [&] { ready = true; }});
        Until([&] { return ready; });
    }
    // Only files survive.
    void RestartProgram() {
        StopRoutines(this);
        ClearServices();
        restarted = std::make_unique<VaskIAPManager>();
        manager = restarted.get();
        OpenStore();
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
        server.OnCommand(int(commandOf.at(step)), [=, this](const std::string& sent) {
            steps += step + " ";
            if (step == "deliver") delivered += localserver::Json::Read(sent)["1"].String() + " ";
            return CommandResponse{.params = params, .returnCode = code};
        });
    }
    void Start() {
        StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, manager->Purchase(1, 100, "gold", {}));
        StepFrames(0.5);
    }
    // Runs a purchase, confirming all boxes; returns the callback's result.
    std::string Buy(std::string product = "gold") {
        std::string received;
        VaskIAPManager::Callback onPurchased(this, [&](PurchaseResult result, const IProduct* bought, const IResponse*) {
            received = std::string(NameOf(result)) + (bought ? " " + bought->ProductId() : "");
        });
        auto run =
            StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, manager->Purchase(1, 100, product, onPurchased));
        Until([&] {
            if (!TopBox().empty()) Confirm();
            return !received.empty();
        });
        return received;
    }
    std::string Steps() { return std::exchange(steps, {}); }
    ScriptedStore& TheStore() { return static_cast<ScriptedStore&>(*PlatformServices().store); }

    std::string steps, delivered;  // the commands and tickets that the server has received
    std::unique_ptr<IIAPManager> restarted;
    IIAPManager* manager = &Game::IAPManager();
};

using Answer = ScriptedStore::Answer;

TEST_F(PurchaseTest, IsOrderedPaidCheckedAndDelivered) {
    Milestones milestones;
    EXPECT_EQ(Buy(), "Success gold");
    EXPECT_EQ(Steps(), "order check deliver ");
    EXPECT_TRUE(TheStore().Unconfirmed().empty());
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
    EXPECT_EQ(Buy("unknown"), "ProductUnavailable");
    TheStore().answers = {{Answer::Failed, StoreError::Cancelled}};
    EXPECT_EQ(Buy(), "UserCancelled");
    TheStore().answers = {{Answer::Deferred}};
    Serve("order", "{}", 1602);
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    Serve("order", R"({"ticket": "t2"})");
    EXPECT_EQ(Buy(), "Delay");
}

TEST_F(PurchaseTest, ARefusedDeliveryIsRepeatedBeforeTheNextPurchase) {
    log.ExpectError("DATA_NOT_FOUND");
    log.ExpectError("IAP_STATUS_FAIL");
    Milestones milestones;
    Serve("deliver", "{}", 1003);
    EXPECT_EQ(Buy(), "RequestProductSupplyError");
    EXPECT_NE(milestones.events.find(" KRW success "), std::string::npos);
    milestones.events.clear();
    Serve("check", "{}", 1615);
    Steps();
    EXPECT_EQ(Buy(), "ExistingPurchasePending");
    EXPECT_EQ(Steps(), "check ") << "the store sells no product whose payment is unconfirmed";
    EXPECT_EQ(TheStore().Unconfirmed().size(), 1u);
    Serve("check", "{}");
    Serve("deliver", "{}");
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError") << "the earlier purchase comes first";
    EXPECT_EQ(Steps(), "check deliver ");
    EXPECT_TRUE(TheStore().Unconfirmed().empty());
    EXPECT_EQ(milestones.events.find("IAPPaid"), std::string::npos) << "revenue is reported once";
    EXPECT_EQ(Buy(), "Success gold");
}

TEST_F(PurchaseTest, APaymentIsDeliveredToItsPlayerAfterARestart) {
    log.AllowError("Server Response Null");
    using localserver::Reply;
    struct {
        const char* killed;
        Answer answer;
        MessageMode lost;  // the command whose response does not arrive
    } cases[] = {{"before the approval", {Answer::Deferred}, {}},
                 {"before the store responds", {Answer::Late}, {}},
                 {"before the check", {}, MessageMode::U_BUY_PRODUCT_CHECK_TICKET},
                 {"before the delivery is known", {}, MessageMode::U_IAP_PRODUCT_SUPPLY}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.killed);
        TheStore().answers = {c.answer};
        if (c.lost != MessageMode())
            server.OnNextCommand(int(c.lost), [](auto& respond) {
                localserver::CommandResponse response = respond();
                response.fault = Reply::HangUp;
                return response;
            });
        Start();
        TheStore().Approve();
        RestartProgram();
        EXPECT_EQ(TheStore().Unconfirmed().size(), 1u);
        Serve("order", R"({"ticket": "t2"})");
        Steps();
        Enter("u2");
        EXPECT_EQ(Buy(), "ExistingPurchasePending") << "it belongs to another player";
        Enter();
        delivered.clear();
        EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
        EXPECT_EQ(Steps(), "check deliver ");
        EXPECT_EQ(delivered, "t1 ");
        Serve("order", R"({"ticket": "t1"})");
        EXPECT_EQ(Buy(), "Success gold");
    }
}

TEST_F(PurchaseTest, AnotherPlayersOrderDoesNotTakeThePayment) {
    log.AllowError("ExistingPurchasePending");
    for (bool isRestarted : {false, true}) {
        SCOPED_TRACE(isRestarted ? "the program ends" : "the screen closes");
        Enter();
        Serve("order", R"({"ticket": "t1"})");
        TheStore().answers = {{Answer::Deferred}};
        EXPECT_EQ(Buy(), "Delay");
        Enter("u2");
        Serve("order", R"({"ticket": "t2"})");
        StartRoutine(this, "buy", IfRunning::Parallel, StopWhen::Destroyed, manager->Purchase(1, 100, "gold", {}));
        Until([&] { return ReadFile(DataFolder() + "/purchases.json")->find("t2") != std::string::npos; });
        if (isRestarted) RestartProgram();
        else StopRoutines(this);
        StepFrame();
        TheStore().Approve();
        EXPECT_EQ(Buy(), "ExistingPurchasePending");
        Enter();
        delivered.clear();
        EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
        EXPECT_EQ(delivered, "t1 ");
    }
}

TEST_F(PurchaseTest, AForgottenTicketIsReplacedAtOnce) {
    log.ExpectError("IAP_NOTFOUND_TICKET");
    FromJson(R"([{"id": 7, "productId": "gold"}, {"id": 1, "productId": "gold"}])", Game::ServerGeneralData()->mallData);
    Milestones milestones;
    server.OnNextCommand(int(MessageMode::U_BUY_PRODUCT_CHECK_TICKET), [this](auto& respond) {
        CommandResponse response = respond();
        response.returnCode = 1611;
        Serve("order", R"({"ticket": "t2"})");
        return response;
    });
    EXPECT_EQ(Buy(), "Success gold");
    EXPECT_EQ(Steps(), "order check order check deliver ");
    EXPECT_EQ(delivered, "t2 ");
    EXPECT_NE(milestones.events.find("IAPPaid order.1 1 100 KRW success"), std::string::npos) << "the mall id that was bought";
}

// Only the server knows whose payment it is.
TEST_F(PurchaseTest, APaymentWhoseOrderIsLostWaitsForItsPlayer) {
    log.AllowError("ExistingPurchasePending");
    TheStore().answers = {{Answer::Deferred}};
    EXPECT_EQ(Buy(), "Delay");
    FlushFiles();
    for (auto* file : {"/purchases.json", "/purchases.json.backup"}) std::filesystem::remove(DataFolder() + file);
    RestartProgram();
    TheStore().Approve();
    Enter("u2");
    Serve("check", "{}", 1612);
    EXPECT_EQ(Buy(), "ExistingPurchasePending");
    EXPECT_EQ(delivered, "");
    Enter();
    Serve("check", "{}");
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    EXPECT_EQ(delivered, "t1 ");
}

// An earlier version saved orders by product, with tickets that were not unique, or without one.
TEST_F(PurchaseTest, OrdersOfAnEarlierVersionKeepTheirPlayers) {
    log.AllowError("ExistingPurchasePending");
    TheStore().answers = {{Answer::Deferred}};
    EXPECT_EQ(Buy(), "Delay");
    FlushFiles();
    WriteFile(DataFolder() + "/purchases.json",
              R"({"gems": {"ticket": "t1", "userId": "u2", "mallId": 2}, "gold": {"ticket": "", "userId": "u1", "mallId": 1}})");
    RestartProgram();
    TheStore().Approve();
    Enter("u2");
    EXPECT_EQ(Buy(), "ExistingPurchasePending");
    EXPECT_EQ(delivered, "");
}

// After an unknown error the first player's payment may still arrive.
TEST_F(PurchaseTest, AnUnsettledOrderDoesNotTakeTheNextPlayersPayment) {
    log.ExpectError("Unknown");
    TheStore().answers = {{Answer::Failed, StoreError::Unknown}};
    EXPECT_EQ(Buy(), "Unknown");
    TheStore().returnsPayload = false;
    Enter("u2");
    Serve("order", R"({"ticket": "t2"})");
    EXPECT_EQ(Buy(), "Success gold");
    EXPECT_EQ(delivered, "t2 ");
}

TEST_F(PurchaseTest, ARepeatedReportDoesNotSettleTheNextPayment) {
    StoreProduct bought;
    TheStore().onBought += {this, [&](const StoreProduct& product) { bought = product; }};
    EXPECT_EQ(Buy(), "Success gold");
    auto repeated = bought;
    Serve("order", R"({"ticket": "t2"})");
    TheStore().answers = {{Answer::Late}};
    Start();
    TheStore().onBought(repeated);
    StepFrames(0.5);
    TheStore().Approve();
    TheStore().onBought(repeated);
    Until([&] { return TheStore().Unconfirmed().empty(); });
    EXPECT_EQ(delivered, "t1 t2 ");
}

// The store sells a product again only when its payment is confirmed, and the pending payment keeps its order.
TEST_F(PurchaseTest, ClosingTheScreenAllowsTheNextPurchase) {
    log.ExpectError("ExistingPurchasePending");
    TheStore().answers = {{Answer::Late}};
    Start();
    EXPECT_EQ(Buy(), "PurchaseInProgress");
    StopRoutines(this);
    StepFrame();
    Serve("order", R"({"ticket": "t2"})");
    EXPECT_EQ(Buy(), "ExistingPurchasePending");
    TheStore().Approve();
    EXPECT_EQ(Buy(), "RequestBuyProductWithIAPError");
    EXPECT_EQ(delivered, "t1 ");
    TheStore().answers = {{Answer::Late}};
    Start();  // shutdown during a purchase must be safe too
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
