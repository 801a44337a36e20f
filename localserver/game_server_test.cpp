#include "localserver/game_server.h"

#include <gtest/gtest.h>

#include "framework/net/connect_settings.h"

namespace localserver {
namespace {

// With a missing name the client would silently change another server's address.
TEST(GameServer, RedirectsAllSampleAddresses) {
    GameServer server;
    server.TakeOver();
    auto& game = Norvane::NetworkConnectSettings::Instance();
    auto& login = Norvane::NetworkConnectLogin::Instance();
    for (auto name :
         {"server-host", "server-socket", "server-log", "local-host", "local-cdn", "local-assetbundle", "local-socket"})
        EXPECT_EQ(std::ranges::count(game.serverNames, name), 1) << name;
    for (auto name : {"auth-local", "auth-local-restapi"}) EXPECT_EQ(std::ranges::count(login.serverNames, name), 1) << name;
    auto at = server.web.Address();
    EXPECT_EQ(Norvane::NetworkConnectSettings::Server(), at + "game/");
    EXPECT_EQ(Norvane::NetworkConnectSettings::SocketServer() + "/", at);
    EXPECT_EQ(Norvane::NetworkConnectSettings::CdnServer(), at + "cdn/api/");
    EXPECT_EQ(Norvane::NetworkConnectSettings::AssetBundleServer(), at + "files/");
    EXPECT_EQ(Norvane::NetworkConnectLogin::Server(), at + "auth/");
    EXPECT_EQ(Norvane::NetworkConnectLogin::CdnServer(), at + "auth/api/");
}

}  // namespace
}  // namespace localserver
