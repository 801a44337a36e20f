// Socket.IO 5 packets over Engine.IO 4, root namespace only, for client and server.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

struct SocketPacket {
    enum Kind { Open, Close, Ping, Pong, Connect, Disconnect, Event, Ack, ConnectError, Unknown };

    Kind kind = Unknown;
    int id = -1;  // acknowledgement id, or -1
    std::string event = {};
    std::vector<std::string> arguments = {};  // JSON
};

SocketPacket ReadSocketPacket(std::string_view text);  // throws on malformed input
std::string WriteSocketPacket(const SocketPacket& packet);

}  // namespace rt
