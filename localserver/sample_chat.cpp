#include "localserver/sample_chat.h"

#include "localserver/calendar.h"
#include "localserver/clans.h"
#include "localserver/served.h"
#include "localserver/server_clock.h"
#include "localserver/tables.h"
#include "localserver/world.h"
#include "runtime/base/format.h"
#include "runtime/draw/markup.h"

namespace localserver {
namespace {

// The profiles of the others in the player's room. A clan's leader comes first.
Json::List OthersIn(const std::string& channel, const Json& player, std::int64_t now) {
    Json::List others;
    if (channel == "clan") {
        others = player["clan"]["info"]["memberList"].All();
        std::erase_if(others, [&](const Json& member) { return member["userid"] == player["userId"]; });
        std::ranges::stable_sort(others, {}, [](const Json& member) { return member["permission"].Int(); });
    } else {
        for (auto& rival : World()["rivals"].All())
            if (channel == "world" || rival["campId"] == player["worldwar"]["campId"]) others.push_back(UserInfoOf(rival, now));
    }
    return others;
}

// A line without a speaker is the server's. A line whose speaker the room lacks is left out.
ChatServer::SimulatedMembers SimulatedMembersIn(const std::string& channel, const Json& player, std::int64_t startedAt) {
    auto others = OthersIn(channel, player, startedAt);
    ChatServer::SimulatedMembers company{.headcount = std::ssize(others)};
    const Json chat = ReadServed("chat", startedAt);
    // A clan that the player leads has no sample conversation: its leader would open it.
    if (channel == "clan" && player["clan"]["permission"].Int() == clans::Leader) return company;
    for (auto& line : chat["history"][channel].All()) {
        auto speaker = std::size_t(line["speaker"].Int());
        if (line.Has("speaker") && speaker >= others.size()) continue;
        company.history.push_back({{"type", line["type"].Int()},
                                   {"user", line.Has("speaker") ? others[speaker] : Json{{"username", "system"}}},
                                   {"message", line["message"]},
                                   {"time", line["time"].String()}});
    }
    if (channel == "guild") {
        std::ranges::copy(player["server"]["warPurchases"].All(), std::back_inserter(company.history));
        std::ranges::stable_sort(company.history, {}, [](const Json& message) { return message["time"].Int(); });
    }
    return company;
}

// Posts the announcements in turn. The server has no timer, so one that is due waits for the next command.
class Announcer {
public:
    void Update(ChatServer& chat, std::int64_t now) {
        constexpr int newsTicker = 2;
        constexpr std::int64_t firstDelay = minute / 2, interval = 10 * minute;
        if (!dueAt) dueAt = now + firstDelay;
        if (now < *dueAt) return;
        dueAt = now + interval;
        const Json::List texts = ReadServed("chat", now)["announcements"].All();
        if (!texts.empty()) chat.Say(texts[posted++ % texts.size()].String(), newsTicker);
    }

private:
    std::optional<std::int64_t> dueAt;
    std::size_t posted = 0;
};

}  // namespace

void ServeSampleChat(GameServer& server, const rt::Shared<PlayerServer>& players) {
    server.chat.SetPlayerLookup([=, &server](const std::string& query) {
        auto account = server.AccountOfChat(query);
        return account.empty() ? Json() : players->Player(account, ServerSeconds());
    });
    server.chat.SetSimulatedMembers(
        [startedAt = std::optional<std::int64_t>()](const std::string& channel, const Json& player) mutable {
            if (!startedAt) startedAt = ServerSeconds();
            return SimulatedMembersIn(channel, player, *startedAt);
        });
    players->afterCommand = [&server, announcer = Announcer()](const Transaction& t) mutable {
        announcer.Update(server.chat, t.now);
        for (auto& report : t.campReports) server.chat.Report(std::as_const(t.player)["worldwar"]["campId"].Int(), report);
        for (auto& report : t.guildReports) server.chat.ShowInGuild(t.player, report);
    };
}

// The client shows a report's markup, so the player's name is escaped here.
void ReportCapture(Transaction& t, const Json& quest) {
    auto name = rt::EscapeMarkup(t.player["stats"]["name"].String());
    auto tile = Message(quest["name"]);
    t.campReports.push_back(rt::Format(ReadServed("chat", t.now)["captureReport"].String(), name, tile));
}

// The client lists the war shop's purchases from the guild's chat, so they are part of its history also after a restart.
void ReportPurchase(Transaction& t, const Json& bill) {
    constexpr std::size_t maxListed = 50;
    auto& bought = bill["add"];
    auto text = ReadServed("chat", t.now)["purchaseReport"].String();
    Json report{{"type", 0},
                {"message", rt::Format(text, Message(Row("Item", bought["key"])["name"]), bought["value"].Int())},
                {"message2", bill},
                {"time", std::to_string(t.now)}};
    t.guildReports.push_back(report);
    auto& listed = t.State("warPurchases");
    listed.Add(report);
    if (listed.All().size() > maxListed) listed.All().erase(listed.All().begin());
}

}  // namespace localserver
