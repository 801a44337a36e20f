// A small HTTP and WebSocket server on the loopback address, for tests and offline play.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace localserver {

using Fields = std::vector<std::pair<std::string, std::string>>;

struct Request {
    std::string method, path, query, body;
    Fields headers;  // in received order
    std::string Header(std::string_view name) const;
    std::string Form(std::string_view name) const;
};

struct Reply {
    enum Fault {
        None,
        CutBody,  // sends half of the body, then closes
        Garbage,  // sends bytes that are not HTTP
        HangUp    // closes without a response
    };

    std::string body = {};
    int status = 200;
    double delay = 0;                 // seconds before the first byte
    std::function<bool()> when = {};  // polled on the server's thread: the response is held back until it returns true
    double spread = 0;                // seconds over which the body is sent
    Fault fault = None;
    Fields headers = {};
};

// Sends an event with a JSON argument to one chat client. Its address is stable, and identifies the client until it
// disconnects.
using Emit = std::function<void(const std::string& event, const std::string& json)>;

struct Chat {
    std::function<bool(const std::string& query)> admit = {};
    std::function<void(const Emit&)> connected = {};
    // Receives the arguments as a JSON array; returns the acknowledgement's arguments as comma-separated JSON.
    std::function<std::string(const Emit&, const std::string& event, const std::string& arguments)> received = {};
    std::function<void(const Emit&)> left = {};
    double pingInterval = 25;
    std::function<void(const Emit&, const std::string& query)> admitted = {};  // called before `connected`
};

// Runs on its own threads. Handlers are called there, one at a time. An HTTPS client is offered a self-signed
// certificate.
class LocalServer {
public:
    using Script = std::function<Reply(const Request&)>;

    explicit LocalServer(int port = 0);  // 0 picks a free port
    ~LocalServer();
    std::string Address() const;  // with a trailing slash

    // A path with a trailing slash matches every path under it that has no handler of its own.
    void Route(const std::string& path, Script script);
    void Route(const std::string& path, Reply reply);
    // Overrides the next response for this path. Repeated calls queue up.
    void Next(const std::string& path, Reply reply);
    // Simulates network loss after this many more requests; -1 restores the network.
    void LoseNetworkAfter(int requests);
    void ServeFiles(const std::string& path, const std::string& folder);
    // The requests received since the last call (the latest hundred).
    std::vector<Request> TakeRequests();

    void ServeChat(Chat chat);  // at /socket.io/
    void DropChats();           // closes the connections abruptly

private:
    struct State;
    class Connection;
    std::unique_ptr<State> state;
};

}  // namespace localserver
