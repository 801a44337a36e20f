/*
 * Runs Socket.IO sessions over polled WebSockets. PollAll gives each client a turn: Poll starts a
 * due connection attempt, passes received texts through ReadSocketPacket to HandlePacket, then
 * checks whether the connection was lost. Three members hold the state: open is what the owner
 * asked for, a null socket while open means waiting for retryAt, and connected is set only once
 * the server has accepted the namespace. Until then Emit collects texts in waiting, and the
 * Connect packet sends them.
 */
#include "runtime/net/socket_io.h"

#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/crypto/random_bytes.h"
#include "runtime/frame/clock.h"
#include "runtime/net/socket_packet.h"
#include "runtime/net/url.h"
#include "runtime/net/web_socket.h"

namespace rt {
namespace {

// In seconds. Without jitter the delays are 1, 2, 4, then 5 for each further failure.
constexpr double firstRetry = 1, longestRetry = 5, connectTimeout = 20;

// An entry becomes null when its client is destroyed; PollAll removes it afterwards.
std::vector<Ref<SocketIo>> clients;

// The server's handshake packet.
struct Handshake {
    FIELDS(pingInterval, pingTimeout)
    int pingInterval = 25000, pingTimeout = 20000;  // milliseconds
};
REGISTER(Handshake)

}  // namespace

SocketIo::SocketIo(std::string address) : address(std::move(address)) { clients.push_back(this); }
SocketIo::~SocketIo() { Close(); }

// The leading "&" continues the fixed parameters added in Connect. For example, token and
// "second+" give "&token=second%2B".
void SocketIo::SetQuery(std::string_view name, std::string_view value) { query = "&" + EscapeUrl(name) + "=" + EscapeUrl(value); }

void SocketIo::On(std::string_view event, Handler handler) { handlers[std::string(event)] += std::move(handler); }

void SocketIo::Open() {
    if (std::exchange(open, true)) return;
    failures = 0;
    Connect();
}

void SocketIo::Close() {
    // The packet is only queued here; destroying the socket below flushes it, so the order
    // matters.
    if (connected) socket->Send(WriteSocketPacket({SocketPacket::Disconnect}));
    open = connected = false;
    socket.reset();
    waiting.clear();
    acknowledgements.clear();
}

void SocketIo::Connect() {
    auto target = address.starts_with("http") ? "ws" + address.substr(4) : address;
    socket = std::make_unique<WebSocket>(target + "?EIO=4&transport=websocket" + query);
    // Applies until the server's handshake supplies its own ping times.
    timeout = connectTimeout;
}

void SocketIo::HandleConnectionLoss() {
    bool wasConnected = std::exchange(connected, false);
    socket.reset();
    if (wasConnected) acknowledgements.clear();  // sent events will never be acknowledged; unsent ones stay queued
    // Add jitter so that clients do not all reconnect at once.
    double spread = 0.75 + 0.5 * static_cast<unsigned char>(RandomBytes(1)[0]) / 255;
    // The exponent stops at 8 so that the shift cannot overflow, however long the failures go on.
    retryAt = Clock::Real() + spread * std::min(longestRetry, firstRetry * (1 << std::min(failures++, 8)));
    // Raised last, because the handler may close or destroy this client.
    if (!wasConnected) Raise("connect_error", "null");
}

void SocketIo::Emit(std::string_view event, const std::vector<std::string>& arguments, Handler acknowledged) {
    SocketPacket packet{.kind = SocketPacket::Event, .event = std::string(event), .arguments = arguments};
    // Without a handler the id stays -1 and is not written, so no acknowledgement is requested.
    if (acknowledged) {
        packet.id = ++lastId;
        acknowledgements[lastId] = std::move(acknowledged);
    }
    if (connected) socket->Send(WriteSocketPacket(packet));
    else waiting.push_back(WriteSocketPacket(packet));
}

void SocketIo::PollAll() {
    // Uses indices because a handler may create a client and reallocate the vector; the new one is
    // first polled in the next round. The try is inside the loop so that one failing client does
    // not stop the others.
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
        auto text = socket->Receive();
        if (!text) break;
        HandlePacket(ReadSocketPacket(*text));
    }
    if (!self || !socket) return;
    // An answer is due while connecting or while an acknowledgement is outstanding; an idle
    // connection should not hold up frames.
    socket->Expect(!connected || !acknowledgements.empty());
    // Checked after the queue is drained, so messages received before the loss are still
    // delivered.
    if (socket->Closed() || socket->Silence() > timeout) HandleConnectionLoss();
}

void SocketIo::HandlePacket(const SocketPacket& packet) {
    std::string_view first = packet.arguments.empty() ? "null" : std::string_view(packet.arguments[0]);
    switch (packet.kind) {
        case SocketPacket::Open: {
            Handshake hello;
            FromJson(first, hello);
            // With the default values, 45 seconds of silence count as a loss.
            timeout = (hello.pingInterval + hello.pingTimeout) / 1000.0;
            // The transport is ready, but events must wait until the server answers this with its
            // own Connect packet.
            socket->Send(WriteSocketPacket({SocketPacket::Connect}));
            return;
        }
        case SocketPacket::Ping:
            socket->Send(WriteSocketPacket({.kind = SocketPacket::Pong, .arguments = packet.arguments}));
            return;
        case SocketPacket::Connect:
            connected = true;
            failures = 0;
            // Sent before "connect" is raised, so events emitted by its handler come after the
            // older ones.
            for (auto& text : std::exchange(waiting, {})) socket->Send(std::move(text));
            Raise("connect", "null");
            return;
        case SocketPacket::Close:
        case SocketPacket::ConnectError:
            HandleConnectionLoss();  // retry: the next token may be valid
            return;
        case SocketPacket::Disconnect:
            Close();  // disconnected by the server
            return;
        case SocketPacket::Event: Raise(packet.event, first); return;
        case SocketPacket::Ack:
            // Extracting first makes each handler run at most once and lets it change the map
            // through Emit or Close.
            if (auto found = acknowledgements.extract(packet.id)) found.mapped()(first);
            return;
        case SocketPacket::Pong:
        case SocketPacket::Unknown: return;
    }
}

void SocketIo::Raise(std::string_view event, std::string_view argument) {
    if (auto found = handlers.find(event); found != handlers.end()) found->second(argument);
}

}  // namespace rt
