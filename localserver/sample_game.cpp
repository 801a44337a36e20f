#include "localserver/sample_game.h"

#include "localserver/account_server.h"
#include "localserver/sample_lookups.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "localserver/table_archive.h"
#include "localserver/world.h"
#include "runtime/files/files.h"

namespace localserver {

void ServeSampleGame(GameServer& server, const std::string& tablePassword, const ServerOptions& options) {
    auto players = ServePlayer(server, options);
    server.chat.IdentifyBy([=, &server](const std::string& query) {
        auto account = server.AccountOfChat(query);
        return account.empty() ? Json() : players->Player(account, ServerSeconds());
    });
    ServeAccounts(server, options.folder.empty() ? "" : options.folder + "/accounts.json", options.account);
    // Sent slowly, so that the download is visible.
    for (std::string name : {"welcome.jpg", "war.jpg"}) {
        auto banner = rt::ReadFile(ContentPath("served/banners/" + name)).value_or("");
        server.web.Route("/files/banners/" + name, {.body = banner, .spread = 1});
    }
    for (std::string folder : {"shop", "gacha"}) server.web.ServeFiles("/files/" + folder + "/", ContentPath("served/" + folder));
    ServeLookups(server, ServeTables(server, TableArchive::Of(), tablePassword));
    server.chat.Say("Welcome to Dawn Harbor! 새벽항에 오신 것을 환영합니다.");
    auto now = ServerSeconds();
    auto chat = ReadServed("chat", now);
    for (auto& line : chat["history"].All())
        if (auto* rival = World()["rivals"].Find("id", line["rival"]))
            server.chat.Post({{"channel", "world"},
                              {"user", UserInfoOf(*rival, now)},
                              {"message", line["message"]},
                              {"time", line["time"].String()}});
}

}  // namespace localserver
