#include "runtime/net/socket_io.h"

#include <charconv>

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/frame/clock.h"
#include "runtime/net/url.h"
#include "runtime/net/web_socket.h"

namespace rt {
namespace {

constexpr double firstRetry = 1, longestRetry = 5, connectPatience = 20;

std::vector<Ref<SocketIo>> clients;

// What a server says first.
struct Hello {
    FIELDS(pingInterval, pingTimeout)
    int pingInterval = 25000, pingTimeout = 20000;  // milliseconds
};
REGISTER(Hello)

}  // namespace

SocketIo::SocketIo(std::string address) : address(std::move(address)) { clients.push_back(this); }
SocketIo::~SocketIo() { Close(); }

void SocketIo::SetQuery(std::string_view name, std::string_view value) { query = "&" + EscapeUrl(name) + "=" + EscapeUrl(value); }

void SocketIo::On(std::string_view event, Handler handler) { handlers[std::string(event)] += std::move(handler); }

void SocketIo::Open() {
    if (std::exchange(open, true)) return;
    failures = 0;
    Connect();
}

void SocketIo::Close() {
    if (connected) socket->Send("41");
    open = connected = false;
    socket.reset();
    waiting.clear();
    acknowledgements.clear();
}

void SocketIo::Connect() {
    auto target = address.starts_with("http") ? "ws" + address.substr(4) : address;
    socket = std::make_unique<WebSocket>(target + "?EIO=4&transport=websocket" + query);
    patience = connectPatience;
}

void SocketIo::Lose() {
    bool wasConnected = std::exchange(connected, false);
    socket.reset();
    acknowledgements.clear();  // nobody will answer them any more
    // Spread out: a server that comes back must not meet all its players in the same second.
    double spread = 0.75 + 0.5 * static_cast<unsigned char>(RandomBytes(1)[0]) / 255;
    retryAt = Clock::Real() + spread * std::min(longestRetry, firstRetry * (1 << std::min(failures++, 8)));
    if (!wasConnected) Raise("connect_error", "null");
}

void SocketIo::Emit(std::string_view event, const std::vector<std::string>& arguments, Handler acknowledged) {
    std::string packet = "42";
    if (acknowledged) {
        packet += std::to_string(++lastId);
        acknowledgements[lastId] = std::move(acknowledged);
    }
    packet += "[" + ToJson(std::string(event));
    for (auto& argument : arguments) packet += "," + argument;
    packet += "]";
    if (connected) socket->Send(std::move(packet));
    else waiting.push_back(std::move(packet));
}

void SocketIo::PollAll() {
    for (std::size_t i = 0, n = clients.size(); i < n; ++i) try {
            if (clients[i]) clients[i]->Poll();
        } catch (const std::exception& e) { LogError("chat: " + std::string(e.what())); }
    std::erase(clients, nullptr);
}

void SocketIo::Poll() {
    if (!open) return;
    if (!socket) {
        if (Clock::Real() >= retryAt) Connect();
        return;
    }
    Ref<SocketIo> self(this);  // a handler may close or destroy it
    while (self && socket) {
        auto packet = socket->Receive();
        if (!packet) break;
        ReadPacket(*packet);
    }
    if (!self || !socket) return;
    socket->Expect(!connected || !acknowledgements.empty());
    if (socket->Closed() || socket->Silence() > patience) Lose();
}

void SocketIo::ReadPacket(std::string_view packet) {
    if (packet.empty()) return;
    auto content = packet.substr(1);
    switch (packet[0]) {
        case '0': {
            Hello hello;
            FromJson(content, hello);
            patience = (hello.pingInterval + hello.pingTimeout) / 1000.0;
            return socket->Send("40");
        }
        case '1': return Lose();
        case '2': return socket->Send("3" + std::string(content));
        case '4': return ReadMessage(content);
    }
}

void SocketIo::ReadMessage(std::string_view message) {
    if (message.empty()) return;
    char kind = message[0];
    message.remove_prefix(1);
    if (kind == '0') {
        connected = true;
        failures = 0;
        for (auto& packet : std::exchange(waiting, {})) socket->Send(std::move(packet));
        return Raise("connect", "null");
    }
    if (kind == '1') return Close();  // put out by the server
    if (kind == '4') return Lose();   // refused: the next token may be the right one
    if (kind != '2' && kind != '3') return;

    int id = 0;
    auto rest = std::from_chars(message.data(), message.data() + message.size(), id).ptr;
    std::vector<RawJson> parts;
    FromJson(message.substr(std::size_t(rest - message.data())), parts);
    auto part = [&](std::size_t i) { return i < parts.size() ? std::string_view(parts[i].text) : "null"; };
    if (kind == '3') {
        if (auto found = acknowledgements.extract(id)) found.mapped()(part(0));
        return;
    }
    std::string event;
    FromJson(part(0), event);
    Raise(event, part(1));
}

void SocketIo::Raise(std::string_view event, std::string_view argument) {
    if (auto found = handlers.find(event); found != handlers.end()) found->second(argument);
}

}  // namespace rt
