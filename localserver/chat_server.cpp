#include "localserver/chat_server.h"

#include <chrono>
#include <deque>
#include <map>
#include <mutex>
#include <set>

#include "localserver/server_clock.h"
#include "localserver/tables.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace localserver {
namespace {

constexpr std::size_t maxRemembered = 50;
constexpr int pinned = 1, campReport = 2, notice = 3;  // message types

struct Sender {
    FIELDS(userid)
    std::string userid;
};
REGISTER(Sender)

// The routing fields of a message or of a join or leave request.
struct Address {
    FIELDS(channel, id, user)
    std::string Room() const { return channel == "world" || channel == "system" ? channel : channel + ":" + id; }
    std::string channel, id;
    Sender user;
};
REGISTER(Address)

std::string History(const std::string& channel, const std::deque<std::string>& messages) {
    std::string all;
    for (auto& message : messages) (all += all.empty() ? "" : ",") += message;
    return "{\"channel\":" + rt::ToJson(channel) + ",\"msgList\":[" + all + "]}";
}

Json ProfileOf(const Json& player) {
    auto& stats = player["stats"];
    Json profile{{"userid", player["userId"]},
                 {"uiid", player["uiid"]},
                 {"username", stats["name"]},
                 {"lv", stats["level"]},
                 {"titles", stats["badgeList"]},
                 {"symbols", stats["symbol"]},
                 {"intro", stats["intro"]},
                 {"worldwar", {{"campId", player["worldwar"]["campId"].Int()}}},
                 {"clanName", player["clan"]["info"]["name"]}};
    profile.RemoveNulls();
    return profile;
}

// A message without a sender is the player's.
std::string Addressed(Json message, const Address& to, const Json& player) {
    message["channel"] = to.channel;
    message["id"] = to.id;
    if (!message.Has("user")) message["user"] = ProfileOf(player);
    return message.Text();
}

Address GuildOf(const Json& player) { return {.channel = "guild", .id = player["worldwar"]["campId"].String()}; }

bool IsMember(const Json& player, const Address& room) {
    if (room.channel == "private") return room.id == player["userId"].String();
    if (room.channel == "clan") return !room.id.empty() && room.id == player["clan"]["uid"].String();
    if (room.channel == "camp") return room.id.ends_with(":" + player["worldwar"]["campId"].String());
    if (room.channel == "guild") return player["worldwar"]["campId"].IsTrue() && room.id == GuildOf(player).id;
    return room.channel == "world" || room.channel == "system";
}

// Only leaders pin messages and post notices, and only the server writes reports.
bool MaySend(const Json& player, const Address& to, std::int64_t type) {
    constexpr int clanLeader = 1, campLeader = 10000;
    if (player["stats"]["level"].Int() < Parameter("36") || to.channel == "system") return false;
    if (to.channel != "private" && !IsMember(player, to)) return false;
    bool leads = (to.channel == "clan" && player["clan"]["permission"].Int() == clanLeader) ||
                 (to.channel == "guild" && player["worldwar"]["rank"]["leader"].IsTrue()) ||
                 (to.channel == "camp" && player["worldwar"]["rank"]["rank"].Int() == campLeader);
    return type == 0 || (leads && (type == pinned || type == notice));
}

}  // namespace

struct ChatServer::State {
    void SayChecked(const Emit& client, const Json& player, const Address& to, const Json& message);
    void Join(const Emit& client, const Json& player, const Address& to);
    void Say(const Address& to, const std::string& message);

    std::mutex mutex;  // guards the members below
    std::map<std::string, std::set<const Emit*>> rooms;
    std::map<std::string, std::deque<std::string>> history;  // history by room
    std::set<std::string> muted;
    std::map<const Emit*, std::string> queries;  // by client
    std::function<Json(const std::string& query)> playerOf;
    std::function<SimulatedMembers(const std::string& channel, const Json& player)> simulatedMembersIn;
};

void ChatServer::State::SayChecked(const Emit& client, const Json& player, const Address& to, const Json& message) {
    if (muted.contains(player["userId"].String()) || !player["social"]["chatStatus"].IsTrue()) {
        client("chatMute", "null");
    } else if (MaySend(player, to, message["type"].Int())) {
        Json checked{
            {"type", message["type"].Int()}, {"message", message["message"].String()}, {"time", std::to_string(ServerSeconds())}};
        Say(to, Addressed(checked, to, player));
    }
}

