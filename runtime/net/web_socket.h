// A WebSocket connection for text messages. It changes inside PollNetwork only.
#pragma once
#include <memory>
#include <optional>
#include <string>

namespace rt {

class WebSocket {
public:
    explicit WebSocket(const std::string& url);  // wss; plain ws on the loopback address alone
    ~WebSocket();
    bool Closed() const;
    const std::string& Error() const;      // why it closed
    void Send(std::string text);           // kept until it is open
    std::optional<std::string> Receive();  // the oldest message not yet taken
    double Silence() const;                // seconds since the other side was last heard, or asked to connect
    void Expect(bool answer);              // whether headless frames shall wait for the other side

private:
    struct Link;
    std::unique_ptr<Link> link;
};

}  // namespace rt
