#include "localserver/sample_lookups.h"

#include <chrono>
#include <filesystem>

#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

// Version lookups have their own success code.
struct {
    const char *file, *path;
    int code = 200;
} constexpr lookups[] = {
    {"store", "auth/api/store/", 1010},  {"servers", "auth/api/servers/"},        {"version", "auth/api/version/", 1010},
    {"checkTime", "cdn/api/checkTime"},  {"wordban", "cdn/api/wordban"},          {"banner", "cdn/api/banner/"},
    {"mall", "cdn/api/mall/"},           {"generalData", "cdn/api/generalData/"}, {"newbie", "cdn/api/newbie"},
    {"leaderboard", "game/leaderboard/"}};

std::string FileOf(const char* name) { return std::string("content/served/lookups/") + name + ".json"; }

template <class T> std::int64_t Seconds(T time) {
    return std::chrono::duration_cast<std::chrono::seconds>(time.time_since_epoch()).count();
}
std::int64_t NowSeconds() { return ServerSeconds(); }

std::string ChangedAt(const char* name) {
    std::error_code missing;
    return std::to_string(Seconds(std::chrono::file_clock::to_sys(std::filesystem::last_write_time(FileOf(name), missing))));
}

void Fill(std::string& text, const std::string& place, const std::string& with) {
    for (std::size_t at = 0; (at = text.find(place, at)) != text.npos; at += with.size()) text.replace(at, place.size(), with);
}

}  // namespace

void ServeLookups(GameServer& server, const std::string& tableVersion) {
    auto address = server.web.Address();
    address.pop_back();
    for (auto& lookup : lookups) {
        auto answer = [=] {
            auto data = rt::ReadFile(FileOf(lookup.file)).value();
            Fill(data, "{address}", address);
            Fill(data, "{tables}", tableVersion);
            for (auto& other : lookups) Fill(data, std::string("{") + other.file + "}", ChangedAt(other.file));
            return CommandResponse{.params = data, .returnCode = lookup.code};
        };
        server.OnLookup(lookup.path, answer);
    }
    server.OnLookup("cdn/api/battleDemo", [] { return CommandResponse{"{\"user\":" + SamplePlayer(NowSeconds()) + "}"}; });
}

}  // namespace localserver
