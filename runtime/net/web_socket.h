// A WebSocket client for text messages. Its state changes only inside PollNetwork.
#pragma once
#include <memory>
#include <optional>
#include <string>

namespace rt {

class WebSocket {
public:
    explicit WebSocket(const std::string& url);  // wss; plain ws only on loopback
    ~WebSocket();
    bool Closed() const;
    void Send(std::string text);           // queued until the connection is open
    std::optional<std::string> Receive();  // the oldest unread message
    double Silence() const;                // seconds since the last received data or the connection attempt
    void Expect(bool answer);              // whether stepped frames block waiting for the peer

private:
    struct Link;
    std::unique_ptr<Link> link;
};

}  // namespace rt
