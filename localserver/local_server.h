// A small game server on the loopback address, for tests and for playing without a network.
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
    Fields headers;  // as they came
    std::string Header(std::string_view name) const;
    std::string Form(std::string_view name) const;
};

struct Reply {
    enum Fault {
        None,
        CutBody,  // half of the body, then the connection ends
        Garbage,  // bytes that are no HTTP
        HangUp    // nothing at all
    };

    std::string body = {};
    int status = 200;
    double delay = 0;                 // seconds before the first byte
    std::function<bool()> when = {};  // asked on the server's thread: nothing is sent until it agrees
    double spread = 0;                // seconds over which the body comes
    Fault fault = None;
    Fields headers = {};
};

// Sends an event to one chat client; the argument is JSON. It stays where it is, and so stands for the client, until that has
// left.
using Emit = std::function<void(const std::string& event, const std::string& json)>;

struct Chat {
    std::function<bool(const std::string& query)> admit = {};
    std::function<void(const Emit&)> connected = {};
    // Receives the arguments as a JSON list, and gives the acknowledgement's: JSON, separated by commas.
    std::function<std::string(const Emit&, const std::string& event, const std::string& arguments)> received = {};
    std::function<void(const Emit&)> left = {};
    double pingInterval = 25;
};

// It has threads of its own. What it is given to call runs there, one call at a time. Whoever comes by https gets a
// certificate that nobody has signed.
class LocalServer {
public:
    using Script = std::function<Reply(const Request&)>;

    explicit LocalServer(int port = 0);  // 0: any free one
    ~LocalServer();
    std::string Address() const;  // with a closing slash

    // A path with a closing slash stands for all below it that have no answer of their own.
    void Answer(const std::string& path, Script script);
    void Answer(const std::string& path, Reply reply);
    // The next answer to this path, once, whatever it answers otherwise. Several queue up.
    void Next(const std::string& path, Reply reply);
    // After so many more requests the network is gone: nobody gets an answer, until it is set to -1.
    void LoseNetworkAfter(int requests);
    void ServeFiles(const std::string& path, const std::string& folder);
    // What has been asked since the last call, the latest hundred.
    std::vector<Request> TakeRequests();

    void ServeChat(Chat chat);                                     // at /socket.io/
    void Tell(const std::string& event, const std::string& json);  // to all in the chat
    void DropChats();                                              // cuts the connections, as a lost network would

private:
    struct State;
    class Connection;
    std::unique_ptr<State> state;
};

}  // namespace localserver
