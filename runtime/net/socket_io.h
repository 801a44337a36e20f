// A Socket.IO client for the root namespace, using only the WebSocket transport.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/action.h"
#include "runtime/forward.h"

namespace rt {

// Reconnects automatically after a lost or refused connection, until Close. Handlers run inside PollNetwork.
class SocketIo : public Entity {
public:
    // Receives the first argument as JSON, "null" if there is none.
    using Handler = Action<std::string_view>;

    explicit SocketIo(std::string address);  // http(s), with the server's path
    ~SocketIo() override;
    // Replaces the query used by the next connection. It may be secret, so the URL is never logged.
    void SetQuery(std::string_view name, std::string_view value);
    void Open();
    void Close();
    bool Connected() const { return connected; }
    // "connect" and "connect_error" are raised by the client itself.
    void On(std::string_view event, Handler handler);
    // Arguments are JSON texts. Without a connection the message waits for the next one.
    void Emit(std::string_view event, const std::vector<std::string>& arguments, Handler acknowledged = {});

    static void PollAll();

private:
    void Poll();
    void Connect();
    void HandleConnectionLoss();
    void HandlePacket(const SocketPacket& packet);
    void Raise(std::string_view event, std::string_view argument);

    std::string address, query;
    std::map<std::string, Event<std::string_view>, std::less<>> handlers;
    std::map<int, Handler> acknowledgements;
    std::vector<std::string> waiting;
    std::unique_ptr<WebSocket> socket;
    bool open = false, connected = false;
    int lastId = 0, failures = 0;
    double retryAt = 0, timeout = 0;
};

}  // namespace rt
