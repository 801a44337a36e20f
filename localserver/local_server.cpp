#include "localserver/local_server.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <fstream>
#include <list>
#include <mutex>
#include <sstream>
#include <thread>

#include "localserver/self_signed_certificate.h"
#include "runtime/base/log.h"
#include "runtime/net/frame.h"
#include "runtime/net/socket_packet.h"
#include "runtime/net/url.h"

namespace localserver {
namespace {

constexpr std::size_t maxRequestsKept = 100;

const Reply notFound{.body = "not here", .status = 404};

struct ClientGone {};

bool SameName(std::string_view a, std::string_view b) {
    return std::ranges::equal(
        a, b, {}, [](unsigned char c) { return std::tolower(c); }, [](unsigned char c) { return std::tolower(c); });
}

Request ParseHead(const std::string& head) {
    std::istringstream lines(head);
    Request request;
    std::string target, line;
    lines >> request.method >> target;
    auto mark = target.find('?');
    request.path = target.substr(0, mark);
    if (mark != target.npos) request.query = target.substr(mark + 1);
    std::getline(lines, line);
    while (std::getline(lines, line) && line != "\r") {
        auto colon = line.find(':'), value = line.find_first_not_of(' ', colon + 1);
        request.headers.emplace_back(line.substr(0, colon), line.substr(value, line.size() - value - 1));
    }
    return request;
}

}  // namespace

struct LocalServer::State {
    ~State() { close(listener); }
    void Accept();
    Reply Find(const Request& request);
    bool Sleep(double seconds);  // false if the server stops meanwhile
    bool Await(const Reply& reply);

    int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::mutex mutex;  // guards the members below
    std::condition_variable end;
    bool ended = false;
    std::map<std::string, Script> routes;
    std::map<std::string, std::deque<Reply>> next;
    std::deque<Request> requests;
    int untilLost = -1;
    Chat chat;
    std::list<Connection> connections;
    std::mutex calling;  // held while a handler runs
    std::thread accepting;
};

class LocalServer::Connection {
public:
    Connection(State& server, int socket) : server(server), socket(socket), thread([this] { Run(); }) {}
    ~Connection() {
        Cut();
        thread.join();
        close(socket);
    }
    void Cut() { shutdown(socket, SHUT_RDWR); }
    bool Finished() const { return finished; }
    bool Chatting() const { return chatting; }
    // Also called from other connections, so a disconnected client is not an error.
    const Emit emit = [this](const std::string& event, const std::string& json) {
        try {
            Send({.kind = rt::SocketPacket::Event, .event = event, .arguments = {json}});
        } catch (const ClientGone&) {}
    };

private:
    void Run() {
        try {
            char first = 0;
            if (recv(socket, &first, 1, MSG_PEEK) == 1 && first == 0x16) OfferSelfSignedCertificate(socket);
            while (auto request = ReadRequest()) {
                if (!request->Header("Upgrade").empty()) {
                    ServeWebSocket(*request);
                    break;
                }
                auto reply = server.Find(*request);
                if (!server.Await(reply) || !SendReply(reply, request->method == "HEAD")) break;
            }
        } catch (const ClientGone&) {
        } catch (const std::exception& e) { rt::LogWarning("local server: " + std::string(e.what())); }
        if (chatting && chat.left) {
            std::lock_guard lock(server.calling);
            chat.left(emit);
        }
        Cut();
        finished = true;
    }

    // Returns false once the client has disconnected, and true without new data on a timeout.
    bool Receive() {
        char block[1 << 16];
        auto size = recv(socket, block, sizeof block, 0);
        if (size > 0) received.append(block, std::size_t(size));
        return size > 0 || (size < 0 && errno == EAGAIN);
    }

    void Write(std::string_view bytes) {
        std::lock_guard lock(writing);
        while (!bytes.empty()) {
            auto size = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (size <= 0) throw ClientGone();
            bytes.remove_prefix(std::size_t(size));
        }
    }

    std::optional<Request> ReadRequest() {
        std::size_t end;
        while ((end = received.find("\r\n\r\n")) == received.npos)
            if (!Receive()) return {};
        auto request = ParseHead(received.substr(0, end + 4));
        received.erase(0, end + 4);
        auto length = request.Header("Content-Length");
        std::size_t size = length.empty() ? 0 : std::stoul(length);
        while (received.size() < size)
            if (!Receive()) return {};
        request.body = received.substr(0, size);
        received.erase(0, size);
        return request;
    }

