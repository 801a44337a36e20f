/*
 * Checks how connect settings turn indices and names into server addresses, first with a JSON text
 * as test content, then with that content absent. Values changed through the instance are read
 * back through the static accessors.
 */
#include "framework/net/connect_settings.h"

#include <gtest/gtest.h>

#include "runtime/base/log.h"
#include "runtime/content/test_content.h"

namespace Norvane {
namespace {

TEST(ConnectSettings, RolesPointAtEntries) {
    rt::SetTestContent({{"DefaultRes/Settings/ConnectSettings.json",
                         R"({"serverNames": ["a", "b", "c"], "serverIPs": ["A", "B", "C"],
                             "selectedCdnServerIndex": 1, "selectedLogServerIndex": 2})"}});
    auto& settings = NetworkConnectSettings::Instance();
    EXPECT_EQ(NetworkConnectSettings::CdnServer(), "B");
    EXPECT_EQ(NetworkConnectSettings::LogServer(), "A");
    // Name c is entry 2, whose address C is replaced by "new" below, so CdnServer then returns
    // "new". The public field keeps 1, the index from the JSON.
    settings.SetCdnServerIndex("c");
    settings.SetLogServerIndex(1);
    // A name that is not in the list ends at entry 0, address A.
    settings.SetServerIndex("unknown");
    settings.SetServerIPDontSave(settings.GetServerIndex("c"), "new");
    EXPECT_EQ(NetworkConnectSettings::CdnServer(), "new");
    EXPECT_EQ(NetworkConnectSettings::LogServer(), "B");
    EXPECT_EQ(NetworkConnectSettings::Server(), "A");
    EXPECT_EQ(settings.selectedCdnServerIndex, 1);
    // Drops the changes held in memory, so the next read yields index 1, address B, again.
    ForgetConnectSettings();
    EXPECT_EQ(NetworkConnectSettings::CdnServer(), "B");
}

TEST(ConnectSettings, MissingFilesUseDefaults) {
    rt::SetTestContent({{"other.txt", ""}});
    rt::LogWatch log;
    EXPECT_NE(NetworkConnectSettings::SocketServer(), "");
    // Missing settings fall back silently, while a missing login record is logged.
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(NetworkConnectLogin::Server(), "");
    EXPECT_TRUE(log.Has("ConnectLogin 不存在自動建立暫時資源"));
    EXPECT_EQ(log.Count(rt::LogLevel::Error), 2);
}

}  // namespace
}  // namespace Norvane
