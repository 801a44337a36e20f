#include "localserver/chat_server.h"

#include <chrono>
#include <deque>
#include <map>
#include <mutex>
#include <set>

#include "localserver/server_clock.h"
#include "runtime/base/json.h"
#include "runtime/base/type.h"

namespace localserver {
namespace {

constexpr std::size_t mostRemembered = 50;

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

}  // namespace

struct ChatServer::State {
    void Join(const Emit& client, const Address& to);
    void Say(const Address& to, const std::string& message);

    std::mutex mutex;  // guards the members below
    std::map<std::string, std::set<const Emit*>> rooms;
    std::map<std::string, std::deque<std::string>> history;  // history by room
    std::set<std::string> muted;
};

void ChatServer::State::Join(const Emit& client, const Address& to) {
    rooms[to.Room()].insert(&client);
    client("getMsg", History(to.channel, history[to.Room()]));
    client("channelInfo", "{\"channel\":" + rt::ToJson(to.channel) + ",\"id\":" + rt::ToJson(to.id) + ",\"number\":1}");
    if (to.channel == "private") history.erase(to.Room());
}

void ChatServer::State::Say(const Address& to, const std::string& message) {
    auto& listeners = rooms[to.Room()];
    for (auto* client : listeners) (*client)("newMessage", message);
    if (to.channel == "private" && !listeners.empty()) return;
    auto& memory = history[to.Room()];
    memory.push_back(message);
    if (memory.size() > mostRemembered) memory.pop_front();
}

ChatServer::ChatServer() : state(new State) {}
ChatServer::~ChatServer() = default;

Chat ChatServer::Serve(std::function<bool(const std::string& query)> admit) {
    auto received = [this](const Emit& client, const std::string& event, const std::string& arguments) -> std::string {
        auto content = arguments.substr(1, arguments.size() - 2);
        Address to;
        rt::FromJson(content, to, "chat");
        std::lock_guard lock(state->mutex);
        if (event == "setChannel") state->Join(client, to);
        if (event == "rmChannel") state->rooms[to.Room()].erase(&client);
        if (event == "sendMessage") {
            if (state->muted.contains(to.user.userid)) client("chatMute", "null");
            else state->Say(to, content);
        }
        return "{\"setChannel\":" + rt::ToJson(to.channel) + "}";
    };
    auto left = [this](const Emit& client) {
        std::lock_guard lock(state->mutex);
        for (auto& [room, listeners] : state->rooms) listeners.erase(&client);
    };
    return {.admit = std::move(admit), .received = received, .left = left};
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
