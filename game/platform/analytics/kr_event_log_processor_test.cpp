/*
 * Runs the processor against a scripted attribution service and compares what arrived there, then
 * checks that the log store can be restored from its file. The first test is one long sequence on
 * a single processor: the key, account id and user id set by earlier steps appear in later
 * expectations, so its steps cannot be reordered freely.
 */
#include "game/platform/analytics/kr_event_log_processor.h"

#include <gtest/gtest.h>

#include "game/platform/analytics/log_save.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/content/test_content.h"
#include "runtime/device/scripted_services.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

class AnalyticsTest : public testing::Test {
protected:
    // Sends an event and returns what the service received.
    template <class... T> std::string SendAnalytics(EventLogPoint point, const T&... values) {
        auto& sent = static_cast<ScriptedAttribution&>(*PlatformServices().attribution).sent;
        // Cleared first, so the result holds only what this one event caused.
        sent.clear();
        analytics.SendEvent(point, values...);
        std::string all;
        for (auto& [event, parameters] : sent) {
            all += event;
            // The parameter names all start with "af_", which is cut off to keep the expectations
            // short.
            for (auto& [name, value] : parameters) all += " " + name.substr(3) + "=" + value;
            all += "; ";
        }
        return all;
    }
    VaskKREventLogProcessor analytics;
    LogWatch log;
};

TEST_F(AnalyticsTest, ReportsSelectedEvents) {
    using enum EventLogPoint;
    analytics.Init();
    EXPECT_EQ(SendAnalytics(StartPageOpen), "") << "without a key there is no service";
    SetTestContent({{"DefaultRes/Settings/AnalyticsSettings.json", R"({"developerKey": "key"})"}});
    // Called again because the key is read only in Init.
    analytics.Init();
    EXPECT_EQ(SendAnalytics(StartPageOpen), "af_login channel=googleplay; ");
    EXPECT_EQ(SendAnalytics(CreateAccount, "Google^outside.id"), "af_complete_registration registration_method=Google; ");
    // The first event only stores the account id, and the second lacks its second argument, so
    // neither sends anything.
    EXPECT_EQ(SendAnalytics(LoginSuccess, "account") + SendAnalytics(CreateCharacterSuccess, "too few"), "");
    EXPECT_EQ(SendAnalytics(CreateCharacterSuccess, 7, "Me"),
              "af_complete_nickname_setting account_id=account customer_user_id=7; ");
    std::string player = " account_id=account customer_user_id=7 ";
    EXPECT_EQ(SendAnalytics(ReachLv, 28, 35),
              "af_level_achieved" + player + "level=29; af_level_achieved" + player + "level=30; ");
    EXPECT_EQ(SendAnalytics(ReachLv, 5, 5) + SendAnalytics(TutorialStart, 5), "");
    auto goods = player + "currency=KRW price=9.5 product_id=gold server_id=2 order_id=order channel=googleplay; ";
    EXPECT_EQ(SendAnalytics(IAPStartCheckTicket, "t", 1, "100", "KRW", "7", 9.5, "gold", "2", "order", "googleplay"),
              "af_iap_start_check_ticket" + goods);
    // Two more arguments precede the price here than in the ticket check, yet the goods must come
    // out the same.
    EXPECT_EQ(SendAnalytics(IAPPaid, "t", 1, "100", "KRW", "success", true, "7", 9.5, "gold", "2", "order", "googleplay"),
              "af_purchase" + goods);
    EXPECT_EQ(SendAnalytics(IAPPaid, "t", 1, "100", "KRW", "failed", true, "7", 9.5, "gold", "2", "order", "googleplay"),
              "af_iap_check_ticket_failed" + goods);
    EXPECT_FALSE(log.Has("outside.id"));
}

TEST_F(AnalyticsTest, LogSaveKeepsItsEntriesInAFile) {
    LogSave::Load().SaveEventLog("start", "1");
    // Instance returns the store that Load has just filled, so this replaces the value under the
    // same key.
    LogSave::Instance().SaveEventLog("start", "2");
    ClearAll();
    EXPECT_EQ(ToJson(LogSave::Load()), R"({"EventLogDic":{"start":"2"}})");
    LogSave::Instance().ClearEventLog();
    // Clearing must also write the file, or this Load would bring the entry back.
    EXPECT_TRUE(LogSave::Load().EventLogDic.empty());
}

}  // namespace
}  // namespace game