void ChatServer::State::Join(const Emit& client, const Json& player, const Address& to) {
    auto& listeners = rooms[to.Room()];
    listeners.insert(&client);
    auto company = simulatedMembersIn ? simulatedMembersIn(to.channel, player) : SimulatedMembers();
    std::deque<std::string> messages;
    for (auto& message : company.history) messages.push_back(Addressed(message, to, player));
    std::ranges::copy(history[to.Room()], std::back_inserter(messages));
    client("getMsg", History(to.channel, messages));

    // On the wire, a guild is identified by its number within the camp.
    Json info{{"channel", to.channel}, {"id", to.channel == "guild" ? "1" : to.id}};
    info["number"] = company.headcount + std::ssize(listeners);
    for (auto* listener : listeners) (*listener)("channelInfo", info.Text());
    if (to.channel == "private") history.erase(to.Room());
    if (to.channel == "camp" && player) Join(client, player, GuildOf(player));
}

void ChatServer::State::Say(const Address& to, const std::string& message) {
    auto& listeners = rooms[to.Room()];
    for (auto* client : listeners) (*client)("newMessage", message);
    if (to.channel == "private" && !listeners.empty()) return;
    auto& memory = history[to.Room()];
    memory.push_back(message);
    if (memory.size() > maxRemembered) memory.pop_front();
}

ChatServer::ChatServer() : state(new State) {}
ChatServer::~ChatServer() = default;

Chat ChatServer::Serve(std::function<bool(const std::string& query)> admit) {
    auto received = [this](const Emit& client, const std::string& event, const std::string& arguments) -> std::string {
        auto content = arguments.substr(1, arguments.size() - 2);
        Address to;
        rt::FromJson(content, to, "chat");
        std::lock_guard lock(state->mutex);
        const Json player = state->playerOf ? state->playerOf(state->queries[&client]) : Json();
        if (event == "setChannel" && (!state->playerOf || IsMember(player, to))) state->Join(client, player, to);
        if (event == "rmChannel") state->rooms[to.Room()].erase(&client);
        if (event == "sendMessage") {
            if (state->playerOf)
                state->SayChecked(client, player, to.channel == "guild" ? GuildOf(player) : to, Json::Read(content));
            else if (state->muted.contains(to.user.userid)) client("chatMute", "null");
            else state->Say(to, content);
        }
        return "{\"setChannel\":" + rt::ToJson(to.channel) + "}";
    };
    auto left = [this](const Emit& client) {
        std::lock_guard lock(state->mutex);
        for (auto& [room, listeners] : state->rooms) listeners.erase(&client);
        state->queries.erase(&client);
    };
    auto admitted = [this](const Emit& client, const std::string& query) {
        std::lock_guard lock(state->mutex);
        state->queries[&client] = query;
    };
    return {.admit = std::move(admit), .received = received, .left = left, .admitted = admitted};
}

void ChatServer::SetPlayerLookup(std::function<Json(const std::string& query)> playerOf) {
    std::lock_guard lock(state->mutex);
    state->playerOf = std::move(playerOf);
}

void ChatServer::SetSimulatedMembers(
    std::function<SimulatedMembers(const std::string& channel, const Json& player)> simulatedMembersIn) {
    std::lock_guard lock(state->mutex);
    state->simulatedMembersIn = std::move(simulatedMembersIn);
}

// The id of a camp's room is "WAR:AREA:CAMP".
void ChatServer::Report(std::int64_t campId, const std::string& message) {
    constexpr std::string_view prefix = "camp:";
    std::lock_guard lock(state->mutex);
    for (auto& [room, listeners] : state->rooms) {
        if (!room.starts_with(prefix) || !room.ends_with(":" + std::to_string(campId))) continue;
        Address to{.channel = "camp", .id = room.substr(prefix.size())};
        Json report{{"channel", to.channel}, {"id", to.id},
                    {"type", campReport},    {"user", {{"username", "system"}}},
                    {"message", message},    {"time", std::to_string(ServerSeconds())}};
        state->Say(to, report.Text());
    }
}

void ChatServer::ShowInGuild(const Json& player, const Json& message) {
    auto to = GuildOf(player);
    std::lock_guard lock(state->mutex);
    for (auto* client : state->rooms[to.Room()]) (*client)("newMessage", Addressed(message, to, player));
}

void ChatServer::Post(const Json& message) {
    std::lock_guard lock(state->mutex);
    state->Say({.channel = message["channel"].String(), .id = message["id"].String()}, message.Text());
}

void ChatServer::Say(const std::string& message, int type) {
    auto now = ServerSeconds();
    std::lock_guard lock(state->mutex);
    state->Say({.channel = "system"}, "{\"channel\":\"system\",\"type\":" + std::to_string(type) +
                                          ",\"message\":" + rt::ToJson(message) + ",\"time\":\"" + std::to_string(now) + "\"}");
}

void ChatServer::Mute(const std::string& userId, bool muted) {
    std::lock_guard lock(state->mutex);
    if (muted) state->muted.insert(userId);
    else state->muted.erase(userId);
}

}  // namespace localserver
