// WebSocket framing (RFC 6455) for client and server, without the transport.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace rt {

struct Frame {
    enum Kind : unsigned char { Continuation = 0, Text = 1, Binary = 2, Close = 8, Ping = 9, Pong = 10 };

    Kind kind;
    std::string content;
};

// Clients must mask what they send, servers must not.
std::string WriteFrame(Frame::Kind kind, std::string_view content, bool masked);

// The Sec-WebSocket-Accept value for a client's key.
std::string WebSocketAcceptValue(const std::string& key);

// Reassembles messages from a byte stream.
class FrameReader {
public:
    explicit FrameReader(bool masked) : masked(masked) {}
    void Add(std::string_view more) { bytes += more; }
    std::optional<Frame> Next();  // throws if the sender breaks the protocol

private:
    std::optional<Frame> NextPart(bool& last);

    bool masked;
    std::size_t at = 0;
    std::string bytes;
    std::optional<Frame> begun;
};

}  // namespace rt
