#include "game/platform/native/android_java_bridge.h"

#include "runtime/base/test_log.h"
#include "runtime/device/scripted_services.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

TEST(AndroidJavaBridge, ExchangesMessagesAndDropsInvalidResults) {
    StrictLog log;
    Entity listener;
    std::string received;
    auto& plugin = static_cast<ScriptedPlugin&>(*PlatformServices().plugin);
    plugin.results = {"not JSON", R"({"Event": "paid", "Content": "7"})"};
    auto& bridge = AndroidJavaBridge::Instance();
    bridge.RegisterResultCallback(
        {&listener, [&](const std::string& event, const std::string& content) { received += event + content; }});
    bridge.SendMessage("pay", "gold");
    bridge.SendMessage("pay", "gems");
    StepFrame();
    EXPECT_EQ(plugin.sent.at(0), R"({"Event":"pay","Content":"gold"})");
    EXPECT_EQ(received, "paid7");
    log.ExpectError("SDK result");
}

}  // namespace
}  // namespace game
