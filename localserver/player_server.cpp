#include "localserver/player_server.h"

#include "localserver/rules.h"
#include "localserver/save_file.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"

namespace localserver {
namespace {

bool IsPlayer(const Json& save) {
    auto has = [&](const char* record) { return save[record].IsMap(); };
    return std::ranges::all_of(std::array{"stats", "cards", "items", "buildings", "record", "purchase", "server"}, has);
}

// Nine digits that depend only on the account.
std::string PublicIdOf(const std::string& accountId) {
    std::uint32_t hash = 0;
    for (unsigned char c : accountId) hash = hash * 31 + c;
    return std::to_string(500'000'000 + hash % 400'000'000);
}

}  // namespace

std::string PlayerServer::PathOf(const std::string& accountId) const {
    return options.folder.empty() ? "" : options.folder + "/players/" + rt::CleanSegment(accountId) + ".json";
}

Json PlayerServer::Create(const std::string& accountId, std::int64_t now) {
    std::string name = "newcomer";
    if (accountId == "local") name = options.localPlayer;
    if (accountId == "returning") name = "sample";
    if (accountId == "veteran") name = "veteran";
    auto player = PlayerTemplate(name, now);
    player["accountId"] = accountId;
    if (name == "newcomer" && accountId != "newcomer") {
        player["uiid"] = PublicIdOf(accountId);
        player["userId"] = "u" + PublicIdOf(accountId);
    }
    Transaction t(player, {}, now, random);
    t.State("calendar") = now;
    Hook::RunAll(When::NewPlayer, t);
    t.Finish();
    return player;
}

Json& PlayerServer::Player(const std::string& accountId, std::int64_t now) {
    auto& player = players[accountId];
    if (!player) player = LoadSave(PathOf(accountId), &IsPlayer);
    if (!player) player = Create(accountId, now);
    return player;
}

// A clock that is behind begins no day: it may be right again soon. Once it begins another day while it is behind, it was ahead
// before, and counts.
void PlayerServer::AdvanceCalendar(Json& player, std::int64_t now) {
    auto last = player["server"]["calendar"].Int(), today = DayNumber(now);
    auto& earlierDay = player["server"]["earlierDay"];
    bool isBehind = today < DayNumber(last);
    if (today == DayNumber(last) || (isBehind && (!earlierDay || earlierDay.Int() == today))) {
        earlierDay = isBehind ? Json(today) : Json();
        return;
    }
    auto next = player;
    Transaction t(next, {}, now, random);
    auto before = isBehind ? earlierDay.Int() : DayNumber(last);
    if (WeekOf(today) > WeekOf(before)) Hook::RunAll(When::NewWeek, t);
    Hook::RunAll(When::NewDay, t);
    t.State("calendar") = now;
    t.State("earlierDay") = {};
    t.Finish();
    player = std::move(next);
}

CommandResponse PlayerServer::Handle(const std::string& accountId, int command, const std::string& params, std::int64_t now) {
    auto rule = Rule::Find(command);
    if (!rule) {
        auto message = "no rule for command " + std::to_string(command);
        rt::LogError("local server: " + message);
        return {.returnCode = int(Code::DataNotFound), .message = message};
    }
    auto& player = Player(accountId, now);
    // The client requests its data between two fights, so each is finished against what it was started with.
    if (Cmd(command) == Cmd::GetUserData) AdvanceCalendar(player, now);
    auto next = player;
    Transaction t(next, Json::Read(params), now, random);
    try {
        rule(t);
        Hook::RunAll(When::Changed, t);
    } catch (const CommandError& refusal) { return {refusal.response.Text(), int(refusal.code)}; }
    t.Finish();
    StoreSave(PathOf(accountId), next);
    if (afterCommand) afterCommand(t);
    player = std::move(next);
    return {t.response.Text(), int(t.code)};
}

rt::Shared<PlayerServer> ServePlayer(GameServer& server, ServerOptions options) {
    auto players = rt::MakeShared<PlayerServer>(std::move(options));
    server.OnAnyCommand([=, &server](int command, const std::string& params) {
        return players->Handle(server.CurrentAccount(), command, params, ServerSeconds());
    });
    return players;
}

}  // namespace localserver
