#include "localserver/sample_game.h"

#include "localserver/account_server.h"
#include "localserver/sample_chat.h"
#include "localserver/sample_lookups.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "localserver/table_archive.h"
#include "runtime/files/files.h"

namespace localserver {

void ServeSampleGame(GameServer& server, const std::string& tablePassword, const ServerOptions& options) {
    auto players = ServePlayer(server, options);
    ServeSampleChat(server, players);
    ServeAccounts(server, options.folder.empty() ? "" : options.folder + "/accounts.json", options.account);
    // Sent slowly, so that the download is visible.
    for (std::string name : {"welcome.jpg", "war.jpg"}) {
        auto banner = rt::ReadFile(ContentPath("served/banners/" + name)).value_or("");
        server.web.Route("/files/banners/" + name, {.body = banner, .spread = 1});
    }
    server.web.Route("/files/news.html", {.body = rt::ReadFile(ContentPath("served/news.html")).value_or("")});
    for (std::string folder : {"shop", "gacha"}) server.web.ServeFiles("/files/" + folder + "/", ContentPath("served/" + folder));
    auto currentPlayer = [=, &server] { return players->Player(server.CurrentAccount(), ServerSeconds()); };
    ServeLookups(server, ServeTables(server, TableArchive::Of(), tablePassword), currentPlayer);
}

}  // namespace localserver