    // Returns false if the connection must close.
    bool SendReply(const Reply& reply, bool headOnly) {
        if (reply.fault == Reply::HangUp) return false;
        if (reply.fault == Reply::Garbage) {
            Write("\x16\x03 no reply at all\n");
            return false;
        }
        std::string_view body = reply.body;
        auto head = "HTTP/1.1 " + std::to_string(reply.status) + " Scripted\r\nContent-Length: " + std::to_string(body.size());
        for (auto& [name, value] : reply.headers) head += "\r\n" + name + ": " + value;
        Write(head + "\r\n\r\n");
        if (headOnly) return true;
        if (reply.fault == Reply::CutBody) body = body.substr(0, body.size() / 2);
        std::size_t pieces = reply.spread > 0 ? 20 : 1;
        for (std::size_t i = 0; i < pieces; ++i) {
            if (!server.Sleep(reply.spread / double(pieces))) return false;
            auto from = body.size() * i / pieces;
            Write(body.substr(from, body.size() * (i + 1) / pieces - from));
        }
        return reply.fault == Reply::None;
    }

    void ServeWebSocket(const Request& request) {
        Write("HTTP/1.1 101 Switching\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: " +
              rt::WebSocketAcceptValue(request.Header("Sec-WebSocket-Key")) + "\r\n\r\n");
        {
            std::lock_guard lock(server.mutex);
            chat = server.chat;
        }
        timeval pause{long(chat.pingInterval), long(chat.pingInterval * 1e6) % 1000000};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &pause, sizeof pause);
        Send({.kind = rt::SocketPacket::Open,
              .arguments = {R"({"sid":"s1","upgrades":[],"pingTimeout":20000,"pingInterval":)" +
                            std::to_string(int(chat.pingInterval * 1000)) + "}"}});
        for (rt::FrameReader reader(true);;) {
            reader.Add(std::exchange(received, {}));
            while (auto frame = reader.Next()) {
                if (frame->kind == rt::Frame::Close) return;
                if (frame->kind != rt::Frame::Text) continue;
                auto packet = rt::ReadSocketPacket(frame->content);
                if (packet.kind == rt::SocketPacket::Disconnect) return;
                Take(packet, request.query);
            }
            if (!Receive()) return;
            if (received.empty()) Send({rt::SocketPacket::Ping});  // idle for one interval
        }
    }

    void Take(const rt::SocketPacket& packet, const std::string& query) {
        std::lock_guard lock(server.calling);
        if (packet.kind == rt::SocketPacket::Connect) {
            chatting = !chat.admit || chat.admit(query);
            Send({.kind = chatting ? rt::SocketPacket::Connect : rt::SocketPacket::ConnectError,
                  .arguments = {chatting ? R"({"sid":"c1"})" : R"({"message":"refused"})"}});
            if (chatting && chat.admitted) chat.admitted(emit, query);
            if (chatting && chat.connected) chat.connected(emit);
        } else if (packet.kind == rt::SocketPacket::Event && chat.received) {
            std::string all;
            for (auto& argument : packet.arguments) (all += all.empty() ? "" : ",") += argument;
            auto acknowledgement = chat.received(emit, packet.event, "[" + all + "]");
            if (packet.id >= 0) Send({.kind = rt::SocketPacket::Ack, .id = packet.id, .arguments = {acknowledgement}});
        }
    }

    void Send(const rt::SocketPacket& packet) { Write(rt::WriteFrame(rt::Frame::Text, rt::WriteSocketPacket(packet), false)); }

    State& server;
    int socket;
    std::string received;
    Chat chat;
    std::mutex writing;
    std::atomic<bool> finished = false, chatting = false;
    std::thread thread;  // declared last: it uses the other members
};

