#include "localserver/sample_lookups.h"

#include <chrono>
#include <filesystem>

#include "localserver/calendar.h"
#include "localserver/leaderboards.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/base/strings.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

// Version lookups have their own success code.
struct {
    const char *file, *path;
    int code = 200;
} constexpr lookups[] = {
    {"store", "auth/api/store/", 1010},      {"servers", "auth/api/servers/"}, {"version", "auth/api/version/", 1010},
    {"wordban", "cdn/api/wordban"},          {"banner", "cdn/api/banner/"},    {"mall", "cdn/api/mall/"},
    {"generalData", "cdn/api/generalData/"}, {"newbie", "cdn/api/newbie"},     {"leaderboard", "game/leaderboard/"}};

// The newest modification time among the lookup's files.
std::int64_t ChangedAt(const std::string& name) {
    namespace chrono = std::chrono;
    auto path = ContentPath("served/lookups/" + name);
    std::vector files{path + ".json"};
    for (auto& file : rt::ListFiles(path)) files.push_back(path + "/" + file);
    std::int64_t newest = 0;
    for (auto& file : files) {
        std::error_code missing;
        auto time = std::filesystem::last_write_time(file, missing);
        if (!missing)
            newest =
                std::max(newest, chrono::floor<chrono::seconds>(chrono::file_clock::to_sys(time)).time_since_epoch().count());
    }
    return newest;
}

// Banners, events and the shop contain times relative to the present or to the cycle of events, so they count as changed at the
// start of either the server or the cycle.
Json CacheTimes(std::int64_t startedAt, std::int64_t leaderboardAt) {
    Json times{{"word_ban", ChangedAt("wordban")}};
    for (auto* name : {"banner", "mall", "generalData"})
        times[name] = std::max({ChangedAt(name), startedAt, CycleStart(ServerSeconds())});
    const Json servers = ReadServed("lookups/servers", 0);
    for (auto& server : servers["list"].All()) times["leaderboard"][server["server_id"].String()] = leaderboardAt;
    return {{"map", times}};
}

}  // namespace

void ServeLookups(GameServer& server, const std::string& tableVersion, std::function<Json()> currentPlayer) {
    auto address = server.web.Address();
    address.pop_back();
    ServeInEnglish(false);
    for (auto& lookup : lookups) {
        auto respond = [=] {
            auto data = ReadServed(std::string("lookups/") + lookup.file, ServerSeconds()).Text();
            rt::ReplaceAll(data, "{address}", address);
            rt::ReplaceAll(data, "{tables}", tableVersion);
            return CommandResponse{.params = data, .returnCode = lookup.code};
        };
        if (std::string_view(lookup.file) != "servers") {
            server.OnLookup(lookup.path, respond);
            continue;
        }
        // The server list is the first request that names the client's language.
        for (bool english : {false, true})
            server.OnLookup(lookup.path + std::string(english ? "en" : ""), [=] {
                ServeInEnglish(english);
                return respond();
            });
    }
    if (currentPlayer)
        server.OnLookup("game/leaderboard/", [=] {
            auto boards = ReadServed("lookups/leaderboard", ServerSeconds());
            AddOwnEntries(boards, currentPlayer());
            return CommandResponse{boards.Text()};
        });
    // The sample publishes no content for download.
    const Json version = ReadServed("lookups/version", 0);
    server.web.Route("/files/" + version["patch_version"].String() + "/android/", {.body = R"({"bundles": []})"});
    server.OnLookup("cdn/api/checkTime", [isPersonal = bool(currentPlayer), startedAt = ServerSeconds()] {
        return CommandResponse{CacheTimes(startedAt, isPersonal ? ServerSeconds() : ChangedAt("leaderboard")).Text()};
    });
    server.OnLookup("cdn/api/battleDemo", [] {
        auto player = Json::Read(SamplePlayer(ServerSeconds()));
        player["record"]["initList"] = Json::List();  // so that the first battle's tutorials play
        return CommandResponse{Json{{"user", player}}.Text()};
    });
}

}  // namespace localserver
