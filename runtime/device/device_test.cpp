/*
 * Covers language tags, the address filter, lifecycle events and the scripted store. Handlers
 * append what they receive to one string, so a single comparison checks the values, their order
 * and that nothing came twice. Store results arrive with the next frame, except for an approval,
 * which is delivered at once.
 */
#include "runtime/device/device.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/device/application.h"
#include "runtime/device/scripted_services.h"
#include "runtime/loop/main_loop.h"
#include "runtime/ui/canvas.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// Deriving from Entity lets the fixture itself be the owner of the handlers it adds.
class DeviceTest : public testing::Test, public Entity {
protected:
    std::string received;
};

TEST_F(DeviceTest, ParsesLanguageTags) {
    std::pair<const char*, SystemLanguage> cases[] = {{"ko_KR.UTF-8", SystemLanguage::Korean},
                                                      {"en", SystemLanguage::English},
                                                      {"zh", SystemLanguage::Chinese},
                                                      {"zh-TW", SystemLanguage::ChineseTraditional},
                                                      {"zh-Hans-CN", SystemLanguage::ChineseSimplified},
                                                      {"kok", SystemLanguage::Unknown},
                                                      {"", SystemLanguage::Unknown}};
    for (auto& [tag, language] : cases) EXPECT_EQ(LanguageOf(tag), language) << tag;
}

TEST_F(DeviceTest, OpensOnlyAllowedUrls) {
    for (auto* good : {"https://example.org/a?b=c;d", "http://example.org", "market://details?id=a"}) {
        EXPECT_TRUE(Application::OpenAddress(good));
        EXPECT_EQ(ThisDevice().openedAddress, good);
    }
    LogWatch log;
    // Other schemes, an option-like text, a space and a line break before a second address must
    // each be refused.
    for (auto* bad : {"", "file:///etc/passwd", "javascript:alert(1)", "--help", "https://a b", "https://a\nhttps://b"})
        EXPECT_FALSE(Application::OpenAddress(bad)) << bad;
    EXPECT_EQ(log.Count(LogLevel::Warning), 6);
    // The refused addresses have not replaced the last good one.
    EXPECT_EQ(ThisDevice().openedAddress, "market://details?id=a");
}

TEST_F(DeviceTest, RaisesLifecycleEventsOnce) {
    Application::onPause += Action<bool>(this, [this](bool on) { received += on ? "paused " : "back "; });
    // This handler throws before the next one runs, and "quit " must still be received.
    Application::onQuit += [] { throw std::runtime_error("the disk is full"); };
    Application::onQuit += Action<>(this, [this] { received += "quit "; });
    // Paused is false at first, so the first call and the repeated true raise nothing; two events
    // remain.
    for (bool on : {false, true, true, false}) Application::SetPaused(on);
    Application::Quit();
    Application::Quit();
    EXPECT_EQ(received, "paused back quit ");
    EXPECT_TRUE(Application::HasQuit());
}

TEST_F(DeviceTest, StoreRedeliversUnconfirmedPurchases) {
    auto& store = static_cast<ScriptedStore&>(*PlatformServices().store);
    store.onBought += Action<const StoreProduct&>(this, [this](const StoreProduct& p) {
        // The order number lies three layers deep: the receipt's "Payload" is JSON text whose
        // "json" entry is JSON text again.
        std::map<std::string, std::string> receipt, payload, order;
        FromJson(p.receipt, receipt);
        FromJson(receipt["Payload"], payload);
        FromJson(payload["json"], order);
        received += p.id + ":" + order["orderId"] + " ";
    });
    store.onFailed += Action<const StoreProduct&, StoreError, const std::string&>(
        this, [this](const StoreProduct& p, StoreError error, const std::string&) {
            received += p.id + "!" + std::to_string(int(error)) + " ";
        });
    store.answers = {{}, {}, {ScriptedStore::Answer::Deferred}, {ScriptedStore::Answer::Failed, StoreError::Cancelled}};
    store.Start({"gems", "gold"});
    for (auto* id : {"gems", "gems", "gold", "gold", "unknown"}) store.Buy(id, "");
    // Buying only queues the outcome; no handler runs before the frame.
    EXPECT_EQ(received, "");
    StepFrame();
    // The first "gems" is bought and the second fails. One "gold" is deferred and stays silent, so
    // only the other one reports, as a failure.
    EXPECT_EQ(std::exchange(received, {}), "gems:order.1 gems!1 gold!1 unknown!2 ");
    // Approving completes the deferred "gold", which now gets the second order number.
    store.Approve();
    EXPECT_EQ(std::exchange(received, {}), "gold:order.2 ");
    // A restart delivers both unconfirmed purchases again, even "gold", which is not in the new
    // product list.
    store.Start({"gems"});
    StepFrame();
    EXPECT_EQ(std::exchange(received, {}), "gems:order.1 gold:order.2 ");
    // "order.2" belongs to "gold", so confirming it for "gems" must leave both purchases open.
    store.Confirm({.id = "gems", .transaction = "order.2"});
    EXPECT_EQ(store.Unconfirmed().size(), 2u) << "another payment's transaction";
    store.Confirm({.id = "gems", .transaction = "order.1"});
    store.Confirm({.id = "gold", .transaction = "order.2"});
    // With both confirmed by their own transactions, another start delivers nothing.
    store.Start({"gems"});
    StepFrame();
    EXPECT_EQ(received, "");
}

}  // namespace
}  // namespace rt