void LocalServer::State::Accept() {
    for (;;) {
        int client = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        if (client < 0 && errno == EINVAL) return;  // the listener was shut down
        if (client < 0) {                           // for example out of descriptors: release what we can, and retry
            if (!Sleep(0.05)) return;
            std::lock_guard lock(mutex);
            connections.remove_if([](auto& c) { return c.Finished(); });
            continue;
        }
        int yes = 1;
        setsockopt(client, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
        std::lock_guard lock(mutex);
        connections.remove_if([](auto& c) { return c.Finished(); });
        connections.emplace_back(*this, client);
    }
}

Reply LocalServer::State::Find(const Request& request) {
    Script script;
    {
        std::lock_guard lock(mutex);
        requests.push_back(request);
        if (requests.size() > maxRequestsKept) requests.pop_front();
        if (untilLost == 0) return {.fault = Reply::HangUp};
        if (untilLost > 0) --untilLost;
        if (auto scripted = next.find(request.path); scripted != next.end() && !scripted->second.empty()) {
            auto reply = std::move(scripted->second.front());
            scripted->second.pop_front();
            return reply;
        }
        for (auto& [path, candidate] : routes)  // the longest match sorts last
            if (request.path == path || (path.size() > 1 && path.ends_with('/') && request.path.starts_with(path)))
                script = candidate;
    }
    if (!script) return notFound;
    std::lock_guard lock(calling);
    try {
        return script(request);
    } catch (const std::exception& e) {
        rt::LogError("local server: " + request.path + ": " + e.what());
        return {.body = e.what(), .status = 500};
    }
}

bool LocalServer::State::Sleep(double seconds) {
    std::unique_lock lock(mutex);
    return !end.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return ended; });
}

bool LocalServer::State::Await(const Reply& reply) {
    if (!Sleep(reply.delay)) return false;
    while (reply.when && !reply.when())
        if (!Sleep(0.001)) return false;
    return true;
}

std::string Request::Header(std::string_view name) const {
    for (auto& [key, value] : headers)
        if (SameName(key, name)) return value;
    return {};
}

std::string Request::Form(std::string_view name) const {
    std::istringstream fields(body);
    for (std::string field; std::getline(fields, field, '&');) {
        std::ranges::replace(field, '+', ' ');
        auto end = field.find('=');
        if (end != field.npos && rt::UnescapeUrl(field.substr(0, end)) == name) return rt::UnescapeUrl(field.substr(end + 1));
    }
    return {};
}

LocalServer::LocalServer(int port) : state(new State) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(std::uint16_t(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    int yes = 1;
    setsockopt(state->listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    if (bind(state->listener, reinterpret_cast<sockaddr*>(&address), sizeof address) || listen(state->listener, 64))
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    state->accepting = std::thread(&State::Accept, state.get());
}

LocalServer::~LocalServer() {
    shutdown(state->listener, SHUT_RDWR);
    {
        std::lock_guard lock(state->mutex);
        state->ended = true;
    }
    state->end.notify_all();
    state->accepting.join();
    state->connections.clear();
}

std::string LocalServer::Address() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(state->listener, reinterpret_cast<sockaddr*>(&address), &size);
    return "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
}

void LocalServer::Route(const std::string& path, Script script) {
    std::lock_guard lock(state->mutex);
    state->routes[path] = std::move(script);
}

void LocalServer::Route(const std::string& path, Reply reply) {
    Route(path, [reply = std::move(reply)](const Request&) { return reply; });
}

void LocalServer::Next(const std::string& path, Reply reply) {
    std::lock_guard lock(state->mutex);
    state->next[path].push_back(std::move(reply));
}

void LocalServer::LoseNetworkAfter(int requests) {
    std::lock_guard lock(state->mutex);
    state->untilLost = requests;
}

void LocalServer::ServeFiles(const std::string& path, const std::string& folder) {
    Route(path, [path, folder](const Request& request) -> Reply {
        auto name = rt::UnescapeUrl(request.path.substr(path.size()));
        if (name.find("..") != name.npos) return notFound;
        std::ifstream file(folder + "/" + name, std::ios::binary);
        if (!file) return notFound;
        return {.body = std::string(std::istreambuf_iterator<char>(file), {})};
    });
}

std::vector<Request> LocalServer::TakeRequests() {
    std::lock_guard lock(state->mutex);
    auto all = std::exchange(state->requests, {});
    return {std::make_move_iterator(all.begin()), std::make_move_iterator(all.end())};
}

void LocalServer::ServeChat(Chat chat) {
    std::lock_guard lock(state->mutex);
    state->chat = std::move(chat);
}

void LocalServer::DropChats() {
    std::lock_guard lock(state->mutex);
    for (auto& c : state->connections)
        if (c.Chatting()) c.Cut();
}

}  // namespace localserver
